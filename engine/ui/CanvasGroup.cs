using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Fades, takes from the player's reach, or lets out of the canvas, its object and all below it.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Opacity, 0 to 1.</summary>
    public float alpha = 1;

    /// <summary>Whether buttons in it can be pressed.</summary>
    public bool isInteractable = true;

    /// <summary>Whether touches end in it; else they go to what lies behind.</summary>
    public bool blocksPointer = true;

    /// <summary>Whether the groups above it don't matter to it.</summary>
    public bool ignoresParents;

    /// <summary>Whether a wide window shows what lies beside the canvas too: for what belongs to things in the world, flies or falls.</summary>
    public bool isOpen;

    /// <summary>Seen and in the player's reach, or neither.</summary>
    public void SetVisible(bool visible) => (alpha, isInteractable, blocksPointer) = (visible ? 1 : 0, visible, visible);

    internal float OpacityIn(float parents) => !Enabled ? parents : ignoresParents ? alpha : alpha * parents;

    /// <summary>Whether all groups from the object upwards let it be pressed.</summary>
    public static bool AllowsPressing(SceneObject o)
    {
        for (SceneObject? at = o; at is not null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { Enabled: true } group)
                continue;
            if (!group.isInteractable)
                return false;
            if (group.ignoresParents)
                return true;
        }
        return true;
    }
}
