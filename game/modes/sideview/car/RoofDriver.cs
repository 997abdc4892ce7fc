using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Animation;
using Tumble.Drawing;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// The driver of a 2D car. He looks out of its roof, so that one sees him, and his clips tell how the run goes. He flies on as the car goes to
/// pieces, and out of the sling's car as soon as that hits something. Water and lava carry him. If the car ends on its roof he stands on what is up then.
/// </summary>
public sealed class RoofDriver : Component, ITriggerEntered2D, IContactEntered2D
{
    /// <summary>Seconds within which a clip takes over.</summary>
    const float Fade = 0.2f;

    /// <summary>How little the car's roof may be up before he climbs out.</summary>
    const float Overturned = 0.3f;

    /// <summary>Metres from the car's middle to its roof and to its belly, and from his feet to his hips.</summary>
    const float Roof = 0.85f, Belly = 0.5f, Legs = 0.8f;

    /// <summary>The same on the figure itself, before it is scaled.</summary>
    const float FigureLegs = 0.58f;

    /// <summary>Afloat: the share of the way up that he makes in a second, and of his speed that he keeps in a step.</summary>
    const float Lift = 4, Glide = 0.97f;

    /// <summary>m/s below which he lies still.</summary>
    const float Rest = 1;

    /// <summary>m/s from which a blow hurts him.</summary>
    const float Pain = 4;

    /// <summary>What he has of the car's speed as he leaves it, and by how many degrees he goes up from the car's way.</summary>
    public float speedKept = 0.7f, rise = 30;

    /// <summary>Degrees a second that he turns then, at least and at most.</summary>
    public Vector2 spin = new(-500, -250);

    /// <summary>Has the clips "Wait", "Ride", "Fly", "Shaken", "Lose" and "Win" for his place in the roof. Thrown out, he flies on, and has "Lie" for what comes then.</summary>
    public ClipPlayer figure = null!;

    Body2D body = null!;
    ThrownAbout? thrownAbout;
    Moods? moods;
    Transform? standsOn;
    float? surface;
    string shown = "";
    Vector3 place;
    Quaternion turn;

    /// <summary>His <see cref="Pose"/> on the way from his car to the ground.</summary>
    internal const string Thrown = "Tumble";

    public bool HasLeft { get; private set; }

    /// <summary>His hips, wherever his clips and blows take him.</summary>
    internal Vector3 Hips => figure.Transform.ToWorld(new(0, FigureLegs, 0));

    internal bool IsInSeat => !HasLeft && Pose is null && standsOn is null;

    /// <summary>He has climbed out of a car that ended on its roof.</summary>
    internal bool IsOnCar => !HasLeft && standsOn is not null;

    /// <summary>The clip that he shows whatever his mood is: somebody else moves him.</summary>
    internal string? Pose { get; set; }

    protected override void OnCreated()
    {
        body = Get<Body2D>()!;
        thrownAbout = Get<ThrownAbout>();
        moods = figure.Object.InChildren<Moods>();
        (place, turn) = (figure.Transform.LocalPosition, figure.Transform.LocalRotation);
        body.IsSimulated = false;   // nothing holds on to him, and he to nothing
    }

    protected override void OnFrame()
    {
        if (GameRun.Now.IsOver)
            TryClimbOut();
        if (Alive(standsOn) && !HasLeft)
            Transform.Place(standsOn.Position + new Vector3(0, (standsOn.Up.Y > 0 ? Roof : Belly) + Legs, 0), Angles.ToTurn(0, 90, 0));
        string now = Pose ?? Mood;
        if (now != shown)
            figure.CrossFade(shown = now, Fade);
        if (moods is not null && thrownAbout is not null)
            moods.Told = HasLeft ? null : Feeling(moods);
    }

    /// <summary>Thrown out, he turns with the eye that goes round him: one sees his face.</summary>
    protected override void OnLateFrame()
    {
        if (!HasLeft || RunViews.Known is not { Round: var round })
            return;
        var (him, with) = (figure.Transform, Angles.ToTurn(0, round, 0));
        (him.LocalPosition, him.LocalRotation) = (place, turn);
        him.Place(Transform.Position + Vector3.Transform(him.Position - Transform.Position, with), with * him.Rotation);
    }

    /// <summary>The face that goes with it as long as his car throws him about; null for his own.</summary>
    List<MeshRenderer>? Feeling(Moods face) =>
        GameRun.Now.IsFinished ? face.won
        : Pose == Thrown || thrownAbout?.Aloft is not null ? face.hurt
        : Pose is not null || standsOn is not null || GameRun.Now.IsOver ? face.lost
        : CarController.Known is { HasHit: true } ? face.tumbling
        : Played.Current is { IsInAir: true } ? face.flying : null;

    string Mood
    {
        get
        {
            if (HasLeft)
                return body.Velocity.Length() > Rest ? "Fly" : "Lie";
            if (GameRun.Now.IsFinished)
                return "Win";
            if (thrownAbout?.Aloft is { } flight)
                return flight;
            if (GameRun.Now.IsOver || standsOn is not null)
                return "Lose";
            if (!GameRun.Now.IsOn)
                return "Wait";
            if (thrownAbout is { IsShaken: true })
                return "Shaken";
            return Played.Current is { IsInAir: true } ? "Fly" : "Ride";
        }
    }

    public void OnTriggerEntered(Collider2D other)
    {
        if (HasLeft && other.Get<TriggerReset>() is not null)
            surface ??= Transform.Position.Y;
    }

    public void OnContactEntered(Contact2D contact)
    {
        if (HasLeft && contact.RelativeVelocity.Length() > Pain)
            moods?.Hurt();
    }

    protected override void OnStep()
    {
        if (surface is not { } height)
            return;
        body.Velocity = new Vector2(body.Velocity.X * Glide, (height - Transform.Position.Y) * Lift);
        body.AngularVelocity *= Glide;
    }

    /// <returns>False where his car isn't on its roof, or he isn't in it.</returns>
    internal bool TryClimbOut()
    {
        if (!IsInSeat || Transform.Up.Y >= Overturned)
            return false;
        standsOn = Object.InParents<ISlungOrDriven>()?.Chassis.Body.Transform;
        Object.SetParent(null);
        return true;
    }

    /// <summary>Throws him out of his seat.</summary>
    /// <param name="velocity">The car's, before whatever throws him out.</param>
    internal void Leave(Vector2 velocity)
    {
        if (HasLeft)
            return;
        HasLeft = true;
        moods?.IsThrownWhole = true;
        Object.SetParent(null);
        if (Get<StepsAside>() is { } aside)
        {
            aside.Begin();
            Object.Layer = SideLayers.Beside;
        }
        body.IsSimulated = true;
        body.Velocity = Chassis.Turned(velocity, velocity.X < 0 ? -rise : rise) * speedKept;
        body.AngularVelocity = Dice.Real(spin.X, spin.Y);
    }
}
