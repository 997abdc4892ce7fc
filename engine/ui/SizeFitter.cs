using System.Numerics;

namespace Tumble.UI;

/// <summary>Makes its rectangle as large as what is in it: a text, or the items of a layout group.</summary>
public sealed class SizeFitter : LayoutPart
{
    public bool fitsWidth = true, fitsHeight = true;

    /// <summary>The object gets no larger than this, in canvas units: then texts in it give way.</summary>
    public Vector2 most = new(float.PositiveInfinity);

    internal bool Fits(int axis) => axis == 0 ? fitsWidth : fitsHeight;
}
