using Hurtle.Cameras;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>How a goal is seen: first all of it, from where he storms towards it, and then who has scored, on his ball before it.</summary>
sealed class GoalView
{
    /// <summary>Metres to the eye, for each metre that the goal's middle is high: to the side on which the street is, and back. And metres over the ground.</summary>
    const float Side = 1.5f, Back = 4.4f, High = 2.2f;

    /// <summary>Metres from the hero's middle to the eye, and from the ball up to there.</summary>
    static readonly Vector3 near = new(0.8f, -0.2f, -3.7f);
    const float Hero = 1.15f;

    /// <summary>The same where the result comes beside him, and the picture nearer.</summary>
    const float HeroBeside = 0.92f;

    /// <summary>The share of the second way in a wide window, where he can't be too large for it.</summary>
    const float Nearer = 0.8f;

    /// <summary>Real seconds until the second one, the share of its way that the eye comes nearer in each before that, and the degrees that it circles in each after it.</summary>
    const float NetSeen = 0.75f, Coming = 0.08f, Circles = 4;

    /// <summary>Metres from the street's middle from which on the goal is seen from there, and metres that are kept clear before it.</summary>
    const float Aside = 4, Sight = 1.2f;

    /// <summary>Metres from there within which the eye stays: beyond that are trees.</summary>
    const float Street = 10;

    double start;
    float side;
    Vector3 whole;

    /// <summary>Of the goal, and the ground below that.</summary>
    public Vector3 Middle { get; private set; }
    public Vector3 Foot { get; private set; }

    public bool IsNear => start > 0 && Clock.RealSince(start) >= NetSeen;

    public void Show(Transform eye, Body ball, Vector3 goal)
    {
        if (start == 0)
            Begin(ball, goal);
        float since = Clock.RealSince(start);
        var (at, from) = IsNear
            ? (ball.Transform.Position + (Canvas.HasRoomBeside ? HeroBeside : Hero) * Vector3.UnitY, (Canvas.HasRoomBeside ? Nearer : 1) * Vector3.Transform(near with { X = side * near.X }, Angles.ToTurn(0, since * Circles, 0)))
            : (goal, whole * (1 - since * Coming));
        eye.Position = at + from;
        eye.Rotation = Angles.Look(at - eye.Position);
    }

    void Begin(Body ball, Vector3 goal)
    {
        (start, Middle, Foot) = (Clock.RealTime, goal, Elbows.OnGround(goal));
        side = MathF.Abs(goal.X) > Aside ? -MathF.Sign(goal.X) : MathF.CopySign(1, ball.Transform.Position.X - goal.X);
        float high = goal.Y - Foot.Y;
        whole = new(side * Side * high, High - high, -Back * high);
        var low = Foot + High * Vector3.UnitY;   // where he runs, and the ball lies
        whole = Vector3.Transform(whole, Angles.ToTurn(0, FreeSide.Of(ball, low, whole.WithY(0), Sight), 0));
        whole.X = Math.Clamp(goal.X + whole.X, -Street, Street) - goal.X;
    }
}
