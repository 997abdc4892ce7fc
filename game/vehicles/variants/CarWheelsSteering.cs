using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>After the jump the vehicle steers by itself: to the target when that is near, along the route where there is one, else straight on.</summary>
public sealed class CarWheelsSteering : Component
{
    /// <summary>Metres from which it aims at the target, and that it looks ahead.</summary>
    const float Near = 50;

    /// <summary>Metres of the route that it looks ahead.</summary>
    const float RouteAhead = 30;

    /// <summary>The vehicle steers by itself. Off at first: the jump switches it on.</summary>
    public bool EnableSteering;

    public float maxAngle = 40;

    /// <summary>The steered wheels; all wheels, of which the first three say how far apart they stand; and further steered ones, left and right in turn.</summary>
    public WheelBase[] steerWheels = [], wheels = [], additionalSteerWheels = [];

    public bool towardFinishTarget = true;

    SceneTarget? finishTarget;
    RearWheelDrive? rear;
    Body? rigid;
    bool wasJump;
    float splineProgress;

    protected override void OnCreated() => JumpTrigger.OnJumpEvent += JumpTrigger_OnJumpEvent;
    protected override void OnDestroyed() => JumpTrigger.OnJumpEvent -= JumpTrigger_OnJumpEvent;

    public void JumpTrigger_OnJumpEvent() => wasJump = true;

    protected override void OnFirstFrame()
    {
        finishTarget = Find.First<SceneTarget>();
        (rear, rigid) = (Get<RearWheelDrive>(), Get<Body>());
    }

    /// <summary>Late: in the frame itself the vehicle puts its wheels straight.</summary>
    protected override void OnLateFrame()
    {
        EnableSteering |= rear.OrNull() is { afterJump: true };
        if (!wasJump || !EnableSteering)
            return;
        var place = Transform.Position;
        var ahead = new Vector3(0, place.Y, place.Z + Near);
        if (towardFinishTarget && Alive(finishTarget))
        {
            var target = finishTarget.Transform.Position;
            ApplySteer(SteerAngle(Vector3.Distance(place, target) < Near ? target : ahead));
        }
        else if (GameRules.Now.OffRoad && RacePath.Ins?.spline is { } spline)
            FollowRoute(spline, place);
        else
            ApplySteer(SteerAngle(ahead));
    }

    void FollowRoute(HermitSpline spline, Vector3 place)
    {
        splineProgress = spline.FindProgress(place, splineProgress, RouteAhead, eachDimension: false, precision: 0.2f, forward: true);
        ApplySteer(SteerAngle(spline.GetPoint(spline.FollowDistance(splineProgress, RouteAhead))));
        if (rear.OrNull()?.IsGrounded() == true && Alive(rigid))
            rigid.AddForce(PhysicsWorld.Gravity, ForceMode.Acceleration);
    }

    /// <summary>Degrees towards a place in the world: all that the wheels can if it faces backwards.</summary>
    public float SteerAngle(Vector3 pos)
    {
        float aside = Vectors.Unit(Transform.ToLocal(pos)).X;
        bool isTurnedRound = Transform.Up.Y > 0.3f && Transform.Forward.Z < -0.3f;
        return maxAngle * (isTurnedRound ? (aside < 0 ? -1 : 1) : aside);
    }

    /// <summary>The inner wheel turns more: it runs on the smaller circle.</summary>
    public void ApplySteer(float steerAngle)
    {
        float left = steerAngle, right = steerAngle;
        if (wheels.Length >= 4 && steerAngle != 0)
        {
            float track = MathF.Abs(Place(wheels[0]).X - Place(wheels[1]).X), length = MathF.Abs(Place(wheels[0]).Z - Place(wheels[2]).Z);
            float radius = MathF.Abs(length / MathF.Tan(steerAngle * (MathF.PI / 180)));
            left = MathF.CopySign(MathF.Atan(length / (radius - track / 2)) * (180 / MathF.PI), steerAngle);
            right = MathF.CopySign(MathF.Atan(length / (radius + track / 2)) * (180 / MathF.PI), steerAngle);
        }
        foreach (var wheel in steerWheels)
            if (Place(wheel).X != 0)
                wheel.SteerAngle = Place(wheel).X < 0 ? left : right;
        for (int i = 0; i < additionalSteerWheels.Length; i++)
            additionalSteerWheels[i].SteerAngle = i % 2 == 0 ? left : right;
    }

    static Vector3 Place(WheelBase wheel) => wheel.Transform.LocalPosition;
}
