using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle.Modes.Ball;

/// <summary>What the hero does at the end of a run: he leaps onto the ball before his goal and cheers, or is miserable.</summary>
sealed class Finale(Transform hero, ClipPlayer clips, IReadOnlyList<string> cheers, Misses misses)
{
    /// <summary>Real seconds of the leap onto the ball, and its height in metres.</summary>
    const float Leap = 0.45f, High = 1;

    /// <summary>Metres before the goal at which he shows the ball, for each that its middle is high: in the net the target hides him. And metres behind it from which he leaps.</summary>
    const float BeforeGoal = 2.2f, Behind = 1;

    /// <summary>Metres round him without bins.</summary>
    const float Room = 6;

    bool cheersNow;
    float leapt;
    Vector3 from;

    public static bool IsDue => GameManager.win || GameRun.Now.IsOver;

    public void Play(BallController ball)
    {
        if (Camera.Shown?.Transform is not { } eye)
            return;
        if (!GameManager.win)
            misses.Play(ball, eye);
        else if (CameraController.Instance is { Goal: { IsOn: true } goal })
            Cheer(ball, eye, goal);
    }

    void Cheer(BallController ball, Transform eye, GoalView goal)
    {
        if (!cheersNow)
        {
            cheersNow = true;
            clips.CrossFade(Rota.Next(cheers, static clip => clip)!, 0);
            ball.Rigid.IsKinematic = true;
            ball.Transform.Position = goal.Foot + new Vector3(0, ball.Radius, -BeforeGoal * (goal.Middle.Y - goal.Foot.Y));
            from = ball.Transform.Position + Behind * Vector3.UnitZ;
            Elbows.TakeAway(from, Room);
        }
        leapt = MathF.Min(leapt + Clock.UnscaledDelta / Leap, 1);
        var seat = ball.Transform.Position + ball.Radius * Vector3.UnitY;
        hero.Position = Ease.Mix(from, seat, leapt) + 4 * High * leapt * (1 - leapt) * Vector3.UnitY;
        hero.Rotation = Angles.Look((eye.Position - hero.Position).WithY(0));
    }
}
