using Tumble.Animation;

namespace Hurtle.Ragdolls;

/// <summary>Bones without a body, which limp limbs follow by their own strength. Their clips are ways to do the same thing: each time shows another.</summary>
public abstract class LedLimbs : Component
{
    /// <summary>The bone for each limb of a figure, the pelvis first: by its name, as each model has its limbs in an order of its own. The pelvis' place is how much higher he is than on straight legs.</summary>
    public Transform[] BonesOf(IEnumerable<SceneObject> limbs)
    {
        var all = new List<Transform>();
        RagdollController.CollectChildren(all, Transform);
        return [.. limbs.Select(limb => all.Find(bone => bone.Name == limb.Name)!)];
    }

    /// <summary>Chooses the next way, once a run.</summary>
    public void Begin()
    {
        if (Get<ClipPlayer>() is { IsPlaying: false } ways)
            ways.Play(Rota.Next(ways.Names, static way => way)!);
    }
}
