using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.UI;

/// <summary>
/// While this is on, a wide window shows the screen on its trailing side and the world on the other, so that one sees both. In a narrow window the
/// screen stays before the world, which can move up to be seen above it.
/// </summary>
public sealed class SideBySide : Component
{
    /// <summary>What goes aside.</summary>
    public RectTransform[] screen = [];

    /// <summary>Canvas units beside the canvas that it takes.</summary>
    public float room = Canvas.RoomBeside;

    /// <summary>By how many of them the screen moves out; where there are fewer, by all.</summary>
    public float away = 640;

    /// <summary>How far the world goes to the leading side, in parts of the room; further if the screen would hide what was in its middle.</summary>
    public float worldAside = 0.45f;

    /// <summary>How far up the world moves, in parts of half the picture's height.</summary>
    public float worldUp = -0.5f;

    /// <summary>How many times as large the world is there.</summary>
    public float worldZoom = 1;

    /// <summary>The same where the screen stays before the world, and how far that goes to the right there, as it goes up.</summary>
    public float aboveUp, aboveZoom = 1, aboveAside;

    /// <summary>Seconds in which the world goes there.</summary>
    public float seconds = 0.6f;

    /// <summary>
    /// Something that stands at the trailing side. With one, the world goes to the middle of what that leaves free, as far as it is opaque,
    /// whatever the seconds say: so it comes back without a jump.
    /// </summary>
    public Graphic? veil;

    /// <summary>Without it the world stays in the middle, as large as beside it: the screen comes later.</summary>
    [NotStored] public bool hasScreen = true;

    /// <summary>What is to be whole beside the screen: from its least to its greatest place in the camera's picture, in parts of half its height from the middle.</summary>
    [NotStored] public (Vector2 Min, Vector2 Max)? subject;

    /// <summary>Canvas units from a card to the canvas's edge, and those that a subject keeps from cards and from the window's edge; and the least share of its size at which it is shown for that.</summary>
    const float CardEdge = 48, Clear = 36, Least = 0.6f;

    float gone, risen, beside;

    bool HasRoom => Canvas.Room >= room;

    /// <summary>In parts of the room, as rectangles count it.</summary>
    float ScreenAside => HasRoom ? MathF.Min(1, away / Canvas.Room) : 0;

    /// <summary>In canvas units.</summary>
    float WorldAside
    {
        get
        {
            const float Both = 820;   // between the middles of two things that stand side by side
            return Alive(veil) ? (Canvas.Width + Canvas.Margin - Canvas.Room) / 2 : MathF.Max(worldAside * Canvas.Room, Both - ScreenAside * Canvas.Room);
        }
    }

    protected internal override void OnEnabled() => Move(ScreenAside);

    protected internal override void OnFrame()
    {
        float goal = hasScreen ? 1 : 0;
        beside = gone == 0 ? goal : Ease.Towards(beside, goal, Clock.UnscaledDelta / seconds);   // before the world has moved, there is no way to go
        Move(ScreenAside);
        gone = HasRoom && Alive(veil) ? veil.colour.A : Ease.Towards(gone, HasRoom ? 1 : 0, Clock.UnscaledDelta / seconds);
        risen = Ease.Towards(risen, HasRoom ? 0 : 1, Clock.UnscaledDelta / seconds);
        Show();
    }

    /// <summary>Puts the world where it belongs by now. It does so in each frame; who learns only later in one what is to be seen calls it again.</summary>
    public void Show()
    {
        float aside = WorldAside / (Canvas.Height / 2), share = Ease.Smooth(0, 1, gone), above = Ease.Smooth(0, 1, risen);
        bool isTurned = ((RectTransform)Transform).IsMirrored;
        float withScreen = share * Ease.Smooth(0, 1, beside);
        Camera.Shift = new Vector2(isTurned ? aside : -aside, worldUp) * withScreen + new Vector2(aboveAside, aboveUp) * above;
        Camera.Zoom = 1 + (worldZoom - 1) * share + (aboveZoom - 1) * above;
        if (HasRoom && subject is { } whole)
            Fit(whole.Min.X, whole.Max.X, withScreen, isTurned);
    }

    /// <summary>Moves the picture as little as that takes, and makes it smaller only where there is no room.</summary>
    void Fit(float min, float max, float withScreen, bool isTurned)
    {
        const float Half = Canvas.Height / 2;
        float edge = (Canvas.Width / 2 + Canvas.Margin - Clear) / Half, card = (ScreenAside * Canvas.Room + CardEdge - Canvas.Width / 2 - Clear) / Half;
        var (from, to) = (-edge, Ease.Mix(edge, card, withScreen));
        if (isTurned)
            (from, to) = (-to, -from);
        Camera.Zoom *= Math.Clamp((to - from) / (Camera.Zoom * (max - min)), Least, 1);
        float least = from - Camera.Zoom * min, most = to - Camera.Zoom * max;
        Camera.Shift = Camera.Shift with { X = least < most ? Math.Clamp(Camera.Shift.X, least, most) : (least + most) / 2 };
    }

    protected internal override void OnDisabled()
    {
        Move(0);
        gone = risen = 0;
        Camera.Shift = default;
        Camera.Zoom = 1;
    }

    void Move(float aside)
    {
        foreach (var rect in screen)
            if (Alive(rect))
                rect.Aside = aside;
    }
}
