using Hurtle.Rewards;
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Screens;

/// <summary>
/// One upgrade on the play menu: its level as a number and a row of lights, its icon, its price. It decides nothing: the upgrade manager
/// pushes what it shows, and hears its presses.
/// </summary>
public sealed partial class UpgradeButton : Component, IPointerClicked
{
    public enum UpgradeButtonTypeEnum { NONE = -1, ENGINE = 0, BOOST = 1, COINS = 2 }

    /// <summary>The two "customize" states have the keys that step back and forth between levels.</summary>
    public enum State { forCoins = 0, forVideo = 1, customizeForCoins = 2, customizeForVideo = 3 }

    /// <summary>Any upgrade button was pressed, or was too dear.</summary>
    public static event Action<UpgradeButtonTypeEnum>? OnButtonActionEvent, OnPlayDontEnoughCoinsAnimEvent;

    public UpgradeButtonTypeEnum buttonType = UpgradeButtonTypeEnum.NONE;
    public AnimatedObject? dontEnoughCoinsAnim;

    /// <summary>What changes its colour when the button can be paid, or no more.</summary>
    public List<UIColorChanger> changeColorItems = [];

    public UiText? levelValueTxt, coinValueTxt;

    /// <summary>Font size of a price of a million and more: beside its coin it would be wider than the key.</summary>
    public float longPriceSize = 36;

    /// <summary>A label gets the level as its whole text, not as the number in its translation.</summary>
    public bool useDirectlyText;

    /// <summary>Turns grey while the button is out of reach.</summary>
    public KeyFace? priceKey;

    /// <summary>Shown while the upgrade costs coins, while it costs a video, and once it can't rise further.</summary>
    public SceneObject? forCoins, forVideoAd, maxLevelContent;

    /// <summary>For buttons that can step back and forth between levels: its labels, and the content of their two layouts.</summary>
    public ButtonLabels? buttonLabels;
    public SceneObject? symmetricalButtons, asymmetricalButtons;

    /// <summary>Where the manager pops its "level up" for this button.</summary>
    public Vector2 notificationPos;
    public RotateButton? rotateButton;
    public AnimatedObject? upgradeAnim;

    /// <summary>The objects whose children are the lights, and the icons, in order.</summary>
    public Transform? chunksParent, iconsParent;

    /// <summary>Sparks at every press, for buttons without lights.</summary>
    public bool useLvlUpParticlesAlways;
    public ButtonLevelUpParticle? buttonLevelUpParticle;

    /// <summary>The effect for an upgrade. Its first burst comes once for each level that was reached.</summary>
    public ParticleSystem? upgradeParticleSystem;

    /// <summary>Played instead of the manager's upgrade sound, and when the row of lights is full.</summary>
    public AudioSource? overrideAudioEffect, overrideLevelUpAudioEffect;

    [NotStored] public State state;
    [NotStored] public int price;

    /// <summary>Called after each press, on buttons with lights.</summary>
    public AuthoredEvent OnUpgradeAdd = new();

    /// <summary>Real seconds in which a press is still meant for one more level: who buys one after another presses about once a second.</summary>
    const float Rests = 1;

    int myLevelIndex;
    float restsUntil;
    bool maxUpgrade;
    Button? button;

    /// <summary>Raised when the button is pressed.</summary>
    public CallbackList OnButtonAction { get; } = new();

    /// <summary>The row of lights is being cashed in.</summary>
    public bool IsUpgradeAnimationCor { get; private set; }

    /// <summary>After the press that took the last coins it rests: the next one would open a film or the coins store.</summary>
    internal bool IsResting => Clock.Real < restsUntil;

    public void ButtonAction()
    {
        bool couldPay = CanPay;
        if (!couldPay && IsResting)
            return;
        upgradeAnim.OrNull()?.Enable();
        OnButtonAction.Invoke();
        Events.Raise(OnButtonActionEvent, buttonType);
        if (couldPay && !CanPay)
            restsUntil = Clock.Real + Rests;
    }

    bool CostsVideo => state is State.forVideo or State.customizeForVideo;
    bool CanPay => !CostsVideo && CoinsManager.Instance is { } coins && coins.HasCoins(price);

