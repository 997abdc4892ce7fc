using Hurtle.Screens;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Rewards;

/// <summary>The box opens: coins, more than an upgrade costs. Until they are claimed the box stays full, so nothing can get lost.</summary>
public sealed class MysteryBoxPanel : SceneSingleton<MysteryBoxPanel>
{
    /// <summary>Of the dearest upgrade's price.</summary>
    const float Least = 3, Most = 4.5f;

    static readonly PopupMark mark = new();

    /// <summary>The opened box is up: cameras, and whoever else wants to show something, wait.</summary>
    public static bool IsShowed { get => mark.IsUp; private set => mark.IsUp = value; }

    /// <summary>With whether there are coins in it.</summary>
    public static event Action<bool>? OnShowEvent, OnCloseEvent;

    public SceneObject? inputBlocker;
    public List<GuiRectAnim> popupRectAnims = [];
    public List<GuiImageAnim> popupImageAnims = [];

    /// <summary>Objects that are hidden whenever the box comes, and those that show the coins.</summary>
    public List<SceneObject> rewardsContent = [], coinsContent = [];
    public UiText? rewardCoinsText;

    /// <summary>The finds that make up the sum, and how much of it each is.</summary>
    public List<UiText> findTexts = [];
    public float[] findShares = [0.2f, 0.3f, 0.5f];

    bool inited;

    /// <summary>The sum that the player has been shown, up to the moment in which it is his: whoever comes back to the box finds the same.</summary>
    static int coinsRewardValue { get => Prefs.GetInt("MysteryBoxCoins"); set => Prefs.SetInt("MysteryBoxCoins", value); }

    protected override void OnCreated()
    {
        base.OnCreated();
        Init();
    }

    protected override void OnDestroyed()
    {
        NewCarCounterManager.CarManagerInitialized -= PrepareAndShowPopup;
        GameManager.Instance?.OnGameInited.Remove(GameInited);
    }

    public void Init()
    {
        if (inited)
            return;
        inited = true;
        popupRectAnims.HideImmediately();
        popupImageAnims.HideImmediately();
        Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>Opens the box as soon as the game and its vehicles are there. Does nothing while it is open.</summary>
    public void ShowPanel()
    {
        if (IsShowed)
            return;
        Init();
        IsShowed = true;
        inputBlocker.OrNull()?.SetActive(true);
        if (GameManager.Instance is { IsInited: false } game)
            game.OnGameInited.Add(GameInited);
        else
            GameInited();
    }

    public void GameInited()
    {
        GameManager.Instance?.OnGameInited.Remove(GameInited);
        if (NewCarCounterManager.Instance is { IsInitialized: false })
            NewCarCounterManager.CarManagerInitialized += PrepareAndShowPopup;
        else
            PrepareAndShowPopup();
    }

    public void PrepareAndShowPopup()
    {
        NewCarCounterManager.CarManagerInitialized -= PrepareAndShowPopup;
        if (coinsRewardValue == 0)
            coinsRewardValue = Rounding.ToInt(Dice.Real(Least, Most) * Upgrades.DearestPrice);
        Write(rewardCoinsText, coinsRewardValue);
        int rest = coinsRewardValue;
        for (int i = 0; i < findTexts.Count; i++)
        {
            int find = i == findTexts.Count - 1 ? rest : (int)(coinsRewardValue * findShares[i]);
            rest -= find;
            Write(findTexts[i], find, "+");
        }
        rewardsContent.SetActive(false);
        coinsContent.SetActive(true);
        popupRectAnims.Show();
        popupImageAnims.Show();
        Events.Raise(OnShowEvent, coinsRewardValue > 0);
    }

    public void ClaimRewardAndClose()
    {
        if (!IsShowed)
            return;
        inputBlocker.OrNull()?.SetActive(false);
        bool hasCoins = coinsRewardValue > 0;
        if (hasCoins)
        {
            CoinFlight.From(Transform);
            CoinsManager.Instance?.AddCoins(coinsRewardValue, forceSave: true, withAnim: true);
            Report.Write("MysteryBox", ("coins", coinsRewardValue));
        }
        popupRectAnims.Hide();
        popupImageAnims.Hide();
        IsShowed = false;
        Events.Raise(OnCloseEvent, hasCoins);
        coinsRewardValue = 0;
    }

    static void Write(UiText? text, int coins, string sign = "")
    {
        if (Alive(text))
            text.Text = sign + Digits.Grouped(coins);
    }

    internal static void Reset() => OnShowEvent = OnCloseEvent = null;
}
