using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Beside a <see cref="KinematicRigid"/>: gives it a random kick as it goes off, or sets it off by an event.</summary>
public sealed class RigidbodyHelper : Component
{
    public bool addForceOnKinematicRigidRelease;

    /// <summary>The kick in m/s, and the spin in radians a second.</summary>
    public Vector3 minRandForce, maxRandForce, minAngularVelocity, maxAngularVelocity;

    protected override void OnCreated()
    {
        if (addForceOnKinematicRigidRelease)
            Get<KinematicRigid>()?.OnTriggerEnterEvent.Add(AddForce);
    }

    public void AddForce()
    {
        if (Get<Body>() is not { } body)
            return;
        body.AddForce(Dice.Real(minRandForce, maxRandForce), ForceMode.VelocityChange);
        body.AddTorque(Dice.Real(minAngularVelocity, maxAngularVelocity), ForceMode.VelocityChange);
    }

    public void ReleaseKinematicRigid() => Get<KinematicRigid>()?.EnableRigid();
}
