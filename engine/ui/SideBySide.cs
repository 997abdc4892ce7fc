using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.UI;

/// <summary>
/// While it is on, a wide window has its screen on the trailing side and the world on the other, so that one sees both. In a narrow one the
/// screen stays before the world.
/// </summary>
public sealed class SideBySide : Component
{
    /// <summary>What goes aside.</summary>
    public RectTransform[] screen = [];

    /// <summary>Canvas units beside the canvas that it takes, and how much of them the screen goes out by.</summary>
    public float room = 300, share = 0.55f;

    /// <summary>How far the world goes in that time: to the leading side in parts of the room, and up in parts of half the picture's height.</summary>
    public float worldAside = 0.45f, worldUp = -0.5f;

    public float seconds = 0.6f;

    float gone;

    bool HasRoom => Canvas.Room >= room;

    protected internal override void OnEnabled() => Move(HasRoom ? share : 0);

    protected internal override void OnFrame()
    {
        Move(HasRoom ? share : 0);
        gone = Ease.Towards(gone, HasRoom ? 1 : 0, Clock.UnscaledDelta / seconds);
        float aside = worldAside * Canvas.Room / (Canvas.Height / 2);
        bool isTurned = screen.Length > 0 && screen[0].IsMirrored;
        Camera.Shift = new Vector2(isTurned ? aside : -aside, worldUp) * Ease.Smooth(0, 1, gone);
    }

    protected internal override void OnDisabled()
    {
        Move(0);
        gone = 0;
        Camera.Shift = default;
    }

    void Move(float aside)
    {
        foreach (var rect in screen)
            if (Alive(rect))
                rect.Aside = aside;
    }
}
