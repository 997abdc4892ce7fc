using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Lies on the top of what fills a standing bar.</summary>
public sealed class FillMark : Component
{
    public Bar bar = null!;

    protected override void OnLateFrame()
    {
        var room = bar.Rect.Rect.Grown(-bar.inset);
        Transform.LocalPosition = Transform.LocalPosition with { Y = room.Y + room.Height * Math.Clamp(bar.value, 0, 1) };
    }
}