    public void PlayDontEnoughCoinsAnim(bool withCoinsManager)
    {
        dontEnoughCoinsAnim.OrNull()?.Enable();
        if (withCoinsManager)
            CoinsManager.Instance?.PlayDontEnoughCoinsAnim();
        Events.Raise(OnPlayDontEnoughCoinsAnimEvent, buttonType);
    }

    /// <summary>Levels are shown from 1 on.</summary>
    public void SetLevelTxt(int level)
    {
        string text = Digits.Grouped((long)level + 1);
        if (useDirectlyText && Alive(levelValueTxt))
            levelValueTxt.Text = text;
        else
            SetTextParameter.SetValueTxt(levelValueTxt, text, "", "");
    }

    /// <param name="afterButtonDown">The player has just bought it: let him see.</param>
    public void SetLevel(int level, bool afterButtonDown)
    {
        myLevelIndex = level;
        maxUpgrade = level >= CarParameterManager.MaxEngineUpgradesLevels;
        SetLevelTxt(level);
        RefreshLights(afterButtonDown);
        if (afterButtonDown && Alive(upgradeParticleSystem) && upgradeParticleSystem.bursts is [var burst, ..])
            burst.cycles = level;
    }

    public void SetPrice(int newPrice)
    {
        price = newPrice;
        if (!Alive(coinValueTxt))
            return;
        coinValueTxt.Text = Digits.Grouped(newPrice);
        if (newPrice >= 1_000_000)
            coinValueTxt.FontSize = longPriceSize;
    }

    public void SetState(State newState)
    {
        state = newState;
        maxLevelContent?.SetActive(maxUpgrade);
        forCoins?.SetActive(!maxUpgrade && !CostsVideo);
        forVideoAd?.SetActive(!maxUpgrade && CostsVideo);
        if (!Alive(buttonLabels) || !maxUpgrade && newState is State.customizeForCoins or State.customizeForVideo)
            return;
        symmetricalButtons.OrNull()?.SetActive(maxUpgrade);
        asymmetricalButtons.OrNull()?.SetActive(false);
    }

    /// <param name="symmetric">Which layout the buttons have that step between levels.</param>
    public void SetState(State newState, bool symmetric)
    {
        if (Alive(buttonLabels) && newState is State.customizeForCoins or State.customizeForVideo)
        {
            buttonLabels!.SetSymmetrical(symmetric);
            symmetricalButtons.OrNull()?.SetActive(symmetric);
            asymmetricalButtons.OrNull()?.SetActive(!symmetric);
        }
        SetState(newState);
    }

    /// <summary>Grey means out of reach, and can't be pressed. As long as a press leads to the coins store nothing is, but what is at its highest level.</summary>
    public void SetGray(bool gray)
    {
        if (IsUpgradeAnimationCor)
            return;
        SetInteractable(!maxUpgrade && (!gray || CoinsManager.AllowToOpenCoinsStore && CoinsStorePanel.IsInstanceExists));
    }

    void SetInteractable(bool can)
    {
        button ??= Get<Button>();
        if (Alive(button))
            button.interactable = can;
        foreach (var item in changeColorItems)
            item.SetState(can);
        if (Alive(priceKey))
            priceKey.role = !can ? KeyRole.Grey : CostsVideo ? KeyRole.Violet : KeyRole.Gold;
        if (!Alive(rotateButton))
            return;
        if (can)
        {
            rotateButton.Enable();
            Get<UpgradeButtonAnim>()?.Enable();
        }
        else
        {
            rotateButton.Reset();
            Get<UpgradeButtonAnim>()?.Reset();
        }
    }

    /// <summary>A press on what is too dear says so; not the one that took the last coins.</summary>
    public void OnPointerClicked(PointerEvent e)
    {
        if (IsResting || maxUpgrade || IsUpgradeAnimationCor || button is not { interactable: false } || Get<GuiRectAnim>() is { IsAnimating: true })
            return;
        Core.Audio?.Play("Button_Click_Inactive");
        PlayDontEnoughCoinsAnim(withCoinsManager: true);
    }

    internal static void Reset() => OnButtonActionEvent = OnPlayDontEnoughCoinsAnimEvent = null;
}
