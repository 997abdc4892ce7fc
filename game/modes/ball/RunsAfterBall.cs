using Hurtle.Audio;
using Tumble.Animation;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.Ball;

/// <summary>
/// On the hero's figure. His own kick pulls him off the platform: he flies after his ball, comes down as it does, and runs after it until it
/// stops. There he is miserable, or cheers if it is in the goal.
/// </summary>
public sealed class RunsAfterBall : Component
{
    public BallSelection? balls;

    /// <summary>His steps, and his call as he leaves the ground.</summary>
    public AudioClipPlayer? steps, call;

    /// <summary>Metres from the ball to his soles: aside, how much lower he flies, and behind it.</summary>
    public Vector3 place = new(0.75f, -1.1f, -3);

    /// <summary>The same as soon as he comes down: there he runs beside it.</summary>
    public Vector3 beside = new(0.9f, -1.1f, 0.3f);

    /// <summary>Clips of how he flies, each time another one.</summary>
    public List<string> flights = [];

    /// <summary>And from one bounce to the next.</summary>
    public List<string> hops = [];

    /// <summary>How he ends up when it missed. The first one is for where there is no room.</summary>
    public List<Ending> miseries = [];

    /// <summary>How he cheers when it hit, each time in another way. One of them is on the ball: no other suits a large one.</summary>
    public List<Ending> cheers = [];

    /// <summary>Comes when the ball lies beyond the last goal.</summary>
    public Transform? laughs;

    /// <summary>Seconds after the kick at which it pulls him along, and the m/s² with which it does.</summary>
    const float Pulled = 0.12f;
    static readonly Vector3 pull = new(0, 12, 50);

    /// <summary>Seconds in which he catches up with the ball, and in which he gets beside it.</summary>
    const float CatchesUp = 0.3f, GetsBeside = 0.5f;

    /// <summary>Seconds after the kick in which he isn't coming down yet, and metres over the ground at which he is about to.</summary>
    const float Rises = 1, Low = 14;

    /// <summary>The share of a change of the ball's way that he follows in a second, and of a turn.</summary>
    const float Sees = 6, Turns = 8;

    /// <summary>Of the angle to where he should look, halved, its cosine: further round than that he turns at once, as the eye has changed sides.</summary>
    const float Round = 0.6f;

    /// <summary>Radians by which he looks past us as he runs, at most.</summary>
    const float Sideways = 0.6f;

    /// <summary>m/s² at which he falls, m/s at which he gets onto things, and from which on coming down hurts.</summary>
    const float Falls = 9.8f, Climbs = 14, Hurts = 3;

    /// <summary>Metres over the ground at which he flies, and that he can step up.</summary>
    const float Off = 0.5f, StepUp = 0.7f;

    /// <summary>m/s at which the clip of the run is as it was made, and how much slower and faster it may be; seconds from step to step, and how loud one is.</summary>
    const float Pace = 7, Slowest = 0.5f, Fastest = 1.6f, Step = 0.22f, StepVolume = 0.35f;

    /// <summary>m/s of a ball that may stop at any moment: he stands and hopes. Above the second he runs on.</summary>
    const float Crawls = 1.3f, Rolls = 2;

    /// <summary>m/s of a ball that he could kick on: he tries to.</summary>
    const float Tries = 3.5f;

    ClipPlayer clips = null!;
    ClipState running = null!;
    Mishaps? mishaps;
    InHisWay? inHisWay;
    Finale finale = null!;
    Vector3 at, velocity, ballGoes;   // where he is on the way, also while he is shown elsewhere: he bowls things over there
    float side, near, rises, untilStep;
    bool runs, follows, comesDown, hasLanded, isAway, missed;
    string clip = "", flies = "";

    protected override void OnFirstFrame()
    {
        clips = Get<ClipPlayer>()!;
        running = clips["Running"]!;
        mishaps = Get<Mishaps>();
        inHisWay = Get<InHisWay>();
        finale = new Finale(Transform, clips, cheers, new Misses(Transform, clips, miseries, laughs));
    }

    protected override void OnFrame()
    {
        if (balls.OrNull()?.Kicked.OrNull() is not { } ball)
            return;
        if (!runs && (ball.SinceKick > Pulled || Finale.IsDue))
            Begin(ball);
        if (Finale.IsDue)
        {
            inHisWay.OrNull()?.End();
            if (isAway)
                (isAway, Transform.Position) = (false, at);
            finale.Play(ball);
        }
        else if (runs && ball.SinceKick < KickView.Cuts)
            LeaveGround();
        else if (runs)
            Follow(ball);
    }

