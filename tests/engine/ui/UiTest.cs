/*
 * Gives the UI tests a canvas 1080 wide and 1920 high, an event system, and helpers that build
 * boxes and texts and move the pointer. The constructor points the static content folder at the
 * real content and Dispose puts back what was there. Press, Release, Tap and DragTo set the state
 * in Controls and then run frames, because the UI reacts to it only within a frame; a test that
 * wants several changes in one frame calls Controls itself.
 */
using System.Numerics;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Tumble.Tests.UI;

/// <summary>Starts each test with an empty canvas, the game's fonts and icons, and a pointer that does as it is told.</summary>
public abstract class UiTest : EngineTest
{
    /// <summary>
    /// Initialisers of a derived class run before the base constructor, so this holds the folder
    /// from before any set-up.
    /// </summary>
    readonly string contentBefore = Folders.Content;

    protected UiTest()
    {
        string at = AppContext.BaseDirectory;
        // Climbs from the folder of the test program to the first one that holds the content, so
        // the depth of the build folder doesn't matter.
        while (!Directory.Exists(Path.Combine(at, "content/common/fonts")))
            at = Path.GetDirectoryName(at)!;
        Folders.Content = Path.Combine(at, "content");
        Canvas = AddCanvas();
        new SceneObject("Event System").Add<EventSystem>();
    }

    protected RectTransform Canvas { get; }

    protected static RectTransform AddCanvas(int order = 0)
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>().order = order;
        return (RectTransform)canvas.Transform;
    }

    protected static RectTransform Box(RectTransform parent, float left, float top, float width, float height, string name = "")
    {
        var o = new SceneObject(name, new RectTransform());
        o.SetParent(parent.Object, keepWorld: false);
        var rect = (RectTransform)o.Transform;
        // Only after SetParent, since the box counts from the parent's upper left corner.
        rect.SetBox(left, top, width, height);
        return rect;
    }

    protected static UiText Text(RectTransform rect, string text, float size = 40)
    {
        var label = rect.Object.Add<UiText>();
        label.Font = Font.Load("Rubik-700")!;
        label.FontSize = size;
        label.Text = text;
        return label;
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    protected static Vector3[] Corners(RectTransform rect)
    {
        var corners = new Vector3[4];
        rect.GetWorldCorners(corners);
        return corners;
    }

    /// <summary>A point as screens are designed: from the upper left corner.</summary>
    protected static Vector2 Point(float x, float y) => new(x, Tumble.UI.Canvas.Height - y);

    protected static void Press(float x, float y)
    {
        // The pointer moves first, so that the press begins at the new place and not at the old
        // one.
        Controls.MovePointer(Point(x, y));
        Controls.SetPointer(true);
        Frames(1);
    }

    protected static void Release()
    {
        Controls.SetPointer(false);
        Frames(1);
    }

    protected static void Tap(float x, float y)
    {
        // Down and up fall into separate frames.
        Press(x, y);
        Release();
    }

    /// <summary>Moves the pressed pointer there, evenly over some frames.</summary>
    protected static void DragTo(float x, float y, int frames = 6)
    {
        // Starts wherever the pointer is, so Press has to come first for a drag.
        var (from, to) = (Controls.PointerPosition, Point(x, y));
        for (int i = 1; i <= frames; i++)
        {
            // Divided as floats, else each step but the last would be 0. The last is exactly 1 and
            // ends on the target.
            Controls.MovePointer(Vector2.Lerp(from, to, i / (float)frames));
            Frames(1);
        }
    }

    public override void Dispose()
    {
        // The folder is static and would otherwise carry over into the next test.
        Folders.Content = contentBefore;
        base.Dispose();
    }
}
