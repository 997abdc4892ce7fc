using Hurtle.Ragdolls;

namespace Hurtle.Vehicles;

/// <summary>
/// On a scene that waits where a run ended: after which runs it fits, if it is one of several <see cref="EndScenes"/>. It is seen from
/// behind, towards its front. Its clip "Start" plays once, then "Anim".
/// </summary>
public sealed class Ending : Component
{
    /// <summary>He broke one of these; empty: whatever broke.</summary>
    public List<BoneTypes> bones = [];

    /// <summary>On one of these levels, such as "levels/harbour"; empty: on all.</summary>
    public List<string> levels = [];

    /// <summary>An event told <see cref="EndScenes.Note"/> so; empty: whatever happened.</summary>
    public string after = "";

    /// <summary>Here lies the vehicle, as it is by then; without it, it stays where it is.</summary>
    public Transform? wreckPlace;

    /// <summary>The vehicle's parts are in the scene already: it is seen no more.</summary>
    public bool showsParts;

    internal bool Fits(List<string> notes) =>
        (after.Length == 0 || notes.Contains(after))
        && (levels.Count == 0 || LevelSelectController.Instance is { } list && levels.Contains(list.CurrentLevelSettings.sceneName))
        && (bones.Count == 0 || Find.All<InjuryScript>().Exists(limb => limb.isBroken && bones.Contains(limb.boneType)));
}
