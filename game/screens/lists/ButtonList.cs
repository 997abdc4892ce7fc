using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Makes the buttons of a list from the one that stands in its template, and lets them slide in one after another.</summary>
static class ButtonList
{
    /// <summary>How fast a button comes, by its place in the list.</summary>
    public static Curve UsualSpeed() => Curve.EaseInOut(0, 0.7f, 10, 0.2f);

    /// <summary>The first is the origin itself; the others are its copies behind it. None is active yet.</summary>
    public static List<T> Make<T>(T origin, int count) where T : Component
    {
        origin.Object.SetActive(false);
        var buttons = new List<T>(count);
        for (int i = 0; i < count; i++)
            buttons.Add(i == 0 ? origin : origin.Object.Clone(origin.Object.Parent).Get<T>()!);
        return buttons;
    }

    /// <summary>What slides is a button's first child; the button itself keeps its place in the layout.</summary>
    public static GuiRectAnim? SlideOf(Component button) => button.Object.Children is [var slide, ..] ? slide.Get<GuiRectAnim>() : null;

    public static void SetSpeeds<T>(List<T> buttons, Curve speedByPlace) where T : Component
    {
        for (int i = 0; i < buttons.Count; i++)
            if (SlideOf(buttons[i]) is { } slide)
                slide.speed = speedByPlace.At(i);
    }

    /// <summary>Layouts place the button, and the slide places its child: neither brings a position of its own.</summary>
    public static void Settle(Component button)
    {
        button.Transform.LocalPosition = Vector3.Zero;
        if (button.Object.Children is [var slide, ..])
            slide.Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>Brings a place of a list into view; 0 is its top.</summary>
    public static void ScrollTo(ScrollView? view, int place, int count)
    {
        if (EngineObject.Alive(view) && count > 1)
            view.VerticalPosition = 1 - place / (float)(count - 1);
    }
}
