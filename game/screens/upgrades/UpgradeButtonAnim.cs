using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Another icon while an upgrade button is pressed, and a shaft that turns as long as the player can pay.</summary>
public sealed class UpgradeButtonAnim : Component, IPointerDown, IPointerUp
{
    public ScaleButton? shaftScale;
    public RotateButton? shaftRotate;

    /// <summary>A part that turns all the time.</summary>
    public Component? rotateConstant;

    public Image iconDefault = null!;
    public SceneObject iconOn = null!;

    UpgradeButton upgradeButton = null!;

    /// <summary>Whether the press will buy something. If it won't for want of coins, the wallet says so.</summary>
    bool TryPress() => upgradeButton.state switch
    {
        UpgradeButton.State.forCoins => CoinsManager.Instance is { } wallet && wallet.HasCoins(upgradeButton.price, showAnimIfFalse: true),
        UpgradeButton.State.forVideo => true,
        _ => false,
    };

    protected override void OnCreated()
    {
        upgradeButton = Get<UpgradeButton>()!;
        Show(pressed: false);
    }

    public void OnPointerDown(PointerEvent e) => Show(TryPress());
    public void OnPointerUp(PointerEvent e) => Show(pressed: false);

    void Show(bool pressed)
    {
        iconOn.SetActive(pressed);
        iconDefault.Enabled = !pressed;
    }

    public void Enable()
    {
        shaftScale.OrNull()?.Enable();
        shaftRotate.OrNull()?.Enable();
        if (Alive(rotateConstant))
            rotateConstant.Enabled = true;
    }

    public void Reset()
    {
        shaftScale.OrNull()?.Reset();
        shaftRotate.OrNull()?.Reset();
        if (Alive(rotateConstant))
            rotateConstant.Enabled = false;
    }
}
