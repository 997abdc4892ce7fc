using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>A rider who is no more than a part of his vehicle, until its first collision puts a limp one in his place.</summary>
public sealed class RagdollVerySimpleController : Component
{
    /// <summary>What was seen of him until he fell.</summary>
    public SceneObject[] objectsToDisable = [];

    /// <summary>The vehicle's body, whose speed he takes along.</summary>
    public Body? myVehicleRigid;

    /// <summary>The body of his pelvis.</summary>
    public Body? mainRigid;

    /// <summary>Another rider who is thrown off with him, and as far.</summary>
    public RagdollSimpleController? friend;

    List<Body> rigids = [];
    RearWheelDrive? rearWheelDrive;

    protected override void OnCreated()
    {
        RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent += HandleRWDFirstCollision;
        rearWheelDrive = Object.InParents<RearWheelDrive>();
        if (Alive(mainRigid) && mainRigid.Get<AffectOnKinematicRigids>() is null)
            mainRigid.Object.Add<AffectOnKinematicRigids>();
        PhysicsWorld.LayersCollide(Object.Layer, Layers.Named("Car"), false);
        rigids = Object.AllInChildren<Body>();
        Object.SetActive(false);
    }

    protected override void OnDestroyed() => RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent -= HandleRWDFirstCollision;

    public void HandleRWDFirstCollision()
    {
        if (Object.ActiveSelf || rearWheelDrive.OrNull() is { afterJump: false })
            return;
        objectsToDisable.SetActive(false);
        Object.SetActive(true);
        Object.SetParent(null);
        if (Alive(mainRigid))
            mainRigid.Interpolation = Interpolation.Interpolate;
        if (!Alive(myVehicleRigid))
            return;
        var speed = friend.OrNull()?.SpeedOff(myVehicleRigid) ?? myVehicleRigid.Velocity;
        foreach (var body in rigids)
            (body.Velocity, body.AngularVelocity) = (speed, myVehicleRigid.AngularVelocity);
    }
}
