using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A loose part of a wagon: drops off when something solid touches it during the run.</summary>
public sealed class WagonPart : Component, ITriggerEntered
{
    /// <summary>What touches it before the run passes through it for good. Else that makes it drop too.</summary>
    public bool firstTriggerEnter = true;

    Collider? coll;
    Body? rigid;

    protected override void OnFirstFrame()
    {
        (coll, rigid) = (Get<Collider>(), Get<Body>());
        if (coll is not null)
            coll.IsTrigger = true;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (other.IsTrigger || !Alive(coll) || !coll.IsTrigger)
            return;
        if (firstTriggerEnter && !GameManager.inGameplay)
        {
            PhysicsWorld.IgnoreCollision(coll, other);
            return;
        }
        coll.IsTrigger = false;
        if (Alive(rigid))
            rigid.IsKinematic = false;
        Object.SetParent(null);
    }
}
