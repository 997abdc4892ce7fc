using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Looks back along the way of a fast body: what it has flown through since the last step stops it after all.</summary>
public sealed class DontGoThroughThings : Component
{
    /// <summary>Tells triggers on the way that they were entered.</summary>
    public bool sendTriggerMessage;

    /// <summary>What can stop it: a bit for each layer.</summary>
    public int layerMask = PhysicsWorld.AllLayers;

    /// <summary>The body of the vehicle that it comes out of: that can't stop it.</summary>
    public Body? passesThrough;

    readonly List<RayHit> hits = [];
    Collider myCollider = null!;
    Ragdoll? figure;
    Vector3 previousPosition;
    float minimumExtent;

    protected override void OnFirstFrame()
    {
        myCollider = Get<Collider>()!;
        figure = Object.InParents<Ragdoll>();
        previousPosition = Transform.Position;
        var half = myCollider.WorldBounds.Size / 2;
        minimumExtent = MathF.Min(half.X, MathF.Min(half.Y, half.Z));
    }

    protected override void OnStep()
    {
        var movement = Transform.Position - previousPosition;
        if (movement.LengthSquared() > minimumExtent * minimumExtent)
            LookBack(movement);
        previousPosition = Transform.Position;
    }

    void LookBack(Vector3 movement)
    {
        hits.Clear();
        PhysicsWorld.RaycastAll(previousPosition, movement, hits, movement.Length(), layerMask);
        foreach (var hit in hits)
        {
            if (hit.Collider == myCollider || IsOwn(hit.Object))
                continue;
            if (!hit.Collider.IsTrigger)
            {
                Transform.Position = hit.Point - Vector3.Normalize(movement) * minimumExtent;
                return;
            }
            if (sendTriggerMessage)
                foreach (var component in hit.Object.Components)
                    (component as ITriggerEntered)?.OnTriggerEntered(myCollider);
        }
    }

    bool IsOwn(SceneObject o) =>
        figure is not null && o.IsBelow(figure.Object) || Alive(passesThrough) && o.IsBelow(passesThrough.Object);
}
