using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>How a hero slides on after his fall, his face to us: limp he would be a heap, in which one could tell no bone from another.</summary>
public sealed class Slides : LedLimbs
{
    /// <summary>m/s below which he gives up and lies as he falls.</summary>
    public float slowest = 4;

    /// <summary>Metres from his hips to the ground up to which he holds himself: higher up he turns as he was thrown.</summary>
    public float reach = 1.3f;

    Body[] limbs = [];
    Transform[] bones = [];

    protected override void OnStep()
    {
        if (RagdollController.Ins is not { physicRagdollEnabled: true } driver || GameManager.win || !GameManager.inGameplay || driver.velocity.Length() < slowest)
            return;
        if (limbs.Length == 0)
            TakeHold(driver);
        var hips = limbs[0];
        bool slidesOn = PhysicsWorld.Raycast(hips.Transform.Position, -Vector3.UnitY, out _, reach, ~Layers.Mask("Ragdoll0", "Ragdoll1"), triggersToo: false);
        if (slidesOn)
            WavingLimb.Turn(hips, Angles.Look(Vectors.Unit(((Camera.Shown?.Transform.Position ?? default) - hips.Transform.Position).WithY(0))) * bones[0].LocalRotation);
        for (int i = 1; i < limbs.Length; i++)
        {
            WavingLimb.Turn(limbs[i], limbs[i].Object.Parent!.Transform.Rotation * bones[i].LocalRotation);
            if (!slidesOn)
                limbs[i].AngularVelocity += hips.AngularVelocity;
        }
    }

    void TakeHold(RagdollController driver)
    {
        Begin();
        limbs = [.. driver.ragdollObject!.AllInChildren<Body>().Where(static limb => limb.Get<LooksAtUs>() is null)];   // his head turns by itself
        bones = BonesOf(limbs.Select(static limb => limb.Object));
    }
}
