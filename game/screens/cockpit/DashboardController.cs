using System.Globalization;
using Hurtle.Results;
using Hurtle.Vehicles;
using Talvori.UI;
using Tumble.Input;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Screens;

/// <summary>
/// The dashboard before a driver's eyes: its lever follows the thumb, its needles and lamps live, it counts the way, and the first hit cracks
/// the screen.
/// </summary>
public sealed partial class DashboardController : Component
{
    public const string _GAME_DASHBOARD_DISABLE_KEY = "_GAME_DASHBOARD_DISABLE";

    /// <summary>Of the throttle's lever, its way up, after the start and while held, and its way down; the part of it in a second.</summary>
    const float LeverAtStart = 6, LeverUp = 10, LeverDown = 8;

    /// <summary>The handle is never emptier.</summary>
    const float LeastHandle = 0.666f;

    /// <summary>The dashboard isn't there: never, or not on the first level.</summary>
    public bool disableDashboard, disableDashboardAtFirstLevel;

    /// <summary>The wheel on it, and where that goes without it.</summary>
    public Transform? steeringWheelTrans, steeringWheelParentTrans;

    /// <summary>The throttle's handle, and its places at 0 and 1.</summary>
    public Transform? throttleHandleTrans;
    public Vector3 throttle0, throttle1;
    public Image? throttleLever, throttleHandle;

    public Label? levelNumberLabel;
    public UiText? levelCompletedPercentage;

    /// <summary>After the jump the throttle's lever rises by itself, until the first touch; and what shows that.</summary>
    public bool forceThrottleUpAtStart;
    public SceneObject? autoBoostOn, autoBoostOff;

    float throttleFactor;
    bool waitForStartCorutine = true;
    int displayedLevelCompleted;

    static RearWheelDrive? Vehicle => NewCarCounterManager.Instance?.CarScript;

    protected override void OnFirstFrame() => ShowAutomatic(forceThrottleUpAtStart);

    void ShowAutomatic(bool isOn)
    {
        autoBoostOn.OrNull()?.SetActive(isOn);
        autoBoostOff.OrNull()?.SetActive(!isOn);
    }

    bool IsUnwanted() =>
        GameRules.Now.DashboardCanBeSwitchedOff && (disableDashboard = RemoteValue.GetParameter(_GAME_DASHBOARD_DISABLE_KEY, disableDashboard))
        || disableDashboardAtFirstLevel && LevelSelectController.CurrentLevelIndex == 0;

    public void InitWhenGameplayStart()
    {
        if (useBoost)
        {
            Later(BoostStartAnim, 0.5f);
            if (Alive(boostFillImage))
                boostFillImage.fillAmount = 0;
        }
        levelNumberLabel.OrNull()?.SetParameter(0, Digits.Grouped(LevelSelectController.Instance?.TotalLevelID ?? 1));
        displayedLevelCompleted = 0;
        if (Alive(levelCompletedPercentage))
            levelCompletedPercentage.Text = "0%";
        if (lights1.Count > 0)
            Run(TestLamps());
    }

    /// <summary>Leaves nothing of it but the wheel, in its usual place.</summary>
    void PutAway()
    {
        Enabled = false;
        if (Alive(steeringWheelTrans) && Alive(steeringWheelParentTrans))
        {
            steeringWheelTrans.Object.SetParent(steeringWheelParentTrans.Object);
            steeringWheelTrans.LocalPosition = steeringWheelTrans.LocalPosition.WithX(0);
            if (steeringWheelTrans.Object.Get<SteeringWheel>() is { } wheel)
                wheel.Enlarge();
        }
        if (Object.Children.Count > 0)
            Object.Children[0].SetActive(false);
        Get<DashboardAltitudeController>()?.Enabled = false;
    }

    protected override void OnFrame()
    {
        if (waitForStartCorutine && GameManager.inGameplay)
        {
            if (IsUnwanted())
            {
                PutAway();
                return;
            }
            waitForStartCorutine = false;
            InitWhenGameplayStart();
        }
        MoveLever();
        TurnNeedles();
    }

    void MoveLever()
    {
        if (forceThrottleUpAtStart && GameManager.inGameplay && Vehicle is { afterJump: true })
        {
            throttleFactor = Ease.Mix(throttleFactor, 1, LeverAtStart * Clock.Delta);
            if (Controls.PointerPressed)
                ShowAutomatic(forceThrottleUpAtStart = false);
        }
        else if (Controls.PointerHeld)
        {
            throttleFactor = Ease.Mix(throttleFactor, 1, LeverUp * Clock.Delta);
            if (smallRotationFactor > 0)
                smallRotationFactor -= 0.25f * Clock.Delta;
        }
        else
        {
            throttleFactor = Ease.Mix(throttleFactor, 0, LeverDown * Clock.Delta);
            if (smallRotationFactor < 1)
                smallRotationFactor += 0.5f * Clock.Delta;
        }
        if (Alive(throttleHandleTrans))
            throttleHandleTrans.LocalPosition = Ease.Mix(throttle0, throttle1, throttleFactor);
        if (Alive(throttleLever))
            throttleLever.fillAmount = throttleFactor;
        if (Alive(throttleHandle))
            throttleHandle.fillAmount = GetThrottleHandleFillAmount(throttleFactor);
    }

    public static float GetThrottleHandleFillAmount(float value) => MathF.Max(value, LeastHandle);

    void CountWay()
    {
        int done = Rounding.ToInt(RunProgress.Of(Vehicle?.currentDistance ?? 0) * 100);
        if (!GameRun.Now.IsFinished)
            done = Math.Min(done, 99);   // all of it only once the goal is hit
        if (done == displayedLevelCompleted)
            return;
        displayedLevelCompleted = done;
        if (Alive(levelCompletedPercentage))
            levelCompletedPercentage.Text = done.ToString(CultureInfo.InvariantCulture) + "%";
    }
}
