using System.Globalization;
using Tumble.UI;

namespace Utils;

public static class Extensions
{
    /// <summary>A count in few letters: 9,999, 12.35K, 123.5K, 1.23M.</summary>
    public static string KiloFormat(this int n) => n switch
    {
        >= 100_000_000 => Short(n / 1e6, "0.#M"),
        >= 1_000_000 => Short(n / 1e6, "0.##M"),
        >= 100_000 => Short(n / 1e3, "0.#K"),
        >= 10_000 => Short(n / 1e3, "0.##K"),
        _ => Short(n, "#,0"),
    };

    static string Short(double value, string pattern) => value.ToString(pattern, CultureInfo.InvariantCulture);

    /// <summary>A moment as part of a file's name: 2030-01-31-235959.</summary>
    public static string ToFileName(this DateTime time) => time.ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture);

    /// <summary>The first below it of that name: what hangs on an earlier child comes before a later child.</summary>
    public static SceneObject? FindChildRecursively(this SceneObject o, string childName)
    {
        foreach (var child in o.Children)
            if ((child.Name == childName ? child : child.FindChildRecursively(childName)) is { } found)
                return found;
        return null;
    }

    /// <summary>How many of its four corners lie on the screen.</summary>
    public static int IsVisibleCorners(this RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        int count = 0;
        foreach (var corner in corners)
            if (corner.X >= 0 && corner.Y >= 0 && corner.X <= Canvas.Width && corner.Y <= Canvas.Height)
                count++;
        return count;
    }

    public static bool IsFullyVisible(this RectTransform rect) => rect.Object.ActiveInTree && rect.IsVisibleCorners() == 4;
}
