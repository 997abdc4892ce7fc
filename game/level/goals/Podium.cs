using Hurtle.Ragdolls;
using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>Who has won and is in water isn't left there: something comes up under him, each time something else, and he cheers on top of it.</summary>
public sealed class Podium : Component
{
    /// <summary>Templates. Their place is the middle of the top, and they look to -z.</summary>
    public List<SceneObject> things = [];

    /// <summary>Metres of the top over the water.</summary>
    public float high = 1;

    /// <summary>Real seconds in which it bobs once, and by how many metres.</summary>
    public float swell = 2.2f, bob = 0.06f;

    /// <summary>The share of the way to the winner that it makes in a real second: he may drift.</summary>
    const float Follows = 6;

    Transform? thing;
    double start;

    protected override void OnFrame()
    {
        if (RagdollController.Ins?.ragdollMainRigid.OrNull()?.Get<Triumph>() is not { } winner)
            return;
        if (thing is null && winner is { Floats: true, Sinks: false } && Rota.Next(things, static one => one.Name) is { } next)
        {
            thing = next.Clone().Transform;
            thing.Position = winner.Transform.Position;
            start = Clock.RealTime;
        }
        if (thing.OrNull() is { } top)
            Carry(top, winner);
    }

    /// <summary>Under his soles, however far he has come up, and no higher as he leaps.</summary>
    void Carry(Transform top, Triumph winner)
    {
        float level = winner.Surface + high + bob * MathF.Sin(Clock.RealSince(start) / swell * MathF.Tau);
        winner.StandAt(level);
        top.Position = Ease.Mix(top.Position, winner.Transform.Position, Follows * Clock.UnscaledDelta).WithY(MathF.Min(level, winner.Soles));
        if (Camera.Shown is { } eye)
            top.Rotation = Angles.Look(Vectors.Unit((top.Position - eye.Transform.Position).WithY(0)));
    }
}
