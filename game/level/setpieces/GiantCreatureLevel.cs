using Hurtle.Cameras;
using Hurtle.Ragdolls;

namespace Hurtle.Levels;

/// <summary>A level that begins with a giant: the camera shows him until he strikes, and follows the hero from then on.</summary>
public sealed class GiantCreatureLevel : Component
{
    /// <summary>The giant, and what of him is shown.</summary>
    public SceneObject? creature, cameraTarget;

    bool animationEnded;

    protected override void OnFirstFrame()
    {
        AnimationBeginningGame.OnAnimationStarting += FollowHero;
        AnimationBeginningGame.OnAnimationEnded += StraightenEnding;
        Show(creature.OrNull()?.Transform);
    }

    protected override void OnDestroyed()
    {
        AnimationBeginningGame.OnAnimationStarting -= FollowHero;
        AnimationBeginningGame.OnAnimationEnded -= StraightenEnding;
    }

    protected override void OnFrame()
    {
        if (!animationEnded)
            Show(cameraTarget.OrNull()?.Transform);
    }

    void FollowHero()
    {
        animationEnded = true;
        Show(RagdollController.Ins?.ragdollMainRigid.OrNull()?.Transform);
    }

    static void StraightenEnding()
    {
        if (Player.Vehicle?.EndScene is { } ending)
            ending.Transform.Rotation = Quaternion.Identity;
    }

    static void Show(Transform? target)
    {
        if (target is not null && CameraMove.Instance is { } rig)
            rig.target = target;
    }
}
