using Hurtle.Levels;
using Hurtle.Screens;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.OffRoad;

/// <summary>Hides what is on the screen while a dashboard takes its place.</summary>
public sealed class NotInCockpit : Component;

/// <summary>A level that is driven from the driver's seat: during the run the dashboard takes the place of what is read on the screen else.</summary>
public sealed class CockpitView : Component
{
    /// <summary>Degrees of the wheel at full lock, and how fast it turns there, a second.</summary>
    const float Lock = 120, TurnRate = 8;

    public OrbitCamera? seat;
    public SceneObject? dashboard;

    /// <summary>The needle for the speed, and its degrees by km/h.</summary>
    public Transform? speedNeedle;
    public Curve speedCurve = Curve.Linear(0, 130, 100, -130);

    public Transform? wheel;

    /// <summary>The text for the height over the sea, in metres.</summary>
    public UiText? height;

    /// <summary>The lever: a press on it changes the gear.</summary>
    public SceneObject? gearLever;

    int shownHeight = int.MinValue;

    protected override void OnCreated()
    {
        if (GameManager.Instance is not { } game)
            return;
        game.OnGameplayStart.Add(Begin);
        game.OnGameplayStop.Add(End);
        SceneTarget.sceneWinEventStaticEvent += Win;
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(Begin);
        GameManager.Instance?.OnGameplayStop.Remove(End);
        SceneTarget.sceneWinEventStaticEvent -= Win;
        ShowUsual(true);
    }

    static void ShowUsual(bool shown)
    {
        foreach (var part in Find.All<NotInCockpit>(inactiveToo: true))
            part.Object.SetActive(shown);
    }

    /// <summary>The player looks on from outside for a moment: no dashboard covers that.</summary>
    public bool IsLeft
    {
        set
        {
            ShowUsual(value);
            dashboard.OrNull()?.SetActive(!value);
        }
    }

    void Begin()
    {
        IsLeft = false;
        if (Speedometer.Instance is { } speedometer)
            (speedometer.indicatorParent, speedometer.speedometerCurve) = (speedNeedle, speedCurve);
        NewMobileVehicleInputProvider.Instance?.steeringWheel.OrNull()?.gearKey = gearLever;
    }

    void Win(SceneObject by) => End();
    void End() => dashboard.OrNull()?.SetActive(false);

    public void ChangeGear() => NewMobileVehicleInputProvider.Instance?.steeringWheel.OrNull()?.ChangeGear();

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || GameVehicleController.Instance is not { } vehicle)
            return;
        if (Alive(wheel))
            wheel.LocalRotation = Ease.Slerp(wheel.LocalRotation, Angles.ToTurn(0, 0, -Lock * VehicleInputProvider.Combined.Steering), TurnRate * Clock.Delta);
        int metres = Rounding.ToInt(vehicle.Transform.Position.Y);
        if (metres == shownHeight || !Alive(height))
            return;
        shownHeight = metres;
        height.Text = $"{Digits.Grouped(metres)} {LocalizeString.Unit("m", "m")}";
    }
}
