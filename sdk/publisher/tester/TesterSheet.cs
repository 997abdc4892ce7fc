/*
 * Builds overlay sheets from rectangles. Make creates a canvas that persists and has its place in
 * the drawing order; AddBox then hangs a panel with a label on it, and a button if there is
 * something to press.  The label is returned so that its words can be changed later.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.UI;

namespace Quillfen.HyperCasual;

/// <summary>Plain boxes with words over all that the game shows, at shares of the screen from its upper left corner. They need no content.</summary>
static class TesterSheet
{
    static readonly Colour ink = new(0.12f, 0.09f, 0.28f);

    public static SceneObject Make(string name, int order)
    {
        var sheet = new SceneObject(name, new RectTransform());
        sheet.Persist();
        sheet.Add<Canvas>().order = order;
        return sheet;
    }

    public static UiText AddBox(SceneObject sheet, string text, float x, float y, float width = 0.2f, Action? pressed = null)
    {
        var size = new Vector2(width * Canvas.Width, 0.1f * Canvas.Height);
        var box = AddRect(sheet, text, size - new Vector2(8));
        // The position is that of the box's centre, from the sheet's centre with y upwards. For x
        // 0, y 0 and width 0.2 it is -0.4 of the canvas's width and 0.45 of its height.
        box.Transform.LocalPosition = new Vector3((x - 0.5f) * Canvas.Width + size.X / 2, (0.5f - y) * Canvas.Height - size.Y / 2, 0);
        // A box without an action lets the pointer through.
        box.Add<Panel>().catchesPointer = pressed is not null;
        if (pressed is not null)
            box.Add<Button>().clicked.Add(pressed);
        var words = AddRect(box, "Text", size - new Vector2(28));
        var label = words.Add<UiText>();
        (label.Text, label.colour, label.FontSize, label.catchesPointer) = (text, ink, 30, false);
        return label;
    }

    static SceneObject AddRect(SceneObject parent, string name, Vector2 size)
    {
        var place = new RectTransform();
        var rect = new SceneObject(name, place);
        rect.SetParent(parent, keepWorld: false);
        place.Size = size;
        return rect;
    }
}
