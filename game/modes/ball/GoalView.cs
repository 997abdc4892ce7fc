using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>How a goal is seen: who has scored, on his ball before it, and the net behind him.</summary>
sealed class GoalView
{
    /// <summary>Metres from the hero's middle to the eye, and from the ball up to there.</summary>
    static readonly Vector3 near = new(0.7f, -0.2f, -3.2f);
    const float Hero = 1.15f;

    /// <summary>The same where the result comes beside him, and the picture nearer.</summary>
    const float HeroBeside = 0.92f;

    /// <summary>The share of the way to him in a wide window, where he can't be too large for it.</summary>
    const float Nearer = 0.9f;

    /// <summary>Metres from where the ball lay up to the middle of his face and the ball in his arm, where the result lies below them; and real seconds in which the eye gets there.</summary>
    const float Arm = 0.9f, Sinks = 0.45f;

    /// <summary>Degrees that the eye circles in a real second.</summary>
    const float Circles = 4;

    /// <summary>Metres from the street's middle from which on the goal is seen from there.</summary>
    const float Aside = 4;

    double start;
    float side, sunk;
    Vector3 lies;

    /// <summary>Of the goal, and the ground below that.</summary>
    public Vector3 Middle { get; private set; }
    public Vector3 Foot { get; private set; }

    /// <summary>Where the ball lies as he begins to cheer: then he plays with it.</summary>
    public Vector3? Lay { get; set; }

    public bool IsOn => start > 0;

    public void Show(Transform eye, Body ball, Vector3 goal)
    {
        if (!IsOn)
            (start, side, Middle, Foot) = (Clock.RealTime, SideOf(goal, ball.Transform.Position), goal, Elbows.OnGround(goal));
        bool isWide = Canvas.HasRoomBeside;
        lies = Lay ?? ball.Transform.Position;
        sunk = Ease.Towards(sunk, GameRun.Now.IsOver && !isWide ? 1 : 0, Clock.UnscaledDelta / Sinks);
        var at = lies.WithY(Ease.Mix(lies.Y + (isWide ? HeroBeside : Hero), lies.Y + Arm, Ease.Smooth(0, 1, sunk)));
        eye.Position = at + (isWide ? Nearer : 1) * Vector3.Transform(near with { X = side * near.X }, Angles.ToTurn(0, Clock.RealSince(start) * Circles, 0));
        eye.Rotation = Angles.Look(at - eye.Position);
    }

    static float SideOf(Vector3 goal, Vector3 ball) => MathF.Abs(goal.X) > Aside ? -MathF.Sign(goal.X) : MathF.CopySign(1, ball.X - goal.X);
}
