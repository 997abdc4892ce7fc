using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Makes a key wider while the one beside it isn't there.</summary>
public sealed class WiderAlone : Component
{
    public SceneObject neighbour = null!;

    /// <summary>Canvas units, beside the other and alone.</summary>
    public float beside = 380, alone = 560;

    LayoutElement? element;

    protected override void OnCreated() => element = Get<LayoutElement>();

    protected override void OnLateFrame()
    {
        if (Alive(element))
            element.width = neighbour.ActiveSelf ? beside : alone;
    }
}
