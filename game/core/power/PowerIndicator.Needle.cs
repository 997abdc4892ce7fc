using Tumble.UI;

namespace Hurtle;

/// <summary>How the needle shows the swing: it turns, or it slides from one place to another.</summary>
public sealed partial class PowerIndicator
{
    /// <summary>The needle slides along a curve in place of turning. Its places are relative to its parent.</summary>
    public bool changePosition;
    public Curve positionNormalizeCurve = new();
    public Vector3 minPos, maxPos;

    /// <summary>A second movement on top of the first, such as the height of a bow.</summary>
    public bool addChangePosition2;
    public Curve positionNormalizeCurve2 = new();
    public Vector3 minPos2, maxPos2;

    /// <summary>What follows the first movement alone.</summary>
    public Transform? indicatorXOnly;

    public bool changeImageColor;
    public Graphic? imageToColorChange;
    public Gradient colorCurve = new();

    void MoveNeedle()
    {
        if (changePosition)
            Slide();
        else if (Alive(indicator))
            indicator.Euler = new Vector3(0, 0, currentAngle);
        if (changeImageColor && Alive(imageToColorChange))
            imageToColorChange.colour = colorCurve.At(t % 1);
    }

    void Slide()
    {
        var place = Ease.Mix(minPos, maxPos, positionNormalizeCurve.At(t));
        if (Alive(indicatorXOnly))
            indicatorXOnly.LocalPosition = place;
        if (addChangePosition2)
            place += Ease.Mix(minPos2, maxPos2, positionNormalizeCurve2.At(t));
        if (Alive(indicator))
            indicator.LocalPosition = place;
    }
}
