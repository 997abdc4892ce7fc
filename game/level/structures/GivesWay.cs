using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// Ground that gives way below a driver who breaks a bone on it: a dent shows, and what flies out of it. It is only to be seen, and touches nobody.
/// </summary>
public sealed class GivesWay : Component
{
    /// <summary>What has to be below him, with nothing on it.</summary>
    public SceneObject ground = null!;

    /// <summary>One shows at each place, in turn; their up is the ground's.</summary>
    public List<SceneObject> dents = [];

    /// <summary>Metres over the ground up to which he has just hit it, from one dent to the next, and by which a dent lies further on than he: one looks down past him from behind.</summary>
    public float reach = 4, apart = 5, ahead = 2.6f;

    /// <summary>m/s with which the bodies in it fly: away from him, and up.</summary>
    public float aside = 3, up = 4;

    int shown;

    protected override void OnCreated() => RagdollSkeleton.BoneInjuredEvent += Dent;
    protected override void OnDestroyed() => RagdollSkeleton.BoneInjuredEvent -= Dent;

    void Dent(BoneTypes bone)
    {
        if (shown == dents.Count || RagdollController.Ins is not { } driver
            || !PhysicsWorld.Raycast(driver.position + ahead * Vector3.UnitZ, -Vector3.UnitY, out var below, reach, ~Layers.Mask("Ragdoll0", "Ragdoll1"), triggersToo: false) || below.Object != ground
            || shown > 0 && Vector3.Distance(dents[shown - 1].Transform.Position, below.Point) < apart)
            return;
        var dent = dents[shown++];
        dent.Transform.Place(below.Point, Angles.Look(Vector3.UnitZ, below.Normal));
        dent.SetActive(true);
        foreach (var body in dent.AllInChildren<Body>())
            body.Velocity = aside * Vectors.Unit((body.Transform.Position - below.Point).WithY(0)) + up * Vector3.UnitY;
    }
}
