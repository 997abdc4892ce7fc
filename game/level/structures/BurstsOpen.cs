using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// A wall that holds, but bursts open where the driver first breaks a bone on it: what was in it flies out round him. It is only to be seen,
/// and touches nobody.
/// </summary>
public sealed class BurstsOpen : Component
{
    /// <summary>What shows there from then on, its z out of the wall, with the bodies that fly below it.</summary>
    public SceneObject burst = null!;

    /// <summary>Metres from the middle of the wall's face within which he has hit it: to the sides, up and down, before and behind it.</summary>
    public Vector3 reach = new(10, 10, 3);

    /// <summary>m/s with which they fly: away from him, up, and out of the wall; and by how much each differs, also in radians a second.</summary>
    public Vector3 speed = new(5, 3, 3);
    public float scatter = 2, spin = 5;

    protected override void OnCreated() => RagdollSkeleton.BoneInjuredEvent += Open;
    protected override void OnDestroyed() => RagdollSkeleton.BoneInjuredEvent -= Open;

    void Open(BoneTypes bone)
    {
        if (burst.ActiveSelf || RagdollController.Ins is not { } driver || Vector3.Abs(driver.position - Transform.Position) is var away && (away.X > reach.X || away.Y > reach.Y || away.Z > reach.Z))
            return;
        burst.Transform.Position = driver.position with { Z = Transform.Position.Z };
        burst.SetActive(true);
        foreach (var body in burst.AllInChildren<Body>())
            Throw(body, driver.position);
    }

    void Throw(Body body, Vector3 from)
    {
        var aside = Vectors.Unit((body.Transform.Position - from) with { Z = 0 });
        body.Velocity = speed.X * aside + speed.Y * Vector3.UnitY + speed.Z * burst.Transform.Forward + Dice.Real(new Vector3(-scatter), new Vector3(scatter));
        body.AngularVelocity = Dice.Real(new Vector3(-spin), new Vector3(spin));
    }
}
