using Tumble.Drawing;
using Tumble.Input;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// On a <see cref="RoofDriver"/>: each blow to his car throws him over its roof, and he swings back like a skittle. Where it loses much speed he
/// flies out, and comes down in his seat again, or first somewhere else on the car. On a car that turns over he runs along on whatever is up. All
/// the time he looks at the player. For the eye alone.
/// </summary>
public sealed class ThrownAbout : Component
{
    public sealed class Flight
    {
        /// <summary>By which one is known again.</summary>
        public string name = "";

        /// <summary>What he does in the air.</summary>
        public string clip = "Fly";

        /// <summary>How often he turns over, below 0 the other way.</summary>
        public float turns = -1;

        /// <summary>Metres.</summary>
        public float rise = 1.3f, seconds = 1;

        /// <summary>Where he is for most of that time, in metres from his seat: towards the player, up, and ahead. With a rise he hangs above it.</summary>
        public Vector3 stay;
    }

    /// <summary>They take turns.</summary>
    public Flight[] flights = [];

    /// <summary>Degrees a second that he turns for each m/s that a blow takes from the car, and the furthest that he leans ahead and back.</summary>
    public float turnsBy = 300;
    public Vector2 furthest = new(34, -40);

    /// <summary>Seconds for which a blow shakes him, and what it takes from the car at least, in m/s.</summary>
    public float shakenFor = 1.1f, least = 0.35f;

    /// <summary>m/s that the car loses while he sits, at which he flies out.</summary>
    public float hard = 2;

    /// <summary>Seconds that he sits before he can be thrown out again.</summary>
    const float Sits = 0.25f;

    /// <summary>m/s below which the car is about to stop. As long as its driver holds the throttle, it bucks.</summary>
    const float Slow = 4;

    /// <summary>How little the car's roof may be up before he leaves his seat for what is, and the share of the way there that he makes in a second.</summary>
    const float Overturned = 0.25f, Climbs = 9;

    /// <summary>Seconds in which he climbs out once the run is over.</summary>
    const float ClimbsOut = 0.25f;

    /// <summary>Metres from the car's middle to its roof, its belly, and its ends.</summary>
    const float Roof = 0.85f, Belly = 0.5f, End = 1.6f;

    /// <summary>Degrees by which who looks along the way is turned.</summary>
    const float Ahead = 90;

    /// <summary>The share of the way to the player's eye by which he turns in a second.</summary>
    const float Looks = 7;

    /// <summary>What pulls him upright, per second squared, and how much of his swing is lost in a second.</summary>
    const float Pull = 110, Loss = 4;

    Transform figure = null!, head = null!;
    RoofDriver driver = null!;
    Vector3 feet, seat;
    Quaternion seatTurn;
    Body2D? car;
    Vector2 before;
    float lean, turning, shaken, since = float.PositiveInfinity, satAt, facing, climbed, isOut;
    Flight flight = new();

    internal bool IsShaken => shaken > 0;

    /// <summary>The clip that he shows in the air; null while he sits.</summary>
    internal string? Aloft => climbed > 0.5f ? "Shaken" : since < flight.seconds ? flight.clip : null;

    protected override void OnFirstFrame()
    {
        driver = Get<RoofDriver>()!;
        figure = driver.figure.Transform;
        head = figure.Object.AllInChildren<MeshRenderer>().First(static bone => bone.Object.Name == "Skull").Transform;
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
        if (since < flight.seconds + Sits || speed > satAt)
            satAt = speed;
        bool bucks = speed < Slow;
        if (GameRun.Now.IsFinished || (bucks ? since < flight.seconds + Sits || !Controls.PointerHeld : satAt - speed < hard))
            return;
        FlyUp();
        RunViews.Known?.ShowBlow();
        if (!bucks)
            car!.Get<ShedsParts>()?.Lose(car.Velocity);
    }

