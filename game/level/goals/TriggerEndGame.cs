using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Ends the run when something of these tags or layers comes in.</summary>
public sealed class TriggerEndGame : Component, ITriggerEntered
{
    public string triggerTag1 = "", triggerTag2 = "";

    /// <summary>The last of the 32 layers never counts.</summary>
    public LayerMask triggerLayerMask;

    public void OnTriggerEntered(Collider other)
    {
        if (HasTag(other, triggerTag1) || HasTag(other, triggerTag2) || other.Object.Layer < 31 && triggerLayerMask.Contains(other.Object.Layer))
            Played.Current?.End(RunEnding.Arrived);
    }

    static bool HasTag(Collider other, string tag) => tag.Length > 0 && other.Object.Tag == tag;
}
