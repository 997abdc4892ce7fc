/*
 * Turns time played, distance moved and bursts into new particles. OnLateFrame calls EmitWhatIsDue
 * before it updates lastPlace, which therefore still holds the place of the frame before. Bursts
 * go through Emit and the steady rates directly, but both end in Start, which asks PickStart for a
 * local offset and way.
 */
using System.Numerics;

namespace Tumble.Drawing;

/// <summary>When particles come, where they start, and how.</summary>
public sealed partial class ParticleSystem
{
    void EmitWhatIsDue(float delta)
    {
        float before = playedFor;
        playedFor += delta;
        if (isEmitting)
        {
            EmitBursts(before, playedFor);
            var here = Transform.Position;
            owed += rate * RateFactor * delta;
            owedPerMetre += ratePerMetre * RateFactor * Vector3.Distance(here, lastPlace);
            // Only whole particles come; the fractions stay owed. At 10 a second and frames of
            // 0.016 s, 0.16 is added each time, so the first comes in the seventh frame.
            int number = (int)owed + (int)owedPerMetre;
            owed -= (int)owed;
            owedPerMetre -= (int)owedPerMetre;
            // Spread over the way since the last frame: no gaps behind something fast.
            for (int i = 0; i < number; i++)
                Start(Vector3.Lerp(lastPlace, here, (i + 1f) / number));
        }
        if (playedFor < duration)
            return;
        // The overshoot is kept, and bursts within it come now, because the next frame only looks
        // from playedFor onwards.
        playedFor -= duration;
        isPlaying = repeats;
        if (isPlaying && isEmitting)
            EmitBursts(0, playedFor);
    }

    void EmitBursts(float from, float to)
    {
        // The span includes its beginning but not its end, so a burst due exactly between two
        // frames comes once.
        foreach (var burst in bursts)
            for (int cycle = 0; cycle < burst.cycles; cycle++)
                if (burst.time + cycle * burst.interval is var due && due >= from && due < to)
                    Emit(burst.count);
    }

    void Start(Vector3 at)
    {
        if (Count >= most)
            return;
        var (offset, way) = PickStart();
        float scale = Transform.Scale.X;
        offset *= scale;
        var velocity = way * Pick(speed) * scale;
        // Particles that move with the object are kept in its own space, so "at" doesn't count for
        // them.
        particles.Add(new Particle
        {
            Place = staysInWorld ? at + Transform.ToWorldDirection(offset) : offset,
            Velocity = staysInWorld ? Transform.ToWorldDirection(velocity) : velocity,
            Life = MathF.Max(0.01f, Pick(lifetime)),
            Size = Pick(size) * scale,
            Angle = spin == 0 ? 0 : chance.NextSingle() * MathF.Tau,
            Spin = spin * (chance.NextSingle() * 2 - 1) * MathF.PI / 180,
            Colour = startColours.At(chance.NextSingle()),
        });
    }

    (Vector3 Offset, Vector3 Way) PickStart()
    {
        float round = chance.NextSingle() * MathF.Tau;
        var spoke = new Vector3(MathF.Cos(round), MathF.Sin(round), 0);
        switch (shape)
        {
            case EmitterShape.Ball:
                float height = chance.NextSingle() * 2 - 1;
                var way = spoke * MathF.Sqrt(1 - height * height) + Vector3.UnitZ * height;
                // The cube root fills the ball evenly instead of crowding the middle.
                return (way * radius * MathF.Cbrt(chance.NextSingle()), way);
            case EmitterShape.Box:
                return ((new Vector3(chance.NextSingle(), chance.NextSingle(), chance.NextSingle()) - new Vector3(0.5f)) * box, Vector3.UnitZ);
            case EmitterShape.Ring:
                return (spoke * radius, spoke);
            default:
                // The root spreads starts evenly over the disc. A draw of 0.25 gives 0.5: half the
                // radius and half the angle.
                float out_ = MathF.Sqrt(chance.NextSingle());
                float tilt = angle * out_ * MathF.PI / 180;
                return (spoke * radius * out_, spoke * MathF.Sin(tilt) + Vector3.UnitZ * MathF.Cos(tilt));
        }
    }

    float Pick(Vector2 range) => float.Lerp(range.X, range.Y, chance.NextSingle());
}
