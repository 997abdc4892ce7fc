using Tumble.Animation;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>What the hero does at the end of a run: he cheers on the ball or with it before his goal, each time in another way, and takes it in his arm for the result; or he is miserable.</summary>
sealed class Finale(Transform hero, ClipPlayer clips, IReadOnlyList<Ending> cheers, Misses misses)
{
    /// <summary>Real seconds of the leap onto the ball, and its height in metres.</summary>
    const float Leap = 0.45f, High = 1;

    /// <summary>Metres before the goal at which he shows the ball, for each that its middle is high: in the net the target hides him. And metres behind it from which he leaps.</summary>
    const float BeforeGoal = 2.2f, Behind = 1;

    /// <summary>Metres round him without bins.</summary>
    const float Room = 6;

    /// <summary>Real seconds from one step of his dance to the next, those of the cartwheel between them, and its height; and his hip over his soles, round which he turns.</summary>
    const float Step = 1.3f, Wheel = 0.5f, WheelHigh = 0.65f, Hip = 0.8f;

    /// <summary>Metres from his middle to the nearest point of a ball in his arm, and from the ground up to there.</summary>
    const float Cheek = 0.22f, Arm = 0.92f;

    /// <summary>Metres from the middle of a ball to its surface, up to which he can carry it.</summary>
    const float Carries = 0.4f;

    Ending? way;
    ClipState playing = null!;
    float leapt, danced, wheeled = 1, held;
    Vector3 from, ballFrom, lay;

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
        if (way is null)
        {
            ball.Rigid.IsKinematic = true;
            ball.Transform.Position = lay = goal.Foot + new Vector3(0, ball.Radius, -BeforeGoal * (goal.Middle.Y - goal.Foot.Y));
            goal.Lay = lay;
            hero.Position = lay + Behind * Vector3.UnitZ;
            Elbows.TakeAway(hero.Position, Room);
            Change(ball, 0);
        }
        var facing = Angles.Look((eye.Position - lay).WithY(0));
        if (held > 0 || GameRun.Now.IsOver && !Canvas.HasRoomBeside)
            Embrace(ball, facing);
        else
            Dance(ball, facing);
    }

    void Change(BallController ball, float fade)
    {
        way = Rota.Next(cheers, static one => one.clip, one => one.isOnBall || ball.Radius < Carries)!;
        (from, ballFrom, leapt) = (hero.Position, ball.Transform.Position, 0);
        playing = clips[way.clip]!;
        clips.CrossFade(way.clip, fade);
    }

    void Dance(BallController ball, Quaternion facing)
    {
        leapt = MathF.Min(leapt + Clock.UnscaledDelta / Leap, 1);
        wheeled = MathF.Min(wheeled + Clock.UnscaledDelta / Wheel, 1);
        if ((danced += Clock.UnscaledDelta) > Step)
        {
            danced = wheeled = 0;
            Change(ball, Wheel / 2);
        }
        float jump = 4 * way!.jumps * playing.Time01 * (1 - playing.Time01), share = Ease.Smooth(0, 1, leapt);
        ball.Transform.Position = Ease.Mix(ballFrom, lay + Vector3.Transform(way.ball, facing) + jump * Vector3.UnitY, share);
        ball.Transform.Rotation = Angles.ToTurn(0, way.spins * Clock.UnscaledDelta, 0) * ball.Transform.Rotation;
        var soles = lay + Vector3.Transform(way.hero, facing) + (way.isOnBall ? ball.Radius + jump : -ball.Radius) * Vector3.UnitY;
        float rises = 4 * (High * leapt * (1 - leapt) * (wheeled < 1 ? 0 : 1) + WheelHigh * wheeled * (1 - wheeled));
        hero.Rotation = facing * Angles.ToTurn(0, 0, 360 * wheeled);
        hero.Position = Ease.Mix(from, soles, share) + (rises + Hip) * Vector3.UnitY - Vector3.Transform(Hip * Vector3.UnitY, hero.Rotation);
    }

    /// <summary>Above the result there is room for his face and the ball, but not for one upon the other.</summary>
    void Embrace(BallController ball, Quaternion facing)
    {
        if (held == 0)
        {
            (from, ballFrom) = (hero.Position, ball.Transform.Position);
            clips.CrossFade("Embraces", Leap / 2);
        }
        held = MathF.Min(held + Clock.UnscaledDelta / Leap, 1);
        float aside = Cheek + ball.Radius, share = Ease.Smooth(0, 1, held);
        var stands = lay - ball.Radius * Vector3.UnitY;
        hero.Position = Ease.Mix(from, stands - Vector3.Transform(aside / 2 * Vector3.UnitX, facing), share);
        hero.Rotation = facing;
        ball.Transform.Position = Ease.Mix(ballFrom, stands + Vector3.Transform(new(aside / 2, Arm + ball.Radius, 0), facing), share);
    }
}
