using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>A trailer on a joint. The player's vehicle knocks it off, and its load with it.</summary>
public sealed class TrailerPhysics : Component, IContactEntered
{
    public AuthoredEvent OnTrailerDetached = new();
    public bool detachTrailerOnHit = true;

    /// <summary>The joint that holds the trailer to what pulls it.</summary>
    public Joint? joint;

    /// <summary>What the trailer has loaded.</summary>
    public KinematicRigid[] relatedKinematics = [];

    protected override void OnFirstFrame()
    {
        foreach (var wheel in Object.AllInChildren<WheelCollider>(inactiveToo: true))
            wheel.MotorTorque = -1;
        Later(Roll, 1);
    }

    void Roll()
    {
        if (Get<Body>() is { } body)
            body.IsKinematic = false;
        Object.SetParent(null);
    }

    public void OnContactEntered(Contact contact)
    {
        if (contact.Other.Layer == RearWheelDrive.CarLayerValue)
            DetachTrailer();
    }

    public void DetachTrailer()
    {
        if (!detachTrailerOnHit || !Alive(joint))
            return;
        Destroy(joint);
        joint = null;
        OnTrailerDetached.Invoke();
        foreach (var load in relatedKinematics)
            load.OrNull()?.EnableRigid(load.Transform.Position);
    }
}
