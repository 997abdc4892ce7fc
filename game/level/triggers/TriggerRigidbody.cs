using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>As the vehicle comes, once: lets things fall, shows and hides others, and changes how the vehicle itself moves.</summary>
public sealed class TriggerRigidbody : Component, ITriggerEntered
{
    /// <summary>Things that begin to move by themselves.</summary>
    public List<Body> enableRigidbodies = [];

    /// <summary>Things that get a body of 1 kg, and fall.</summary>
    public List<SceneObject> addRigidbodies = [];

    public List<SceneObject> enableObjects = [], disableObjects = [];

    /// <summary>What changes on the body that came: its mass, speed, drag and drag of turning.</summary>
    public bool changeMass, changeVelocity, changeDrag, changeAngularDrag;
    public float newMass = 1, newDrag, newAngularDrag = 0.05f;
    public Vector3 newVelocity = Vector3.UnitY;

    bool wasTriggered;

    public void OnTriggerEntered(Collider other)
    {
        if (wasTriggered || !Player.IsBumper(other))
            return;
        wasTriggered = true;
        foreach (var body in enableRigidbodies)
            if (Alive(body))
                body.IsKinematic = false;
        foreach (var o in addRigidbodies)
            if (Alive(o))
                o.Add<Body>().Mass = 1;
        enableObjects.SetActive(true);
        disableObjects.SetActive(false);
        if (other.Body is not { } comer)
            return;
        if (changeMass)
            comer.Mass = newMass;
        if (changeVelocity)
            comer.Velocity = newVelocity;
        if (changeDrag)
            comer.Drag = newDrag;
        if (changeAngularDrag)
            comer.AngularDrag = newAngularDrag;
    }
}
