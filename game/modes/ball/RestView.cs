using Hurtle.Cameras;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>Where he is with a ball that missed its goal: between the result's title and its panel, or beside them, from a side on which nothing hides him. Beyond the last goal one looks back at that.</summary>
sealed class RestView
{
    /// <summary>Metres from the ball's top to the middle of both, and from there to the eye: from behind, for the goals to be in the background.</summary>
    const float OverTop = 0.1f;
    static readonly Vector3 behind = new(0, 0.8f, -7);

    /// <summary>Degrees by which the eye looks past him, down to where the panel is.</summary>
    const float Below = 13.5f;

    /// <summary>The way to the eye until the card comes, and degrees by which it looks over him: he is as large as the picture is wide.</summary>
    static readonly Vector3 alone = new(0, 0.45f, -5);
    const float AloneUp = 4;

    /// <summary>The way to the eye where the result leaves room beside it: there he is large, in the midst of his street.</summary>
    static readonly Vector3 inPlace = new(0, 0.3f, -4.2f);

    /// <summary>How many times as far away it begins there, whatever he is about to do: he leaps higher than that picture.</summary>
    const float FromAfar = 1.5f;

    /// <summary>The share of the way that the eye makes in a real second, and the metres from which on it cuts: he leaps onto his ball at once, and it would miss that.</summary>
    const float Rate = 5, Cuts = 2;

    float? radius;
    Vector3? settled;
    Vector3 lies;
    Quaternion side;
    float surface;

    bool isOn;
    float size = 1;

    /// <summary>He takes the ball to a place where it will lie.</summary>
    /// <param name="size">Of what he does there, as a share of him on the ball.</param>
    public void Settle(Vector3? place, float size) => (settled, this.size, isOn) = (place, size, false);

    public void Show(Transform eye, Body ball)
    {
        bool begins = !isOn;
        isOn = true;
        radius ??= (ball.Get<Collider>()?.WorldBounds.Size.Y ?? 0) / 2;
        if (settled is { } place)
            lies = place;
        else if (begins || !ball.IsKinematic)   // else it is in his hands
            lies = ball.Transform.Position;
        var at = lies + ((2 * radius.Value + OverTop) * size - radius.Value) * Vector3.UnitY;
        if (begins)
            Begin(ball, at);
        at.Y = MathF.Max(at.Y, surface);   // it may sink
        var (way, below) = Canvas.HasRoomBeside ? (inPlace, 0) : GameRun.Now.AwaitsCard ? (alone, -AloneUp) : (behind, Below);
        var stands = at + size * Vector3.Transform(way, side);
        bool cuts = begins && Vector3.Distance(eye.Position, stands) > Cuts;
        float share = cuts ? 1 : MathF.Min(Rate * Clock.UnscaledDelta, 1);
        eye.Position = cuts && Canvas.HasRoomBeside ? at + FromAfar * Vector3.Transform(way, side)
            : Ease.Mix(eye.Position, stands + ball.Velocity / Rate, share);   // which is how far it is behind one that still flies
        eye.Rotation = Ease.Mix(eye.Rotation, Angles.Look(at - stands) * Angles.ToTurn(below, 0, 0), share);
    }

    void Begin(Body ball, Vector3 at)
    {
        side = Misses.Passed(at) is { } goal ? Angles.Look((goal - at).WithY(0)) : Quaternion.Identity;
        side *= Angles.ToTurn(0, Vantage.SideOf(ball, at, Vector3.Transform(behind, side)), 0);
        foreach (var thing in Find.All<Obstacle>())
            if (thing.IsBetween(at, at + Vector3.Transform(behind, side)))
                thing.Object.SetActive(false);   // nobody misses it
        surface = GameRun.Now.IsLost ? at.Y : float.MinValue;
    }
}