    /// <summary>Out of his seat, and back into it.</summary>
    internal void FlyUp() => (since, flight) = (0, Rota.Next(flights, static one => one.name) ?? flight);

    protected override void OnFrame()
    {
        shaken -= Clock.Delta;
        since += Clock.Delta;
        if (!driver.IsInSeat)
            (lean, turning, climbed) = (0, 0, 0);
        turning -= (lean * Pull + turning * Loss) * Clock.Delta;
        lean = Math.Clamp(lean + turning * Clock.Delta, furthest.Y, furthest.X);
        Face();
        float share = MathF.Min(since / flight.seconds, 1);
        figure.LocalRotation = Somersault(share) * Angles.ToTurn(lean * share, 0, 0) * Angles.ToTurn(0, facing, 0);
        figure.LocalPosition = Vector3.Transform(feet, figure.LocalRotation)   // about his hips
            + Transform.ToLocalDirection(Vector3.UnitY) * (4 * flight.rise * share * (1 - share)) + flight.stay * (Ease.Smooth(0, 1, share * 5) * Ease.Smooth(0, 1, (1 - share) * 5));
        if (driver.IsInSeat)
            StandOnWhatIsUp();
        if (Alive(car) && isOut < 1)
            ClimbOut(car.Transform.Position);
    }

    /// <summary>The driver stands on his car at once, and what one sees of him comes after: the eye, which keeps his head in the picture, would hop with it.</summary>
    void ClimbOut(Vector3 from)
    {
        if (driver.IsInSeat)
            (seat, seatTurn) = (figure.Position - from, figure.Rotation);
        if (!driver.IsOnCar)
            return;
        isOut = MathF.Min(isOut + Clock.Delta / ClimbsOut, 1);
        float share = Ease.Smooth(0, 1, isOut);
        figure.Place(Vector3.Lerp(from + seat, figure.Position, share), Quaternion.Slerp(seatTurn, figure.Rotation, share));
    }

    /// <summary>His clips look at an eye behind the car: seen from elsewhere he turns round.</summary>
    void Face()
    {
        float wanted = 0;
        if (driver.IsInSeat && GameRun.Now is { IsOn: true, IsFinished: false } && CarController.Known is { HasHit: true } && Camera.Shown is { } eye)
        {
            var way = eye.Transform.Position - Transform.Position;
            wanted = Angles.Between(Angles.Heading(figure.ToLocalDirection(head.Forward)), climbed > 0.5f ? Angles.Heading(way) - Ahead : Angles.Heading(Transform.ToLocalDirection(way)));
        }
        facing += Angles.Between(facing, wanted) * MathF.Min(Looks * Clock.Delta, 1);
    }

    /// <summary>Under an overturned car nobody would see him.</summary>
    void StandOnWhatIsUp()
    {
        var (up, ahead) = (Transform.Up.Y, MathF.Abs(Transform.Forward.Y));
        bool isOver = up < Overturned && GameRun.Now.IsOn && CarController.Known is { HasHit: true };
        climbed = Ease.Mix(climbed, isOver ? 1 : 0, Climbs * Clock.Delta);
        if (climbed < 0.01f || !Alive(car))
            return;
        float high = MathF.Max(up > 0 ? up * Roof : -up * Belly, ahead * End);
        var upright = Angles.ToTurn(0, Ahead + facing, 0);
        figure.Place(Vector3.Lerp(figure.Position, car.Transform.Position + new Vector3(0, high, 0), climbed), Quaternion.Slerp(figure.Rotation, upright, climbed));
    }

    /// <summary>Round the line of sight: so one sees his face all the time.</summary>
    Quaternion Somersault(float share) => share >= 1 || Camera.Shown is not { } eye ? Quaternion.Identity
        : Quaternion.CreateFromAxisAngle(Vector3.Transform(eye.Transform.Forward, Quaternion.Conjugate(Transform.Rotation)), flight.turns * MathF.Tau * Ease.Smooth(0, 1, share));
}
