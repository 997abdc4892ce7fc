using Tumble.UI;

namespace Hurtle;

/// <summary>Makes a key wider while the one beside it isn't there.</summary>
public sealed class WiderAlone : Component
{
    public SceneObject neighbour = null!;

    /// <summary>Canvas units, beside the other and alone.</summary>
    public float beside = 380, alone = 560;

    protected override void OnLateFrame()
    {
        if (Get<LayoutElement>() is { } element)
            element.width = neighbour.ActiveSelf ? beside : alone;
    }
}
