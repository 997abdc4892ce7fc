using Hurtle.Audio;
using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// A steering wheel on the screen. It is taken anywhere on its field and turned by dragging aside, or by the arrow keys; let go, it runs back to
/// the middle. A key beside it is the gear.
/// </summary>
public sealed class SteeringWheelControl : Component, IFinger
{
    public const int Forward = 0, Reverse = 2;

    /// <summary>Degrees for each unit of a drag, the most either way, and the seconds in which it runs back from there.</summary>
    public float degreesPerUnit = 0.35f, most = 120, backIn = 0.3f;

    /// <summary>Degrees a second by an arrow key.</summary>
    const float KeySpeed = 240;

    /// <summary>The picture that turns with the wheel.</summary>
    public Transform? wheel;

    /// <summary>The key for the gear, and what it says.</summary>
    public SceneObject? gearKey;
    public UiText? gearLetter;

    float degrees, lastX;
    bool isKeyed;

    /// <summary>-1 left to 1 right.</summary>
    public float Turn => degrees / most;

    /// <summary>The player has his thumb on it.</summary>
    public bool IsHeld { get; private set; }

    public int Gear { get; private set; }

    /// <summary>Changes between forwards and backwards.</summary>
    public void ChangeGear()
    {
        Gear = Gear == Forward ? Reverse : Forward;
        if (Alive(gearLetter))
            gearLetter.Text = Gear == Forward ? "D" : "R";
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.gear1 + Gear);
    }

    protected override void OnFrame()
    {
        var at = Controls.PointerPosition;
        // A thumb that is there already as the wheel comes takes it too.
        bool wasHeld = IsHeld;
        IsHeld = Controls.PointerHeld && (wasHeld || IsOnField(at));
        if (!wasHeld)
            lastX = at.X;
        int arrows = Controls.Arrows;
        isKeyed = arrows != 0 || isKeyed && at.X == lastX;   // the keyboard's finger stays where they dragged it
        if (arrows != 0)
            TurnBy(arrows * KeySpeed * Clock.UnscaledDelta);
        else if (IsHeld && !isKeyed)
            TurnBy((at.X - lastX) * degreesPerUnit);
        else
            degrees = Ease.Towards(degrees, 0, most / backIn * Clock.UnscaledDelta);
        lastX = at.X;
        if (Alive(wheel))
            wheel.LocalEuler = new Vector3(0, 0, -degrees);
    }

    void TurnBy(float more) => degrees = Math.Clamp(degrees + more, -most, most);

    bool IsOnField(Vector2 point) =>
        ((RectTransform)Transform).Contains(point) && !(Alive(gearKey) && EventSystem.UiAt(point)?.IsBelow(gearKey) == true);

    /// <summary>Turns the wheel so that the vehicle keeps to its road.</summary>
    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (!GameManager.inGameplay || !IsOn || NewMobileVehicleInputProvider.Instance is not { } driver)
            return false;
        if (style.Holds())
            point = AutoPlayer.Thumb with { X = IsHeld ? lastX + (driver.SeenWay(LooksAhead) * most - degrees) / degreesPerUnit : AutoPlayer.Thumb.X };
        return true;
    }

    /// <summary>Metres to where a simulated player steers.</summary>
    const float LooksAhead = 12;
}
