using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Modes.Ball;

/// <summary>The camera that goes with the ball, and looks at it: close in flight, further away the longer it rolls.</summary>
public sealed class CameraController : Component, IEventCamera
{
    /// <summary>Where it is from the ball, if the ball doesn't say.</summary>
    static readonly Vector3 usual = new(0, 4, -4);

    /// <summary>After the landing it comes this near, slowly; and after so many seconds it leaves again.</summary>
    const float Landed = 0.45f, Nearest = 0.3f, NearRate = 0.15f, LeavesAfter = 2.5f;

    /// <summary>Seconds that it is behind, at full speed; and how fast it turns.</summary>
    const float Behind = 0.02f, TurnRate = 10;

    /// <summary>The share of the way to him by which it then looks beside the ball.</summary>
    const float Half = 0.5f;

    /// <summary>Seconds in which it makes room for two, and m/s at which it goes over a car.</summary>
    const float GetsBehindBoth = 0.3f, Lifts = 8;

    /// <summary>The shares of the way to him by which it comes before what hides him, and goes back, in a second; and that which it always keeps.</summary>
    const float Comes = 5, Leaves = 0.5f, Closest = 0.45f;

    /// <summary>Metres over his soles.</summary>
    const float Chest = 0.8f;

    static readonly PerRun<CameraController?> instance = new(null);

    /// <summary>1 is its usual speed, to which it returns by itself.</summary>
    public static float cameraFollowSpeed { get; set; } = 1;

    /// <summary>Factors on the distance: the ball's, and that of a place in the level.</summary>
    public static float landingDistanceCameraFactor { get; set; } = 1;
    public static float cameraTriggerDistanceCameraFactor { get; set; } = 1;

    public static CameraController? Instance => instance.OrFound();

    /// <summary>How it shows a goal that was scored.</summary>
    internal GoalView Goal { get; } = new();

    /// <summary>And one that was missed.</summary>
    internal RestView Rest { get; } = new();

    /// <summary>And what happens to him on the way.</summary>
    internal CloseUp Near { get; } = new();

    /// <summary>The camera that is switched off while this one is on.</summary>
    public SceneObject? oldCamera;

    public bool usePos = true, useRot = true;

    /// <summary>Degrees by which it looks over what it follows in a run, towards what lies ahead.</summary>
    public float looksOver;

    [NotStored] public Transform? target;

    /// <summary>Where it is from the ball while somebody goes after that: he is near, and both are in the picture.</summary>
    public Vector3 behindBoth = new(0, 1.8f, -6.6f);

    /// <summary>Degrees by which it then looks over the ball.</summary>
    public float looksOverBoth = 3;

    /// <summary>Who that is.</summary>
    [NotStored] public Transform? companion;

    /// <summary>The ball whose kick it shows.</summary>
    internal BallController? chosen;

    [NotStored] public bool setDefaultOffsetTargetOnJump = true, followTargetPos = true;
    public Vector3 positionOffset = usual, positionOffsetTarget = usual;

    readonly KickView kick = new();
    readonly AheadView ahead = new();
    readonly GoalAhead goalAhead = new();
    bool showsFace;
    float distanceFactor = 1, distanceCameraFactorTarget = 1, positionOffsetSpeed = 1, distanceFactorSpeed = 1, landingTime, together, lift, freeWay = 1;
    Vector3 currTargetPosition, currentVelocityRef;

    protected override void OnCreated() => instance.Value = this;

    protected override void OnFirstFrame()
    {
        oldCamera.OrNull()?.SetActive(false);
        cameraTriggerDistanceCameraFactor = landingDistanceCameraFactor = cameraFollowSpeed = 1;
    }

    /// <summary>It stays behind the ball, as that is about to get to a goal.</summary>
    internal bool WatchesGoal => goalAhead.IsOn;

    /// <summary>From now on it is before who goes after the ball.</summary>
    internal void ShowFace() => showsFace = true;

    public void ChangePositionTargetOffset(Vector3 offset, bool instant)
    {
        positionOffsetTarget = offset;
        if (!instant)
            return;
        positionOffset = offset;
        Turn();
    }

    /// <summary>Stays behind for so many seconds, and shows the ball going on.</summary>
    public void ShowEventMode(float duration, float newCameraFactor)
    {
        (cameraTriggerDistanceCameraFactor, followTargetPos) = (newCameraFactor, false);
        Later(EndEventMode, duration);
    }

    void EndEventMode()
    {
        (cameraFollowSpeed, cameraTriggerDistanceCameraFactor, followTargetPos) = (0.1f, 1, true);
    }

