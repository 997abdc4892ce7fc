using System.Numerics;
using Tumble.UI;

namespace Tumble.Content.Reading;

/// <summary>Where a node lies on a canvas. Of <see cref="Box"/>, <see cref="Size"/> and <see cref="Fill"/> the one that was written last counts.</summary>
sealed class RectPlace
{
    /// <summary>Left, top, width and height from the parent's upper left corner, as screens are designed.</summary>
    public Vector4? Box;

    /// <summary>Width and height; the node's place then counts from its anchors, y up.</summary>
    public Vector2? Size;

    /// <summary>Room at the left, top, right and lower side; the rest of the parent is filled.</summary>
    public Vector4? Fill;

    /// <summary>Lower left and upper right anchor, in parts of the parent.</summary>
    public Vector4? Anchors;

    public Vector2? Pivot;
    public bool? Mirrors;

    /// <summary>-1 goes to a wide window's left edge, 1 to its right one.</summary>
    public float Aside;

    public void Set(string key, Written value, PlainValues plain)
    {
        switch (key)
        {
            case "box":
                (Box, Size, Fill) = (plain.Read(value, Vector4.Zero), null, null);
                break;
            case "size":
                (Box, Size, Fill) = (null, plain.Read(value, Vector2.Zero), null);
                break;
            case "fill":
                (Box, Size, Fill) = (null, null, plain.Read(value, Vector4.Zero));
                break;
            case "anchors":
                Anchors = plain.Read(value, Vector4.Zero);
                break;
            case "pivot":
                Pivot = plain.Read(value, Vector2.Zero);
                break;
            case "mirrors":
                Mirrors = plain.Read(value, false);
                break;
            case "aside":
                Aside = plain.Read(value, 0f);
                break;
        }
    }

    public void Apply(RectTransform rect, Vector3 at)
    {
        if (Pivot is { } pivot)
            rect.Pivot = pivot;
        if (Anchors is { } anchors)
            (rect.AnchorMin, rect.AnchorMax) = (new(anchors.X, anchors.Y), new(anchors.Z, anchors.W));
        rect.Mirrors = Mirrors;
        rect.Aside = Aside;
        if (Box is { } box)
            rect.SetBox(box.X + at.X, box.Y + at.Y, box.Z, box.W);
        else if (Size is { } size)
            (rect.SizeDelta, rect.AnchoredPosition) = (size, new Vector2(at.X, at.Y));
        else
            rect.Fill(Fill?.X ?? 0, Fill?.Y ?? 0, Fill?.Z ?? 0, Fill?.W ?? 0);
    }
}
