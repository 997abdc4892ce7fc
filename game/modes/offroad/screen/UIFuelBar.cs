using System.Globalization;
using Hurtle.Vehicles;
using Tumble.UI;

namespace Hurtle.Modes.OffRoad;

/// <summary>What is left in the tank.</summary>
public sealed class UIFuelBar : Component
{
    /// <summary>Called in each frame with an empty tank.</summary>
    public AuthoredEvent OnNoFuelEvent = new();

    /// <summary>The bar or the picture that shows how much is left.</summary>
    public Bar? fuelBar;
    public Image? fuelImage;

    /// <summary>An animation whose object is there while the tank is empty.</summary>
    public AnimatedObject? noFuelAnimation;

    /// <summary>The text for how much is left, in percent.</summary>
    public UiText? fuelSupplyLabel;

    /// <summary>How full the bar is with an empty tank, and with a full one.</summary>
    public float minFill, maxFill = 1;

    /// <summary>Animations that warn as the tank runs out.</summary>
    public BoostBarAnimation[] fuelBarAnimations = [];

    int shownPercent = -1;
    float fill = 1;

    protected override void OnCreated()
    {
        foreach (var warning in fuelBarAnimations)
            warning.Init();
    }

    protected override void OnFirstFrame()
    {
        if (GameManager.liveOps)
            Object.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (GameVehicleController.Instance is not null)
            Show(Math.Clamp(GameVehicleController.currentFuelNormalize, 0, 1));
        if (Alive(noFuelAnimation))
            noFuelAnimation.Object.SetActive(fill <= 0);
        if (fill <= 0)
            OnNoFuelEvent.Invoke();
    }

    void Show(float left)
    {
        fill = Ease.Mix(minFill, maxFill, left);
        if (Alive(fuelBar))
            fuelBar.value = fill;
        if (Alive(fuelImage))
            fuelImage.fillAmount = fill;
        foreach (var warning in fuelBarAnimations)
            warning.CheckStartAnim(left);
        int percent = (int)(left * 100);
        if (percent == shownPercent || !Alive(fuelSupplyLabel))
            return;
        shownPercent = percent;
        fuelSupplyLabel.Text = percent.ToString(CultureInfo.InvariantCulture) + "%";
    }
}
