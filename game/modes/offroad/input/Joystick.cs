using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// A stick on the screen. A thumb anywhere on its field pushes it ahead, as one holds to race elsewhere; from there it is dragged aside, or back to
/// brake. The arrow keys lean it aside too.
/// </summary>
public sealed class Joystick : Component, IFinger
{
    /// <summary>Units from the middle to the edge.</summary>
    public float reach = 150;

    public Transform? knob;

    /// <summary>How far a key leans it in a second, and metres to where a simulated player steers.</summary>
    const float KeySpeed = 5, LooksAhead = 12;

    /// <summary>Where the middle of the stick is, for this thumb.</summary>
    Vector2 middle;
    float keyed;
    bool isHeld;

    /// <summary>-1 left to 1 right, and -1 below to 1 above.</summary>
    public float Horizontal { get; private set; }
    public float Vertical { get; private set; }

    protected override void OnDisabled() => (isHeld, keyed, Horizontal, Vertical) = (false, 0, 0, 0);

    protected override void OnFrame()
    {
        var at = Controls.PointerPosition;
        bool wasHeld = isHeld;
        // A thumb that is there already as the stick comes takes it too.
        isHeld = Controls.PointerHeld && (wasHeld || ((RectTransform)Transform).Contains(at));
        if (isHeld && !wasHeld)
            middle = at - new Vector2(0, reach);
        int arrows = Controls.Arrows;
        if (arrows != 0 || keyed != 0)   // the keyboard's finger stays where they dragged it
        {
            keyed = Ease.Towards(keyed, arrows, KeySpeed * Clock.UnscaledDelta);
            middle.X = at.X - keyed * reach;
        }
        var way = isHeld ? (at - middle) / reach : default;
        if (way.Length() > 1)
            way = Vector2.Normalize(way);
        (Horizontal, Vertical) = (way.X, way.Y);
        if (Alive(knob))
            knob.LocalPosition = new Vector3(way * reach, 0);
    }

    /// <summary>Leans it so that the vehicle keeps to its road.</summary>
    bool IFinger.Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (!GameManager.inGameplay || !IsOn || NewMobileVehicleInputProvider.Instance is not { } driver)
            return false;
        if (style.Holds())
            point = isHeld ? middle + new Vector2(driver.SeenWay(LooksAhead) * 2, 1) * reach : AutoPlayer.Thumb;
        return true;
    }
}
