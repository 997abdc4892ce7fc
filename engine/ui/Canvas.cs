using System.Numerics;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.UI;

/// <summary>
/// Shows the rectangles below its object on the screen. Every canvas is 1080 by 1920 units, whatever the window; world positions on it
/// are the units in which the pointer moves. A wide window has room on both sides of it: colour that fills the canvas fills that too, what
/// has an <see cref="RectTransform.Aside"/> goes there, and all else fades at its sides, but for open groups. A high window has room above and
/// below, which only such colour fills.
/// </summary>
public sealed class Canvas : Component
{
    public const float Width = Controls.CanvasWidth, Height = Controls.CanvasHeight;
    public static readonly Vector2 Size = new(Width, Height);

    /// <summary>The room that the widest usual screens have on either side. Nothing goes further out: it would be too far from what one looks at.</summary>
    const float MostRoom = (Height * 2.4f - Width) / 2;

    static readonly List<Canvas> shown = [];
    static bool rightToLeft;
    static float margin;

    /// <summary>Canvases of a higher order lie above; of the same order, the one that was shown later.</summary>
    public int order;

    static Canvas() => Time.Loop.WasReset += static () =>
    {
        shown.Clear();
        rightToLeft = false;
        margin = MarginAbove = 0;
    };

    /// <summary>How many units the window shows on either side of the canvas. Without a window, and in a narrow one, there are none.</summary>
    public static float Margin
    {
        get => margin;
        set
        {
            if (margin == value)
                return;
            margin = value;
            PlaceAll();
        }
    }

    /// <summary>What of it is in reach: there lie keys and displays that belong to the window's sides.</summary>
    public static float Room => MathF.Min(margin, MostRoom);

    /// <summary>How much <see cref="Room"/> a screen needs to stand beside the world, and whether the window has that.</summary>
    public const float RoomBeside = 300;
    public static bool HasRoomBeside => Room >= RoomBeside;

    /// <summary>How many units a high window shows above the canvas, and as many below it: only what fills the canvas goes there.</summary>
    public static float MarginAbove { get; set; }

    /// <summary>Swaps the sides of all rectangles that mirror: for languages that are read from right to left.</summary>
    public static bool RightToLeft
    {
        get => rightToLeft;
        set
        {
            if (rightToLeft == value)
                return;
            rightToLeft = value;
            PlaceAll();
        }
    }

    static void PlaceAll()
    {
        foreach (var canvas in Find.All<Canvas>(inactiveToo: true))
            (canvas.Transform as RectTransform)?.Place();
    }

    /// <summary>All canvases that are on, the lowest first.</summary>
    internal static List<Canvas> Shown
    {
        get
        {
            // Nearly always in order: one pass without a swap.
            for (int i = 1; i < shown.Count; i++)
                for (int j = i; j > 0 && shown[j - 1].order > shown[j].order; j--)
                    (shown[j - 1], shown[j]) = (shown[j], shown[j - 1]);
            return shown;
        }
    }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Brings all layouts up to date now, for who must read a position in the frame in which it changes.</summary>
    public static void ForceLayout() => LayoutPass.Run();

    protected internal override void OnCreated()
    {
        if (Transform is RectTransform rect)
            rect.Place();
        else
            EngineLog.Error("A canvas needs a RectTransform", this);
    }

    protected internal override void OnEnabled() => shown.Add(this);
    protected internal override void OnDisabled() => shown.Remove(this);
}
