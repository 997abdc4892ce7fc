using Tumble.Maths;
using Tumble.Time;

namespace Tumble.UI;

/// <summary>A key of moulded plastic. It sinks while it is pressed, and all that lies on it with it; on a grey one pictures are grey too.</summary>
public sealed class KeyFace : Graphic
{
    const float DownSeconds = 0.06f, UpSeconds = 0.12f;

    public KeyRole role = KeyRole.White;

    /// <summary>Thinner, and without a shadow: for bars and cards.</summary>
    public bool isSmall;

    /// <summary>Radius of the corners. Much makes round ends.</summary>
    public float corner = 36;

    float depth;   // 0 at rest, 1 down
    bool isSinking;

    /// <summary>Whether a finger holds it down. However short the tap, it sinks all the way before it comes up.</summary>
    public bool IsPressed
    {
        get;
        set
        {
            field = value;
            isSinking |= value;
        }
    }

    protected internal override float PointerMargin => isSmall ? Theme.SmallLip : Theme.Lip;

    protected internal override void OnDisabled()
    {
        IsPressed = isSinking = false;
        depth = 0;
    }

    protected internal override void OnFrame()
    {
        bool isDown = IsPressed || isSinking;
        depth = Ease.Towards(depth, isDown ? 1 : 0, Clock.UnscaledDelta / (isDown ? DownSeconds : UpSeconds));
        isSinking &= depth < 1;
    }

    protected internal override void Draw(UiPainter painter)
    {
        var slab = Theme.Key(role, isSmall);
        slab.Corner = corner;
        if (depth > 0)
        {
            float sunk = (slab.Lip - Theme.PressedLip) * depth;
            slab.Lip -= sunk;
            slab.ShadowDrop = Ease.Mix(slab.ShadowDrop, 8, depth);
            slab.ShadowBlur = Ease.Mix(slab.ShadowBlur, 12, depth);
            painter.Sink(sunk, 1 - 0.06f * depth);
        }
        painter.Lettering = Theme.On(role);
        if (role == KeyRole.Grey)
            painter.Fade();
        painter.Draw(Rect.Rect, slab, colour);
    }
}
