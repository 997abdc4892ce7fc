using System.Numerics;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Shows one of two forms of something, or another size: for a window with room beside the canvas, or for one without.</summary>
public sealed class ByRoom : Component
{
    /// <summary>Canvas units on either side from which on there is room.</summary>
    public float room = Canvas.RoomBeside;

    /// <summary>What is there with room, and what without.</summary>
    public SceneObject[] wide = [], narrow = [];

    /// <summary>How many times as large its own object is with room, about its pivot.</summary>
    public float larger = 1;

    protected internal override void OnEnabled() => Choose();
    protected internal override void OnFrame() => Choose();

    void Choose()
    {
        bool isWide = Canvas.Room >= room;
        Show(wide, isWide);
        Show(narrow, !isWide);
        if (larger != 1)
            Transform.LocalScale = new Vector3(isWide ? larger : 1);
    }

    static void Show(SceneObject[] what, bool isShown)
    {
        foreach (var o in what)
            if (Alive(o) && o.ActiveSelf != isShown)
                o.SetActive(isShown);
    }
}
