using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle.Modes.Ball;

/// <summary>What the hero does at the end of a run: he storms to his goal, and cheers on the ball before it, or is miserable.</summary>
/// <param name="legs">Metres from his soles to his hips.</param>
sealed class Finale(Transform hero, ClipPlayer clips, float legs, IReadOnlyList<string> cheers, Misses misses)
{
    /// <summary>Real seconds of the leap onto the ball, and its height in metres.</summary>
    const float Leap = 0.45f, High = 1;

    /// <summary>Where he begins to storm: metres before the eye, and beside its middle; and his m/s.</summary>
    const float BeforeEye = 4, Aside = 0.7f, Storms = 10;

    /// <summary>Metres before the goal at which he shows the ball, for each that its middle is high: in the net the target hides him. And metres behind it from which he leaps, head over heels.</summary>
    const float BeforeGoal = 2.2f, Salto = 2;

    /// <summary>Metres round him without bins.</summary>
    const float Room = 6;

    string clip = "";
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
        else if (CameraController.Instance is { Goal: { IsNear: true } goal })
            Cheer(ball, eye, goal);
        else
            Storm(eye);
    }

    /// <summary>With his arms up, while the camera shows all of the goal: from the frame on in which that is there.</summary>
    void Storm(Transform eye)
    {
        if (!Begins("Storms", 0) && from == default)
        {
            from = Elbows.OnGround(eye.Position + BeforeEye * eye.Forward + Aside * eye.Right);
            hero.Place(from, Angles.Look(eye.Forward.WithY(0)));
        }
        hero.Position += Storms * Clock.UnscaledDelta * hero.Forward;
    }

    void Cheer(BallController ball, Transform eye, GoalView goal)
    {
        if (!cheersNow && (cheersNow = Begins(Rota.Next(cheers, static clip => clip)!, 0)))
        {
            ball.Rigid.IsKinematic = true;
            ball.Transform.Position = goal.Foot + new Vector3(0, ball.Radius, -BeforeGoal * (goal.Middle.Y - goal.Foot.Y));
            from = ball.Transform.Position + Salto * Vector3.UnitZ;
            Elbows.TakeAway(from, Room);
        }
        LeapOnto(ball, eye);
        var hips = hero.Position + legs * Vector3.UnitY;
        hero.Rotation *= Angles.ToTurn(360 * leapt, 0, 0);
        hero.Position = hips - legs * hero.Up;
    }

    bool Begins(string next, float fade)
    {
        if (clip == next)
            return false;
        clips.CrossFade(clip = next, fade);
        return true;
    }

    void LeapOnto(BallController ball, Transform eye)
    {
        leapt = MathF.Min(leapt + Clock.UnscaledDelta / Leap, 1);
        var seat = ball.Transform.Position + ball.Radius * Vector3.UnitY;
        hero.Position = Ease.Mix(from, seat, leapt) + 4 * High * leapt * (1 - leapt) * Vector3.UnitY;
        hero.Rotation = Angles.Look((eye.Position - hero.Position).WithY(0));
    }
}
