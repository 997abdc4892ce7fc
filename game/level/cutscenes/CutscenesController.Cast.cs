using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Who plays in the scene: a copy of the hero, while he himself is hidden.</summary>
public sealed partial class CutscenesController
{
    /// <summary>Metres over a waving figure at which the camera aims.</summary>
    const float OverFigure = 2;

    /// <summary>A limp hero hangs from this spring; his pelvis is put there.</summary>
    public bool useRagdoll;
    public SpringJoint? springJoint;
    public Transform? startRagdollPosition;

    /// <summary>The camera looks at the hero as he lies.</summary>
    public bool lookAtCamera;

    /// <summary>The hero's happy figure waves in this scene.</summary>
    public bool wavingAnimation;
    public Transform? anchor;

    public void Initialize()
    {
        if (useRagdoll && CutscenesTarget.Ins?.ragdoll.OrNull() is { } template)
            HangUp(template.Clone());
        if (lookAtCamera && Alive(lookAt))
            lookAt.customTarget = RagdollController.Ins?.ragdollMainRigid.OrNull()?.Transform;
        if (wavingAnimation && Player.Vehicle?.EndScene is { } figure)
            LetWave(figure);
    }

    void HangUp(SceneObject copy)
    {
        copy.SetActive(true);
        // Without a pelvis and an anchor body the copy can't be hung; leaving here keeps the hero
        // visible.
        if (copy.AllInChildren<CutscenesTarget>(inactiveToo: true) is not [var cast, ..] || !Alive(cast.pelvis) || !Alive(cast.rigidAnchor))
            return;
        var limbs = copy.AllInChildren<Body>(inactiveToo: true);
        if (Alive(startRagdollPosition))
        {
            // Undoes the pelvis's present rotation and applies the wanted one, so the pelvis, not
            // the root, ends up turned like the start place. This comes before the shift below,
            // since turning the root moves the pelvis.
            copy.Transform.Rotation = startRagdollPosition.Rotation * Quaternion.Inverse(cast.pelvis.Transform.Rotation) * copy.Transform.Rotation;
            copy.Transform.Position += startRagdollPosition.Position - cast.pelvis.Transform.Position;
        }
        foreach (var limb in limbs)
        {
            limb.IsKinematic = false;
            (limb.Velocity, limb.AngularVelocity) = (default, default);
            limb.AddForce(Vector3.UnitY);
        }
        cast.pelvis.Get<Triumph>()?.Hang();
        if (Alive(springJoint))
        {
            springJoint.ConnectedBody = cast.rigidAnchor;
            springJoint.Anchor = default;
        }
        HideHero();
        // The scene's line now ends at the copy's anchor body, the same one the spring holds.
        endLine = cast.rigidAnchor.Transform;
        Player.Vehicle?.EndScene?.SetActive(false);
    }

    void LetWave(SceneObject figure)
    {
        var copy = figure.Clone(anchor.OrNull()?.Object);
        copy.SetActive(true);
        copy.Transform.LocalPosition = default;
        copy.Transform.Rotation = Angles.Look(-Vector3.UnitZ, Vector3.UnitY);
        copy.Get<ClipPlayer>()?.Queue("Anim");
        var aim = new SceneObject("camera anchor");
        aim.SetParent(copy);
        // Set in world space after parenting, so it starts 2 metres above the figure and then
        // moves with it.
        aim.Transform.Position = copy.Transform.Position + new Vector3(0, OverFigure, 0);
        if (CameraMove.Instance is { } rig)
            rig.target = aim.Transform;
        // A living target, such as the hero's main body set by Initialize, is kept.
        if (Alive(lookAt) && !Alive(lookAt.customTarget))
            lookAt.customTarget = copy.Transform;
        // Hidden only after cloning, so that the copy alone is seen.
        figure.SetActive(false);
        HideHero();
    }

    static void HideHero()
    {
        if (RagdollController.Ins is not { } hero)
            return;
        hero.ragdollObject.OrNull()?.SetActive(false);
        hero.Object.SetActive(false);
    }
}
