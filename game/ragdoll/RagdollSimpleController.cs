using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>A lighter rider: his limbs ride along, and fall free at their first touch after the jump.</summary>
public sealed class RagdollSimpleController : Component
{
    /// <summary>The vehicle's body, whose speed he takes along.</summary>
    public Body? myVehicleRigid;

    /// <summary>The body of his pelvis.</summary>
    public Body? mainRigid;

    /// <summary>The camera follows him, his fall comes in slow motion, and he counts at the goal.</summary>
    public bool canTriggerWin;

    /// <summary>What the camera shows in his place.</summary>
    public Transform? shown;

    /// <summary>The part of the speed that a hit takes from the vehicle which he keeps, and the m/s at which he flies up, however fast that falls: with 0 he goes on as it does.</summary>
    public float speedKeptAtHit, ejectionSpeed;

    List<Body> rigids = [];
    List<Collider> colls = [];
    RearWheelDrive? rearWheelDrive;

    Vector3 speedBefore;

    /// <summary>He has fallen free.</summary>
    public bool physicEnabled { get; private set; }

    protected override void OnCreated()
    {
        rearWheelDrive = Object.InParents<RearWheelDrive>();
        if (Alive(mainRigid) && mainRigid.Get<AffectOnKinematicRigids>() is null)
            mainRigid.Object.Add<AffectOnKinematicRigids>();
        rigids = Object.AllInChildren<Body>();
        colls = Object.AllInChildren<Collider>();
        foreach (var coll in colls)
            (coll.Get<TriggerListener>() ?? coll.Object.Add<TriggerListener>()).OnEnterHandle = HandleTriggerEnter;
        SetRigidbodyPhysic(false);
    }

    protected override void OnStep()
    {
        if (!physicEnabled && Alive(myVehicleRigid))
            speedBefore = myVehicleRigid.Velocity;
    }

    /// <summary>Lets him fall free, or ride along.</summary>
    public void SetRigidbodyPhysic(bool enable)
    {
        physicEnabled = enable;
        PhysicsWorld.LayersCollide(Object.Layer, Layers.Named("Car"), enable);
        foreach (var coll in colls)
            coll.IsTrigger = !enable;
        foreach (var body in rigids)
            body.IsKinematic = !enable;
        if (!enable)
            return;
        if (Alive(myVehicleRigid))
            LeaveVehicle(myVehicleRigid);
        if (Alive(mainRigid))
            mainRigid.Interpolation = Interpolation.Interpolate;
        Object.SetParent(null);
    }

    void LeaveVehicle(Body vehicle)
    {
        var speed = SpeedOff(vehicle);
        foreach (var body in rigids)
            (body.Velocity, body.AngularVelocity) = (speed, vehicle.AngularVelocity);
    }

    /// <summary>With which he leaves the vehicle now.</summary>
    internal Vector3 SpeedOff(Body vehicle)
    {
        var speed = Ease.Mix(vehicle.Velocity, speedBefore, speedKeptAtHit);
        return ejectionSpeed > 0 ? speed.WithY(MathF.Max(speed.Y, 0) + ejectionSpeed) : speed;
    }

    /// <summary>One of his limbs touches something solid.</summary>
    public void HandleTriggerEnter()
    {
        if (physicEnabled || rearWheelDrive.OrNull() is { afterJump: false })
            return;
        SetRigidbodyPhysic(true);
        if (!canTriggerWin)
            return;
        RagdollSkeleton.WasSlowMotion = true;
        Run(InjuryShow.SlowMotion(floor: 0.1f, hold: 1));
    }

    /// <summary>The shredder at the goal takes him.</summary>
    public void PrepareForShredd(Vector3 shredderPos, Quaternion shredderRot, bool endGame)
    {
        if (Alive(mainRigid))
            (mainRigid.IsKinematic, mainRigid.UseGravity) = (true, false);
        foreach (var coll in colls)
            if (Alive(coll))
                coll.Enabled = false;
        if (Alive(mainRigid) && rearWheelDrive.OrNull()?.carDamageController.OrNull() is { } damage)
            damage.DetachAllParts(Ease.Mix(mainRigid.Transform.Position, shredderPos, 0.2f));
        Run(FinishTarget.SpitShreds(shredderPos, shredderRot));
        if (endGame)
            rearWheelDrive.OrNull()?.DoEndGame(false);
    }
}
