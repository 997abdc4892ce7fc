using Tumble.Animation;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>What the hero does at the end of a run: he leaps onto the ball before his goal, dances there, and takes it in his arm for the result; or he is miserable.</summary>
sealed class Finale(Transform hero, ClipPlayer clips, IReadOnlyList<string> cheers, Misses misses)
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

    bool cheersNow;
    float leapt, danced, wheeled = 1, held;
    Vector3 from, lay;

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
            ball.Transform.Position = lay = goal.Foot + new Vector3(0, ball.Radius, -BeforeGoal * (goal.Middle.Y - goal.Foot.Y));
            from = lay + Behind * Vector3.UnitZ;
            Elbows.TakeAway(from, Room);
        }
        if (held == 0)
            lay = ball.Transform.Position;   // the net may still have pushed it
        var facing = Angles.Look((eye.Position - lay).WithY(0));
        if (held > 0 || GameRun.Now.IsOver && !Canvas.HasRoomBeside)
            Embrace(ball, facing);
        else
            Dance(lay + ball.Radius * Vector3.UnitY, facing);
    }

    void Dance(Vector3 seat, Quaternion facing)
    {
        leapt = MathF.Min(leapt + Clock.UnscaledDelta / Leap, 1);
        wheeled = MathF.Min(wheeled + Clock.UnscaledDelta / Wheel, 1);
        if ((danced += Clock.UnscaledDelta) > Step)
        {
            danced = wheeled = 0;
            clips.CrossFade(Rota.Next(cheers, static clip => clip)!, Wheel / 2);
        }
        float rises = 4 * (High * leapt * (1 - leapt) + WheelHigh * wheeled * (1 - wheeled));
        hero.Rotation = facing * Angles.ToTurn(0, 0, 360 * wheeled);
        hero.Position = Ease.Mix(from, seat, leapt) + (rises + Hip) * Vector3.UnitY - Vector3.Transform(Hip * Vector3.UnitY, hero.Rotation);
    }

    /// <summary>Above the result there is room for his face and the ball, but not for one upon the other.</summary>
    void Embrace(BallController ball, Quaternion facing)
    {
        if (held == 0)
        {
            from = hero.Position;
            clips.CrossFade("Embraces", Leap / 2);
        }
        held = MathF.Min(held + Clock.UnscaledDelta / Leap, 1);
        float aside = Cheek + ball.Radius, share = Ease.Smooth(0, 1, held);
        var stands = lay - ball.Radius * Vector3.UnitY;
        hero.Position = Ease.Mix(from, stands - Vector3.Transform(aside / 2 * Vector3.UnitX, facing), share);
        hero.Rotation = facing;
        ball.Transform.Position = Ease.Mix(lay, stands + Vector3.Transform(new(aside / 2, Arm + ball.Radius, 0), facing), share);
    }
}
