using Tumble.UI;

namespace Hurtle;

/// <summary>Where on the canvas the keys of a screen can be pressed.</summary>
public static class KeyPlace
{
    /// <summary>Where a finger presses it.</summary>
    public static Vector2 Of(Component key)
    {
        var rect = (RectTransform)key.Transform;
        var middle = rect.ToWorld(new Vector3(rect.Rect.Centre, 0));
        return new Vector2(middle.X, middle.Y);
    }

    /// <summary>The middle of a button of that kind that a press would reach there.</summary>
    public static Vector2? Find(Predicate<Button> isWanted)
    {
        foreach (var button in Tumble.Objects.Find.All<Button>())
            if (isWanted(button) && button.IsInteractable && IsInReach(button))
                return Of(button);
        return null;
    }

    /// <summary>Whether a press on its middle hits it, grey or not.</summary>
    public static bool IsInReach(Button key)
    {
        var point = Of(key);
        return IsOnScreen(key, point) && EventSystem.UiAt(point)?.IsBelow(key.Object) == true;
    }

    /// <summary>What hides beyond an edge can't be pressed.</summary>
    static bool IsOnScreen(Button button, Vector2 point) =>
        button.Object.InParents<Canvas>()?.Transform is RectTransform canvas
        && canvas.Contains(point with { X = Math.Clamp(point.X, 0, MathF.BitDecrement(Canvas.Width)) }) && MathF.Abs(point.X - Canvas.Width / 2) <= Canvas.Width / 2 + Canvas.Margin;
}
