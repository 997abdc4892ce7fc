/*
 * Holds a prop's flat body still until a car or car part touches it, then throws it. TakeFlat must
 * run before IsFlat is read, as OnFirstFrame does to set Enabled. OnTriggerEntered leads to
 * EnableRigid2D, which frees the body and passes the hit on to related props.
 */
using Tumble.Physics2D;

namespace Hurtle.Levels;

/// <summary>A barrier, crate or sign in a level that is seen from the side: the car, or a part of it, sets it off.</summary>
public sealed partial class KinematicRigid : ITriggerEntered2D
{
    List<Collider2D> coll2DTab = [];
    Body2D? rigid2D;

    bool IsFlat => Alive(rigid2D) && coll2DTab.Count > 0;

    void TakeFlat()
    {
        rigid2D = Get<Body2D>();
        // Without a body the list stays empty, so IsFlat is false.
        if (!Alive(rigid2D))
            return;
        rigid2D.IsKinematic = true;
        coll2DTab = grabAllColliders ? Object.AllInChildren<Collider2D>() : Get<Collider2D>() is { } own ? [own] : [];
        foreach (var collider in coll2DTab)
            collider.IsTrigger = !dontUseTrigger;
    }

    public void OnTriggerEntered(Collider2D other)
    {
        if (!Enabled)
            return;
        int layer = other.Object.Layer;
        if (layer == Layers.Named("car2D") || layer == Layers.Named("carPart2D"))
            EnableRigid2D(other.Transform.Position);
        else if (ignoreGroundCollisions || layer != Layers.Named("ground2D"))
            foreach (var own in coll2DTab)
                PhysicsWorld2D.IgnoreCollision(own, other);
    }

    /// <param name="position">Where it is hit.</param>
    public void EnableRigid2D(Vector3 position)
    {
        if (!Enabled || !Alive(rigid2D))
            return;
        ComeLoose(position);
        rigid2D.IsKinematic = false;
        foreach (var collider in coll2DTab)
            collider.IsTrigger = false;
        Throw(rigid2D);
        Tell();
        // Tell has cleared Enabled by now, so props that list each other don't call back and forth
        // without end.
        foreach (var other in relatedKinematics)
            other.OrNull()?.EnableRigid2D(position);
        ShowOthers();
    }

    void Throw(Body2D body)
    {
        if (addCarVelocity)
        {
            // With no flat car in play the prop gets no push and its velocity stays as it was.
            if (Played.Current is not IPlayedFlat car)
                return;
            body.Velocity = car.Velocity * Dice.Real(0.5f, 0.75f);
            body.AngularVelocity = car.Body.AngularVelocity * Dice.Real(0.15f, 0.3f);
        }
        else if (addCustomLocalVelocity)
        {
            // Only X and Y count: the default (0, 0, 555) becomes a zero push.
            body.AddForce(Vector3.Transform(customLocalVelocity with { Z = 0 }, Transform.Rotation).Flat() * Dice.Real(0.875f, 1.125f));
            body.AddTorque(Dice.Real(customLocalAngularMinVelocity.X, customLocalAngularMaxVelocity.X));
        }
    }
}
