using Hurtle.Ragdolls;
using Tumble.Animation;

namespace Hurtle.Levels;

/// <summary>On a target: shows how the villain there is hit when a hero wins at it.</summary>
public sealed class VillainTrigger : Component
{
    const float EffectScale = 1.3f;

    public Transform? hitTarget;
    public List<SceneObject> hitParticles = [];
    public ClipPlayer? targetAnim;

    protected override void OnFirstFrame() => Get<SceneTarget>()?.sceneWinEvent.Add(ShowHit);

    void ShowHit(SceneObject by)
    {
        if (by.InParents<RagdollController>() is not null || RagdollController.Ins?.Owns(by) == true)
            HitShow.Play(hitParticles, hitTarget, EffectScale, targetAnim);
    }
}
