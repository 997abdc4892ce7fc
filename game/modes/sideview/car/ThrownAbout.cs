using Tumble.Drawing;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// On a <see cref="RoofDriver"/>: each blow to his car throws him over its roof, and he swings back like a skittle. Where it loses much speed he
/// flies out, and comes down in his seat again. For the eye alone.
/// </summary>
public sealed class ThrownAbout : Component
{
    /// <param name="Clip">What he does in the air.</param>
    /// <param name="Turns">How often he turns over, below 0 the other way.</param>
    /// <param name="Rise">Metres.</param>
    sealed record Flight(string Name, string Clip, float Turns, float Rise, float Seconds);

    static readonly Flight[] flights =
    [
        new("roof: wheel ahead", "Fly", -1, 1.3f, 1), new("roof: wheel back", "Fly", 1, 1.3f, 1),
        new("roof: cork", "Shaken", 0, 1.5f, 0.95f), new("roof: two wheels", "Fly", -2, 1.6f, 1.25f),
    ];

    /// <summary>Degrees a second that he turns for each m/s that a blow takes from the car, and the furthest that he leans ahead and back.</summary>
    public float turnsBy = 300;
    public Vector2 furthest = new(34, -40);

    /// <summary>Seconds for which a blow shakes him, and what it takes from the car at least, in m/s.</summary>
    public float shakenFor = 1.1f, least = 0.35f;

    /// <summary>m/s that the car loses while he sits, at which he flies out.</summary>
    public float hard = 2;

    /// <summary>Seconds that he sits before he can be thrown out again.</summary>
    const float Sits = 0.25f;

    /// <summary>m/s below which the car is about to stop: then he stays, and is thrown off for good.</summary>
    const float Slow = 4;

    /// <summary>What pulls him upright, per second squared, and how much of his swing is lost in a second.</summary>
    const float Pull = 110, Loss = 4;

    Transform figure = null!;
    Vector3 feet;
    Body2D? car;
    Vector2 before;
    float lean, turning, shaken, since = float.PositiveInfinity, satAt;
    Flight flight = flights[0];

    internal bool IsShaken => shaken > 0;

    /// <summary>The clip that he shows in the air; null while he sits.</summary>
    internal string? Aloft => since < flight.Seconds ? flight.Clip : null;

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
        float speed = car.Velocity.Length();
        if (Played.Current is not { IsInAir: false } || !GameRun.Now.IsOn)
        {
            satAt = speed;
            return;
        }
        FlyOut(speed);
        if (lost.Length() < least)
            return;
        turning += (lost.X - lost.Y / 2) * turnsBy;   // a hard landing ducks him
        shaken = shakenFor;
    }

    void FlyOut(float speed)
    {
        if (since < flight.Seconds + Sits || speed > satAt)
            satAt = speed;
        if (satAt - speed < hard || speed < Slow || GameRun.Now.IsFinished)
            return;
        (since, flight) = (0, Rota.Next(flights, static one => one.Name)!);
    }

    protected override void OnFrame()
    {
        shaken -= Clock.Delta;
        since += Clock.Delta;
        if (Get<RoofDriver>() is not { IsInSeat: true })
            (lean, turning) = (0, 0);
        turning -= (lean * Pull + turning * Loss) * Clock.Delta;
        lean = Math.Clamp(lean + turning * Clock.Delta, furthest.Y, furthest.X);
        float share = MathF.Min(since / flight.Seconds, 1);
        figure.LocalRotation = Somersault(share) * Angles.ToTurn(lean * share, 0, 0);
        figure.LocalPosition = Vector3.Transform(feet, figure.LocalRotation)   // about his hips
            + new Vector3(0, 4 * flight.Rise * share * (1 - share), 0);
    }

    /// <summary>Round the line of sight: so one sees his face all the time.</summary>
    Quaternion Somersault(float share) => share >= 1 || Camera.Shown is not { } eye ? Quaternion.Identity
        : Quaternion.CreateFromAxisAngle(Vector3.Transform(eye.Transform.Forward, Quaternion.Conjugate(Transform.Rotation)), flight.Turns * MathF.Tau * Ease.Smooth(0, 1, share));
}
