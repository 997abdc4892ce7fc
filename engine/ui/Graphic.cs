using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Something to see in the rectangle of its object. Those of one object lie on each other in their order, its children above them.</summary>
public abstract class Graphic : Component
{
    /// <summary>Tints all of it; its opacity fades it.</summary>
    public Colour colour = Colour.White;

    /// <summary>Whether a touch ends here; else it goes to what lies behind.</summary>
    public bool catchesPointer = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>How far outside its rectangle a touch still counts, in canvas units.</summary>
    protected internal virtual float PointerMargin => 0;

    /// <summary>Draws it with the object's rectangle as the paper: the pivot is at 0, 0, y up.</summary>
    protected internal abstract void Draw(UiPainter painter);
}
