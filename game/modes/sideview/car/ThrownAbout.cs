using Tumble.Drawing;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// On a <see cref="RoofDriver"/>: each blow to his car throws him over its roof, and he swings back like a skittle. A hard one throws him out
/// of it, and he comes down in his seat again. For the eye alone.
/// </summary>
public sealed class ThrownAbout : Component
{
    /// <summary>Degrees a second that he turns for each m/s that a blow takes from the car, and the furthest that he leans ahead and back.</summary>
    public float turnsBy = 300;
    public Vector2 furthest = new(34, -40);

    /// <summary>Seconds for which a blow shakes him, and what it takes from the car at least, in m/s.</summary>
    public float shakenFor = 1.1f, least = 0.35f;

    /// <summary>What a blow takes from the car at least that throws him out; how many metres he rises then, and his seconds in the air.</summary>
    public float hard = 1.6f, rise = 1.5f, aloftFor = 1;

    /// <summary>Seconds that he sits before he can be thrown out again.</summary>
    const float Sits = 0.3f;

    /// <summary>What pulls him upright, per second squared, and how much of his swing is lost in a second.</summary>
    const float Pull = 110, Loss = 4;

    Transform figure = null!;
    Vector3 feet;
    Body2D? car;
    Vector2 before;
    float lean, turning, shaken, since = float.PositiveInfinity;

    internal bool IsShaken => shaken > 0;
    internal bool IsAloft => since < aloftFor;

    protected override void OnFirstFrame()
    {
        figure = Get<RoofDriver>()!.figure.Transform;
        feet = figure.LocalPosition;
        car = Object.InParents<ISlungOrDriven>()?.Chassis.Body;
    }

    protected override void OnStep()
    {
        if (!Alive(car))
            return;
        var lost = before - car.Velocity;
        before = car.Velocity;
        if (Played.Current is not { IsInAir: false } || !GameRun.Now.IsOn || lost.Length() < least)
            return;
        turning += (lost.X - lost.Y / 2) * turnsBy;   // a hard landing ducks him
        shaken = shakenFor;
        if (lost.Length() >= hard && since > aloftFor + Sits)
            since = 0;
    }

    protected override void OnFrame()
    {
        shaken -= Clock.Delta;
        since += Clock.Delta;
        if (Get<RoofDriver>() is not { IsInSeat: true })
            (lean, turning, since) = (0, 0, float.PositiveInfinity);
        turning -= (lean * Pull + turning * Loss) * Clock.Delta;
        lean = Math.Clamp(lean + turning * Clock.Delta, furthest.Y, furthest.X);
        float share = MathF.Min(since / aloftFor, 1);
        figure.LocalRotation = Somersault(share) * Angles.ToTurn(lean * share, 0, 0);
        figure.LocalPosition = Vector3.Transform(feet, figure.LocalRotation)   // about his hips
            + new Vector3(0, 4 * rise * share * (1 - share), 0);
    }

    /// <summary>Round the line of sight: so one sees his face all the time.</summary>
    Quaternion Somersault(float share) => share >= 1 || Camera.Shown is not { } eye ? Quaternion.Identity
        : Quaternion.CreateFromAxisAngle(Vector3.Transform(eye.Transform.Forward, Quaternion.Conjugate(Transform.Rotation)), -MathF.Tau * Ease.Smooth(0, 1, share));
}
