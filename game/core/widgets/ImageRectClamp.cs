/*
 * Limits the rectangle's size a single time, from the first frame on; later changes of size are
 * left alone.
 */
using Tumble.UI;

namespace Hurtle;

/// <summary>Holds its rectangle, once it has a size, between two others.</summary>
public sealed class ImageRectClamp : Component
{
    public Vector2 minSize, maxSize = new(9999);

    bool hadFirstFrame, clamped;

    protected override void OnFirstFrame()
    {
        hadFirstFrame = true;
        Clamp();
    }

    protected override void OnEnabled()
    {
        if (hadFirstFrame)
            Clamp();
    }

    void Clamp()
    {
        if (clamped || Transform is not RectTransform rect)
            return;
        clamped = true;
        // The maximum is applied last, so it wins over a larger minimum.
        var size = Vector2.Min(Vector2.Max(rect.Size, minSize), maxSize);
        if (size == rect.Size)
            return;
        // With both anchors at one point, SizeDelta is the size itself.
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f);
        rect.SizeDelta = size;
    }
}
