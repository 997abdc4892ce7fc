using Hurtle.Services;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Rewards;

/// <summary>One of our other games on a screen: what a look at it pays, or that the player has had it.</summary>
public sealed class ButtonCoinsForCP : Component
{
    public bool appNameUpperCase;
    public List<UiText> appNameTxt = [], rewardText = [];

    /// <summary>The game's picture. It may have an animation, which plays while the offer stands.</summary>
    public Image? appIcon;

    /// <summary>Shown while the visit pays, and shown once it has paid.</summary>
    public List<SceneObject> normalContentObjects = [], installedContentObjects = [];
    public AuthoredEvent OnNormalContentEvent = new(), OnInstalledContentEvent = new();

    int rewardValue = -1;
    bool? isInstalled;
    AnimatedObject? iconAnim;

    /// <summary>Sends the player there; the coins store, if nobody else does.</summary>
    public Action<DisplayAppEnumType>? Chosen { get; set; }

    public DisplayAppEnumType AppType { get; private set; } = DisplayAppEnumType.NONE;
    public bool ButtonInstalledState => isInstalled == true;
    public bool ButtonVisibleState => Object.ActiveSelf;

    protected override void OnCreated() => Get<Button>()?.clicked.Add(Clicked);

    public void Init(DisplayAppEnumType appType, int rewardValue)
    {
        AppType = appType;
        this.rewardValue = rewardValue;
        foreach (var text in rewardText)
            text.Text = "+" + Digits.Grouped(rewardValue);
        var info = DisplayAppCrossPromoConfig.Instance.GetAppSettingsInfo(appType);
        if (Alive(appIcon))
        {
            appIcon.picture = info?.AppIcon;
            appIcon.Enabled = Alive(appIcon.picture);
            iconAnim = appIcon.Get<AnimatedObject>();
        }
        string name = info?.AppName ?? "";
        foreach (var text in appNameTxt)
            text.Text = appNameUpperCase ? name.ToUpperInvariant() : name;
    }

    /// <param name="percentage">Where its icon's animation begins, so that neighbours don't jump together.</param>
    public void SetIconAnimDeltaPercentage(bool state, float percentage)
    {
        if (!Alive(iconAnim))
            return;
        iconAnim.DeltaStartTime = state ? iconAnim.AnimDuration * percentage : 0;
        if (state)
            iconAnim.Enable();
        else
            iconAnim.Disable(setStartPos: true);
    }

    public void SetButtonInstallState(bool installed)
    {
        if (isInstalled == installed)
            return;
        isInstalled = installed;
        bool paysNothing = installed || rewardValue <= 0;
        normalContentObjects.SetActive(!paysNothing);
        installedContentObjects.SetActive(paysNothing);
        (paysNothing ? OnInstalledContentEvent : OnNormalContentEvent).Invoke();
    }

    public void SetButtonVisibleState(bool visible) => Object.SetActive(visible);

    public void Clicked()
    {
        Core.Audio?.Play("Button_Click");
        if (Chosen is { } chosen)
            chosen(AppType);
        else
            CoinsStorePanel.Instance?.OpenCrossPromo(AppType);
    }
}
