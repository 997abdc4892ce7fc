using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Lets what comes here meet another collider again that it was told to pass through.</summary>
public sealed class FinishTargetDeignore : Component, ITriggerEntered
{
    /// <summary>The collider that is solid again for what comes here.</summary>
    public Collider? enableCollisionCollider;

    public void OnTriggerEntered(Collider other)
    {
        if (Alive(enableCollisionCollider) && PhysicsWorld.IgnoresCollision(enableCollisionCollider, other))
            PhysicsWorld.IgnoreCollision(enableCollisionCollider, other, false);
    }
}
