using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>On a <see cref="RoofDriver"/>: each blow to his car throws him over its roof, and he swings back like a skittle.</summary>
public sealed class ThrownAbout : Component
{
    /// <summary>Degrees a second that he turns for each m/s that a blow takes from the car, and the furthest that he leans ahead and back.</summary>
    public float turnsBy = 300;
    public Vector2 furthest = new(80, -50);

    /// <summary>Seconds for which a blow shakes him, and what it takes from the car at least, in m/s.</summary>
    public float shakenFor = 1.1f, least = 0.35f;

    /// <summary>What pulls him upright, per second squared, and how much of his swing is lost in a second.</summary>
    const float Pull = 110, Loss = 4;

    Transform figure = null!;
    Vector3 feet;
    Body2D? car;
    Vector2 before;
    float lean, turning, shaken;

    internal bool IsShaken => shaken > 0;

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
    }

    protected override void OnFrame()
    {
        shaken -= Clock.Delta;
        if (Get<RoofDriver>() is not { IsInSeat: true })
            (lean, turning) = (0, 0);
        turning -= (lean * Pull + turning * Loss) * Clock.Delta;
        lean = Math.Clamp(lean + turning * Clock.Delta, furthest.Y, furthest.X);
        figure.LocalRotation = Angles.ToTurn(lean, 0, 0);
        figure.LocalPosition = Vector3.Transform(feet, figure.LocalRotation);   // about his hips
    }
}
