using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Animation;

namespace Hurtle.Modes.Doctor;

/// <summary>Shows what the player has chosen before a run: its objects come, what they replace goes, clips play, and the camera makes room.</summary>
public sealed class SelectedToolHandler : Component
{
    public sealed class AnimationUnit
    {
        /// <summary>Seconds from the choice to the clip.</summary>
        public float preDelay;
        public string animName = "";
        public ClipPlayer? animationComponent;
    }

    /// <summary>A step of the camera's zoom for one of the keys.</summary>
    public sealed class LevelToolConfiguration
    {
        public int index;
        public float duration = 1, startZoomOut = 1, endZoomOut = 1;

        /// <summary>The first broken bone isn't shown in slow motion.</summary>
        public bool disableRagdollSkeletonSlowMotion;
    }

    public List<SceneObject> tools0Container = [], tools1Container = [], tools2Container = [];
    public List<SceneObject> objects0Disable = [], objects1Disable = [], objects2Disable = [];
    public List<AnimationUnit> tool0Animations = [], tool1Animations = [], tool2Animations = [];
    public List<LevelToolConfiguration> configs = [];

    protected override void OnCreated()
    {
        tools0Container.SetActive(false);
        tools1Container.SetActive(false);
        tools2Container.SetActive(false);
        PreGameplayBoard.OnButtonDownEvent += Choose;
    }

    protected override void OnDestroyed() => PreGameplayBoard.OnButtonDownEvent -= Choose;

    void Choose(int index)
    {
        var (shown, clips, hidden) = index switch
        {
            0 => (tools0Container, tool0Animations, objects0Disable),
            1 => (tools1Container, tool1Animations, objects1Disable),
            2 => (tools2Container, tool2Animations, objects2Disable),
            _ => ([], [], []),
        };
        shown.SetActive(true);
        foreach (var clip in clips)
            Later(() => clip.animationComponent.OrNull()?.Play(clip.animName), clip.preDelay);
        hidden.SetActive(false);
        if (configs.Count > 0)
            Run(ConfigsCoro(index));
    }

    IEnumerator ConfigsCoro(int index)
    {
        foreach (var step in configs)
        {
            if (step.index != index)
                continue;
            if (step.disableRagdollSkeletonSlowMotion)
                RagdollSkeleton.WasSlowMotion = true;
            CameraMove.ZoomOut = step.startZoomOut;
            yield return Wait.Seconds(step.duration);
            CameraMove.ZoomOut = step.endZoomOut;
        }
    }
}
