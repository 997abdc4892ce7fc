using Hurtle.Cameras;
using Hurtle.Vehicles;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.Numbers;

/// <summary>Shows the run's sum, if one likes above the vehicle. It goes soon after the jump.</summary>
public sealed class MathMultiplierIndicator : Component
{
    /// <summary>Seconds after the jump, and the part of the way to the vehicle that it makes in a second.</summary>
    const float HideAfter = 0.75f, FollowRate = 8;

    /// <summary>The sum is a speed.</summary>
    public bool useMph;

    /// <summary>The sum stays by the vehicle, at this distance in canvas units.</summary>
    public bool useVehiclePosOnCanvas;
    public Vector3 contentShift = new(0, 375, 0);

    /// <summary>What moves; if nothing is named, this object.</summary>
    public Transform? content;

    /// <summary>The unit, as rich text.</summary>
    public string unit = " mph";

    UiText? indicator;
    AnimatedObject? anim;
    GuiRectAnim? guiAnim;
    RectTransform? canvasRect;

    /// <summary>What the last one showed; levels begin with a speed then.</summary>
    public static bool UsingMph { get; private set; }

    protected override void OnCreated()
    {
        UsingMph = useMph;
        indicator = Get<UiText>();
        anim = Get<AnimatedObject>();
        guiAnim = Object.InParents<GuiRectAnim>();
        canvasRect = Object.InParents<Canvas>()?.Transform as RectTransform;
        content ??= Transform;
        MathMultiplierController.MultiplierValueChangedEvent += Show;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent += HideSoon;
        LevelSelectController.LevelUnloadingEvent += Clear;
    }

    protected override void OnFirstFrame() => Enabled = useVehiclePosOnCanvas;

    protected override void OnDestroyed()
    {
        MathMultiplierController.MultiplierValueChangedEvent -= Show;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent -= HideSoon;
        LevelSelectController.LevelUnloadingEvent -= Clear;
    }

    void Show(int before, int now)
    {
        if (now != before)
            anim.OrNull()?.Enable();
        if (Alive(indicator))
            indicator.Text = Digits.Grouped(now) + (useMph ? unit : "");
    }

    /// <summary>The next level may have no walls, and no sum.</summary>
    void Clear(string level)
    {
        if (Alive(indicator))
            indicator.Text = "";
    }

    void HideSoon()
    {
        if (Alive(guiAnim))
            Later(guiAnim.Hide, HideAfter);
    }

    protected override void OnFrame()
    {
        if (NewCarCounterManager.Instance is not { IsCarLoaded: true } || Played.Current is not { } played || canvasRect is null || CameraMove.Instance is not { } eye)
            return;
        var there = new Vector3(canvasRect.WorldToCanvas(played.Object.Transform.Position, eye.Cam), 0) + contentShift;
        content!.LocalPosition = Ease.Mix(content.LocalPosition, there, Clock.Delta * FollowRate);
    }

    internal static void Reset() => UsingMph = false;
}