    void Begin(BallController ball)
    {
        runs = true;
        side = Transform.Position.X < ball.Transform.Position.X ? -1 : 1;
        Object.SetParent(null);
        ballGoes = ball.Rigid.Velocity.WithY(0);
        flies = Rota.Next(flights, static flight => flight) ?? "Running";
        if (CameraController.Instance is { } shown)
            shown.companion = Transform;
        clips.CrossFade(clip = flies, 0.15f);
        call.OrNull()?.PlayRandom();
    }

    void LeaveGround()
    {
        velocity += pull * Clock.Delta;
        Transform.Position += velocity * Clock.Delta;
    }

    void Follow(BallController ball)
    {
        if (!follows)
        {
            follows = true;
            velocity = ball.Rigid.Velocity.WithY(0);
            at = Place(ball);
        }
        ballGoes = Ease.Mix(ballGoes, ball.Rigid.Velocity.WithY(0), Sees * Clock.Delta);
        var goal = Place(ball) + ballGoes * CatchesUp;   // a spring is that far behind
        var next = Spring.Damp(at, goal.WithY(at.Y), ref velocity, CatchesUp, Clock.Delta);
        next = Elbows.Pass(next, velocity, ball, out float floor);
        bool bumps = floor > next.Y + StepUp;
        at = next.WithY(Height(next.Y, floor, ball));
        bool watchesGoal = CameraController.Instance is { WatchesGoal: true };
        if (!watchesGoal && inHisWay.OrNull()?.Goes(ball) == true)
        {
            isAway = true;
            return;
        }
        if (isAway)
        {
            (isAway, clip) = (false, "");
            inHisWay!.End();   // also if a goal came between
        }
        Transform.Position = at;
        if (bumps || rises < -Hurts && at.Y <= floor)
            mishaps.OrNull()?.Land();
        comesDown |= ball.SinceKick > Rises && at.Y < floor + Low;
        if (!hasLanded && (ball.HasLanded || comesDown && at.Y <= floor))
            Land();
        if (velocity.LengthSquared() > 0.1f)
            Turn(hasLanded && !watchesGoal ? TowardsUs() : Angles.Look(velocity));
        if (mishaps.OrNull() is { IsGoingOn: true })
            clip = "";
        else
            Move(velocity.Length(), at.Y > floor + Off);
    }

    /// <summary>From now on one sees him from ahead.</summary>
    void Land()
    {
        hasLanded = comesDown = true;
        flies = Rota.Next(hops, static hop => hop) ?? flies;
        CameraController.Instance.OrNull()?.ShowFace();
    }

    void Turn(Quaternion goal)
    {
        bool atOnce = hasLanded && MathF.Abs(Quaternion.Dot(Transform.Rotation, goal)) < Round;
        Transform.Rotation = atOnce ? goal : Ease.Mix(Transform.Rotation, goal, Turns * Clock.Delta);
    }

    /// <summary>Where he goes, but for so much that one sees his face: the slower, the more of it.</summary>
    Quaternion TowardsUs()
    {
        if (Camera.Shown?.Transform is not { } eye)
            return Angles.Look(velocity);
        var toEye = eye.Position - at;
        float towards = MathF.Atan2(toEye.X, toEye.Z), most = Sideways * MathF.Min(velocity.Length() / Pace, 1);
        float off = MathF.IEEERemainder(MathF.Atan2(velocity.X, velocity.Z) - towards, MathF.Tau);
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, towards + Math.Clamp(off, -most, most));
    }

    /// <summary>Where he wants to be.</summary>
    Vector3 Place(BallController ball)
    {
        near = Ease.Towards(near, comesDown ? 1 : 0, Clock.Delta / GetsBeside);
        return ball.Transform.Position + Ease.Mix(place, beside, near) * new Vector3(side, 1, 1);
    }

    /// <summary>He falls by himself, but is never much lower than the ball.</summary>
    float Height(float now, float floor, BallController ball)
    {
        float least = ball.Transform.Position.Y + place.Y;
        if (now <= floor && least <= floor)
        {
            rises = 0;
            return Ease.Towards(now, floor, Climbs * Clock.Delta);
        }
        rises -= Falls * Clock.Delta;
        float next = now + rises * Clock.Delta;
        if (next < least)
            (next, rises) = (least, ball.Rigid.Velocity.Y);
        return MathF.Max(next, floor);
    }

    void Move(float speed, bool isOff)
    {
        if (!isOff && !missed && speed < Tries)
        {
            missed = true;
            mishaps.OrNull()?.Miss();
            return;
        }
        string next = isOff ? flies : speed < (clip == "Hopes" ? Rolls : Crawls) ? "Hopes" : "Running";
        if (next != clip)
            clips.CrossFade(clip = next, 0.2f);
        if (next != "Running")
            return;
        running.Speed = Math.Clamp(speed / Pace, Slowest, Fastest);
        untilStep -= running.Speed * Clock.Delta;
        if (untilStep > 0)
            return;
        untilStep = Step;
        steps.OrNull()?.PlayRandom(volume: StepVolume);
    }
}
