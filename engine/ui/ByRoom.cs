using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Shows one of two forms of something: for a window with room beside the canvas, or for one without.</summary>
public sealed class ByRoom : Component
{
    /// <summary>Canvas units on either side from which on there is room.</summary>
    public float room = Canvas.RoomBeside;

    public SceneObject[] wide = [], narrow = [];

    protected internal override void OnEnabled() => Choose();
    protected internal override void OnFrame() => Choose();

    void Choose()
    {
        bool isWide = Canvas.Room >= room;
        Show(wide, isWide);
        Show(narrow, !isWide);
    }

    static void Show(SceneObject[] what, bool isShown)
    {
        foreach (var o in what)
            if (Alive(o) && o.ActiveSelf != isShown)
                o.SetActive(isShown);
    }
}
