using Hurtle.Audio;
using Tumble.Animation;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.Ball;

/// <summary>
/// On the hero's figure. Once the ball that he has kicked comes down he runs into the picture, and beside it until it stops. Then he sits on
/// it, or cheers on it if it is in the goal.
/// </summary>
public sealed class RunsAfterBall : Component
{
    public BallSelection? balls;

    /// <summary>His steps, and his call as he comes.</summary>
    public AudioClipPlayer? steps, call;

    /// <summary>Metres from the ball to his place, on the side of the street's middle.</summary>
    public Vector3 beside = new(0.95f, 0, 0.2f);

    /// <summary>Metres from his soles to his hips.</summary>
    public float legs = 0.5f;

    /// <summary>Metres behind the eye at which he begins, and seconds in which he catches up.</summary>
    const float BehindEye = 1, CatchesUp = 0.45f;

    /// <summary>The share of a change of the ball's way that he follows in a second, and of a turn.</summary>
    const float Sees = 6, Turns = 8;

    /// <summary>m/s at which the clip of the run is as it was made, and how much slower and faster it may be; seconds from step to step, and how loud one is.</summary>
    const float Pace = 7, Slowest = 0.5f, Fastest = 1.6f, Step = 0.22f, StepVolume = 0.35f;

    /// <summary>m/s of a ball that may stop at any moment: he stands and hopes. Above the second he runs on.</summary>
    const float Crawls = 1.3f, Rolls = 2;

    ClipPlayer clips = null!;
    ClipState running = null!;
    Finale finale = null!;
    Vector3 velocity, ballGoes;
    float side, untilStep;
    bool runs, hopes;

    protected override void OnFirstFrame()
    {
        clips = Get<ClipPlayer>()!;
        running = clips["Running"]!;
        finale = new Finale(Transform, clips, legs);
    }

    protected override void OnFrame()
    {
        if (balls.OrNull()?.Kicked.OrNull() is not { } ball)
            return;
        if (!runs && (ball.HasLanded || Finale.IsDue))
            Begin(ball);
        if (Finale.IsDue)
            finale.Play(ball);
        else if (runs)
            Follow(ball);
    }

    void Begin(BallController ball)
    {
        runs = true;
        Object.SetParent(null);
        ballGoes = ball.Rigid.Velocity.WithY(0);
        side = Elbows.FreeSide(ball.Transform.Position, beside.X);
        if (Camera.Shown?.Transform is { } eye)
            Transform.Position = Elbows.OnGround(eye.Position - BehindEye * Vectors.Unit(eye.Forward.WithY(0)));
        if (CameraController.Instance is { } shown)
            shown.companion = Transform;
        clips.CrossFade("Running", 0.1f);
        call.OrNull()?.PlayRandom();
    }

    void Follow(BallController ball)
    {
        ballGoes = Ease.Mix(ballGoes, ball.Rigid.Velocity.WithY(0), Sees * Clock.Delta);
        var goal = ball.Transform.Position + beside * new Vector3(side, 1, 1) + ballGoes * CatchesUp;   // a spring is that far behind
        var next = Spring.Damp(Transform.Position, goal.WithY(Transform.Position.Y), ref velocity, CatchesUp, Clock.Delta);
        Transform.Position = Elbows.Pass(next, velocity, ball);
        if (velocity.LengthSquared() > 0.1f)
            Transform.Rotation = Ease.Mix(Transform.Rotation, Angles.Look(velocity), Turns * Clock.Delta);
        Move(velocity.Length());
    }

    void Move(float speed)
    {
        bool hoped = hopes;
        hopes = speed < (hopes ? Rolls : Crawls);
        if (hopes != hoped)
            clips.CrossFade(hopes ? "Hopes" : "Running", 0.2f);
        if (hopes)
            return;
        running.Speed = Math.Clamp(speed / Pace, Slowest, Fastest);
        untilStep -= running.Speed * Clock.Delta;
        if (untilStep > 0)
            return;
        untilStep = Step;
        steps.OrNull()?.PlayRandom(volume: StepVolume);
    }
}
