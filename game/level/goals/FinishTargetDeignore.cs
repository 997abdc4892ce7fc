using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Lets what comes here meet another collider again that it was told to pass through.</summary>
public sealed class FinishTargetDeignore : Component, ITriggerEntered
{
    /// <summary>That other one.</summary>
    public Collider? enableCollisionCollider;

    public void OnTriggerEntered(Collider other)
    {
        if (Alive(enableCollisionCollider) && PhysicsWorld.IgnoresCollision(enableCollisionCollider, other))
            PhysicsWorld.IgnoreCollision(enableCollisionCollider, other, false);
    }
}
