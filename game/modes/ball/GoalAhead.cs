using Hurtle.Levels;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>As the ball is about to get to a goal, one sees both, from behind him: whether it gets there. And for a moment longer if it doesn't.</summary>
sealed class GoalAhead
{
    /// <summary>Seconds of its way before a goal from which on one watches, metres at most, and for how long after that.</summary>
    const float Soon = 1.2f, Farthest = 26, After = 0.4f;

    /// <summary>Metres from a goal's middle at which a ball passes it by, for each metre of its scale.</summary>
    const float Aside = 2.1f;

    /// <summary>Metres from the ball back and up to the eye; and to a goal round which that no longer turns, and looks less and less at it.</summary>
    const float Away = 4.8f, High = 1.3f, Close = 10;

    /// <summary>The share of that way that is left at least where a car stands behind him, and by which it changes in a second.</summary>
    const float Nearest = 0.5f, Changes = 1.5f;

    /// <summary>The share of it in a wide window, where he can't be too large for it.</summary>
    const float InWide = 0.75f;

    /// <summary>Metres round the line of sight in which nothing stands any more that he might have run into: he has passed it.</summary>
    const float Sight = 1.8f;

    /// <summary>Seconds in which the eye gets there, unless it cuts.</summary>
    const float Comes = 0.35f;

    List<SceneTarget>? goals;
    List<Obstacle>? things;
    SceneTarget? next;
    Vector3 way, position;
    Quaternion rotation;
    float until, share, free;

    public bool IsOn { get; private set; }

    /// <summary>Puts the eye back where it would be without this.</summary>
    public void Before(Transform eye)
    {
        if (IsOn)
            (eye.Position, eye.Rotation) = (position, rotation);
    }

    /// <param name="hasLanded">The ball has, or he: before that it is shown as it flies.</param>
    /// <param name="cuts">The eye is before his face: from there it doesn't fly.</param>
    public void Show(Transform eye, BallController ball, bool hasLanded, bool cuts)
    {
        foreach (var goal in goals ??= Find.All<SceneTarget>())
            if (hasLanded && Nears(ball, goal))
                (next, until) = (goal, Clock.Now + After);
        bool begins = !IsOn;
        IsOn = Clock.Now < until;
        if (!IsOn)
            return;
        (position, rotation) = (eye.Position, eye.Rotation);
        share = begins ? cuts ? 1 : 0 : MathF.Min(share + Clock.Delta / Comes, 1);
        var (lies, middle) = (ball.Transform.Position, next!.Transform.Position);
        float left = middle.Z - lies.Z;
        if (begins || left > Close)
            way = Vector3.Normalize((middle - lies).WithY(0));
        var back = (Canvas.HasRoomBeside ? InWide : 1) * (High * Vector3.UnitY - Away * way);
        float room = MathF.Max(Elbows.FreeWay(lies, lies + back), Nearest);
        free = begins ? room : Ease.Towards(free, room, Changes * Clock.Delta);
        var from = lies + free * back;
        foreach (var thing in things ??= Find.All<Obstacle>())
            if (Elbows.IsBetween(thing.Transform.Position, Sight, lies, from))
                thing.Object.SetActive(false);
        var looks = Vector3.Normalize(lies - from) + Math.Clamp(2 * left / Close, 0, 1) * Vector3.Normalize(middle - from);
        float smooth = Ease.Smooth(0, 1, share);
        eye.Place(Ease.Mix(position, from, smooth), Ease.Slerp(rotation, Angles.Look(looks), smooth));
    }

    static bool Nears(BallController ball, SceneTarget goal)
    {
        var (way, speed) = (goal.Transform.Position - ball.Transform.Position, ball.Rigid.Velocity);
        return way.Z > 0 && way.Z < MathF.Min(Soon * speed.Z, Farthest) && MathF.Abs(way.X - speed.X * way.Z / speed.Z) < Aside * goal.Transform.Scale.X;
    }
}
