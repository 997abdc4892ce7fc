/*
 * Keeps a system's live particles packed in the first Count slots of an array that doubles when
 * full. Move ages and advances them and drops those whose life is over, and Write turns the rest
 * into sparks for an EffectList. Their order isn't kept, because a removal puts the last particle
 * into the gap.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Drawing;

struct Particle
{
    public Vector3 Place, Velocity;
    public float Age, Life, Size, Angle, Spin;
    public Colour Colour;
}

/// <summary>The particles of one system: they move, grow old and go. Those of a system that takes them along live in its object's space.</summary>
sealed class Particles
{
    const float Earth = 9.81f;

    Particle[] alive = new Particle[16];

    public int Count { get; private set; }

    public void Add(in Particle particle)
    {
        if (Count == alive.Length)
            Array.Resize(ref alive, Count * 2);
        alive[Count++] = particle;
    }

    public void Clear() => Count = 0;

    public void Move(float seconds, float gravity, float drag)
    {
        var pull = new Vector3(0, -Earth * gravity * seconds, 0);
        // Stops at zero: a drag of 5 over 0.3 s would otherwise give -0.5 and turn the velocity
        // round.
        float kept = MathF.Max(0, 1 - drag * seconds);
        // Runs backwards so that the particle that fills a gap has already had its step. With
        // three alive and slot 0 over, slot 2 moves into 0 and isn't moved twice.
        for (int i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref alive[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = alive[--Count];
                continue;
            }
            particle.Velocity = particle.Velocity * kept + pull;
            particle.Place += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
        }
    }

    public void Write(EffectList into, ParticleSystem system, Transform? home)
    {
        const float StreakSeconds = 0.35f;
        foreach (ref readonly var particle in alive.AsSpan(0, Count))
        {
            // Below 1 after a Move, which drops a particle as soon as Age reaches Life.
            float part = particle.Age / particle.Life;
            var over = system.colourOverLife.At(part);
            var colour = particle.Colour;
            var way = system.look == ParticleLook.Spark ? particle.Velocity * StreakSeconds : Vector3.Zero;
            into.Add(new Spark
            {
                Position = home is null ? particle.Place : home.Position + home.ToWorldDirection(particle.Place),
                Size = particle.Size * system.sizeOverLife.At(part),
                Along = home is null || way == Vector3.Zero ? way : home.ToWorldDirection(way),
                Angle = particle.Angle,
                Colour = new Colour(colour.R * over.R, colour.G * over.G, colour.B * over.B, colour.A * over.A).ToRgba(),
                Look = (int)system.look,
            });
        }
    }
}
