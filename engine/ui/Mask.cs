using System.Numerics;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Shows what is below its object only within the object's rectangle, which must stand upright.</summary>
public sealed class Mask : Component
{
    /// <summary>Left, bottom, right and top on the canvas.</summary>
    internal Vector4 Area
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            ((RectTransform)Transform).GetWorldCorners(corners);
            var min = Vector3.Min(corners[0], corners[2]);
            var max = Vector3.Max(corners[0], corners[2]);
            return new Vector4(min.X, min.Y, max.X, max.Y);
        }
    }
}