    protected override void OnLateFrame()
    {
        if (!Alive(target))
            return;
        Near.Before(Transform);
        if ((GameManager.win || GameRun.Now.IsOver) && target.Object.Get<Body>() is { } ball)
        {
            if (GameManager.win)
                Goal.Show(Transform, ball, CameraMove.Instance?.WonGoal ?? target.Position);
            else
                Rest.Show(Transform, ball);
            return;
        }
        bool sawFace = ahead.Before(Transform) || Near.IsOn;
        goalAhead.Before(Transform);
        kick.Before(Transform);
        Follow(target, Clock.Delta);
        if (GameManager.inGameplay && chosen.OrNull() is { } kicked)
        {
            kick.Show(Transform, kicked);
            goalAhead.Show(Transform, kicked, hasLanded: showsFace || kicked.HasLanded, cuts: sawFace);   // else one would see his face for three pictures, and then the goal
            if (showsFace && !WatchesGoal && !Near.IsOn && companion.OrNull() is { } hero)
                ahead.Show(Transform, hero, kicked);
        }
        Near.Show(Transform);
    }

    void Follow(Transform target, float delta)
    {
        var state = CameraMove.Instance?.cameraState;
        if (state == CameraMove.State.landing)
            Land(delta);
        else if (state == CameraMove.State.jump && setDefaultOffsetTargetOnJump)
            positionOffsetTarget = usual;
        if (followTargetPos)
            currTargetPosition = target.Position + Aside(target);
        positionOffset = Vectors.Towards(positionOffset, positionOffsetTarget, 10 * positionOffsetSpeed * delta);
        distanceFactor = Ease.Towards(distanceFactor, distanceCameraFactorTarget * landingDistanceCameraFactor * cameraTriggerDistanceCameraFactor, distanceFactorSpeed * delta / 3);
        cameraFollowSpeed = Ease.Towards(cameraFollowSpeed, 1, delta / 3);
        if (usePos && !GameManager.triggerResetInvoked && !GameManager.skipWasUsed)
        {
            together = Ease.Towards(together, Alive(companion) ? 1 : 0, delta / GetsBehindBoth);
            var goal = currTargetPosition + Ease.Mix(positionOffset * distanceFactor, behindBoth, together);
            lift = Ease.Towards(lift, together * Elbows.Over(goal), Lifts * delta);
            goal.Y += lift;
            if (Alive(companion))
                goal = Before(companion.Position, goal, delta);
            Transform.Position = Spring.Damp(Transform.Position, goal, ref currentVelocityRef, Behind / cameraFollowSpeed, delta);
        }
        if (useRot)
            Turn();
    }

    /// <summary>Nearer to him than a car that would hide him.</summary>
    Vector3 Before(Vector3 him, Vector3 eye, float delta)
    {
        float free = MathF.Max(Elbows.FreeWay(him, eye), Closest);
        freeWay = Ease.Towards(freeWay, free, (free < freeWay ? Comes : Leaves) * delta);
        return Ease.Mix(him.WithY(eye.Y), eye, freeWay);
    }

    /// <summary>Towards who goes after it, where the window is too narrow for both.</summary>
    Vector3 Aside(Transform target) =>
        Alive(companion) && !Tumble.UI.Canvas.HasRoomBeside ? Half * (companion.Position.X - target.Position.X) * Vector3.UnitX : default;

    void Land(float delta)
    {
        if (landingTime == 0)
            distanceCameraFactorTarget = Landed;
        landingTime += delta;
        bool comes = landingTime < LeavesAfter;
        distanceCameraFactorTarget = Ease.Towards(distanceCameraFactorTarget, comes ? Nearest : Landed, NearRate * delta);
        positionOffsetTarget = Vectors.Towards(positionOffsetTarget, positionOffsetTarget.WithX(comes ? 1 : 0), delta);
        positionOffsetSpeed = distanceFactorSpeed = 2;
    }

    void Turn()
    {
        var seen = Alive(companion) ? Ease.Mix(companion.Position + Chest * Vector3.UnitY, currTargetPosition, freeWay) : currTargetPosition;   // from near by he leaves the picture
        var way = seen - Transform.Position;
        if (way.LengthSquared() <= 1e-6f)
            return;
        var goal = Angles.Look(way) * Angles.ToTurn(GameManager.inGameplay ? -Ease.Mix(looksOver, looksOverBoth, together) : 0, 0, 0);
        Transform.Rotation = Ease.Mix(Transform.Rotation, goal, Clock.Delta * TurnRate * cameraFollowSpeed);
    }

    internal static void Reset()
    {
        cameraFollowSpeed = landingDistanceCameraFactor = cameraTriggerDistanceCameraFactor = 1;
    }
}
