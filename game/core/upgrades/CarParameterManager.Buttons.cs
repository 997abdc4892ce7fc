using System.Globalization;
using Tumble.UI;

namespace Hurtle;

/// <summary>The three buttons of the play menu: what they show, and what a press does.</summary>
public sealed partial class CarParameterManager
{
    enum Upgrade { Engine = 0, Tires = 1, Earnings = 2 }

    /// <summary>Plain level texts beside the buttons.</summary>
    public UiText? engineVal, tiresVal, offlineEarningVal;

    public UpgradeButton? engineUpgradeButton, tiresUpgradeButton, offlineEarningsUpgradeButton;

    /// <summary>Pops up over a button whose level has risen.</summary>
    public HitPointAnim? levelUpAnim;

    /// <summary>From this level on the buttons let the player go back and forth between levels.</summary>
    public int downgradeFromLevelIndex = 50;

    bool isFirstUpdate = true;

    /// <summary>One upgrade as the buttons see it.</summary>
    readonly record struct Track(
        Upgrade Which, UpgradeButton? Button, int Overall, int Shown, int Reached, PomkPluginsBinding.BonusType Video, string Sound)
    {
        public bool HasReachedLevel => Which != Upgrade.Earnings;
    }

    int ShownEngineLevel => dontResetUpgradeLabel ? engineUpgradeIndex : EngineLevel;
    int ShownTiresLevel => dontResetUpgradeLabel ? tiresUpgradeIndex : TiresLevel;

    Track TrackOf(Upgrade which) => which switch
    {
        Upgrade.Engine => new(which, engineUpgradeButton.OrNull(), engineUpgradeIndex, ShownEngineLevel, maxUnlockedEngineUpgradeIndex,
            PomkPluginsBinding.BonusType.upgrade_engine, "Upgrade1"),
        Upgrade.Tires => new(which, tiresUpgradeButton.OrNull(), tiresUpgradeIndex, ShownTiresLevel, maxUnlockedBoostUpgradeIndex,
            PomkPluginsBinding.BonusType.upgrade_boost, "Upgrade2"),
        _ => new(which, offlineEarningsUpgradeButton.OrNull(), offlineEarningUpgradeIndex, offlineEarningUpgradeIndex, offlineEarningUpgradeIndex,
            PomkPluginsBinding.BonusType.upgrade_bonus, "Upgrade2"),
    };

    public void EngineUpgradeButtonAction() => Press(Upgrade.Engine);
    public void TiresUpgradeButtonAction() => Press(Upgrade.Tires);
    public void OfflineEarningsUpgradeButtonAction() => Press(Upgrade.Earnings);

    void Press(Upgrade which)
    {
        var track = TrackOf(which);
        if (track.Button is not { } button || track.Shown >= MaxEngineUpgradesLevels)
            return;
        if (button.state is UpgradeButton.State.forVideo or UpgradeButton.State.customizeForVideo)
        {
            Core.Audio?.Play("Button_Click");
            PomkPluginsBinding.Instance?.ShowVideo(track.Video);
            return;
        }
        if (CoinsManager.Instance is not { } coins || !coins.HasCoins(button.price, showAnimIfFalse: true))
        {
            Core.Audio?.Play("Button_Click_Inactive");
            button.PlayDontEnoughCoinsAnim(withCoinsManager: false);
            return;
        }
        // A level that was reached before and stepped back from is no level to buy.
        if (track.HasReachedLevel && track.Overall != track.Reached && !useUpgradesPerLevel)
            return;
        coins.SpendCoins(button.price);
        Raise(which);
        EventManager.LogEventUpgrade(which switch
        {
            Upgrade.Engine => EventManager.EventType.UPGRADE_ENGINE_FOR_COINS,
            Upgrade.Tires => EventManager.EventType.UPGRADE_BOOST_FOR_COINS,
            _ => EventManager.EventType.UPGRADE_BONUS_FOR_COINS,
        }, track.Overall + 2);
    }

    void Raise(Upgrade which)
    {
        if (which == Upgrade.Engine)
            ChangeEngineVal();
        else if (which == Upgrade.Tires)
            ChangeTiresVal();
        else
            ChangeOfflineEarningVal();
    }

    public void AddVideoEngineReward()
    {
        ChangeEngineVal();
        EventManager.LogEventUpgrade(EventManager.EventType.UPGRADE_ENGINE_FOR_VIDEO, engineUpgradeIndex + 1);
    }

    public void AddVideoBoostReward()
    {
        ChangeTiresVal();
        EventManager.LogEventUpgrade(EventManager.EventType.UPGRADE_BOOST_FOR_VIDEO, tiresUpgradeIndex + 1);
    }

    public void AddVideoBonusReward()
    {
        ChangeOfflineEarningVal();
        EventManager.LogEventUpgrade(EventManager.EventType.UPGRADE_BONUS_FOR_VIDEO, offlineEarningUpgradeIndex + 1);
    }

    /// <summary>Shows the levels of another career, without the show of a purchase.</summary>
    public void RefreshBoard()
    {
        isFirstUpdate = true;
        UpdateBoard();
    }

    /// <param name="buttonDownIndex">The upgrade whose level has just changed, else -1.</param>
    public void UpdateBoard(int buttonDownIndex = -1)
    {
        ShowPlain(engineVal, ShownEngineLevel);
        ShowPlain(tiresVal, ShownTiresLevel);
        ShowPlain(offlineEarningVal, offlineEarningUpgradeIndex);
        if (isFirstUpdate)
        {
            isFirstUpdate = false;
            ShowAtFirst(TrackOf(Upgrade.Engine));
            ShowAtFirst(TrackOf(Upgrade.Tires));
        }
        DrawVideoOffers(buttonDownIndex);
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
        {
            ShowLevel(TrackOf(which), buttonDownIndex == (int)which);
            ShowPrice(TrackOf(which));
        }
    }

    void ShowAtFirst(Track track)
    {
        if (track.Button is not { } button)
            return;
        button.SetLevel(useUpgradesPerLevel ? track.Shown : track.Reached, afterButtonDown: false);
        button.SetLevelTxt(useUpgradesPerLevel ? track.Shown : track.Overall);
        button.SetLevelChunks(useUpgradesPerLevel ? track.Shown : track.Overall);
    }

    void ShowLevel(Track track, bool wasPressed)
    {
        if (track.Button is not { } button)
            return;
        if (track.HasReachedLevel && track.Reached >= track.Overall && !useUpgradesPerLevel)
        {
            button.SetLevelTxt(track.Overall);
            button.SetLevelChunks(track.Shown);
            if (wasPressed)
                Core.Audio?.Play("Button_Click");
            return;
        }
        if (track.Which == Upgrade.Engine)
            maxUnlockedEngineUpgradeIndex = track.Overall;
        else if (track.Which == Upgrade.Tires)
            maxUnlockedBoostUpgradeIndex = track.Overall;
        button.SetLevel(track.Shown, wasPressed);
        if (!wasPressed)
            return;
        levelUpAnim.OrNull()?.Show(button.notificationPos);
        if (!Alive(button.overrideAudioEffect))
            Core.Audio?.Play(track.Sound);
        else if (SfxManager.AudioEnabled)
            button.overrideAudioEffect.Play();
    }

    void ShowPrice(Track track)
    {
        if (track.Button is not { } button)
            return;
        int price = GetPrice(track.Overall);
        bool isAffordable = CoinsManager.Instance is { } coins && coins.HasCoins(price);
        bool forVideo = !isAffordable && videoOffers[(int)track.Which];
        bool isCustom = track.HasReachedLevel && track.Reached >= downgradeFromLevelIndex - 1;
        if (isCustom)
            button.SetState(forVideo ? UpgradeButton.State.customizeForVideo : UpgradeButton.State.customizeForCoins,
                useUpgradesPerLevel || track.Overall < track.Reached);
        else
            button.SetState(forVideo ? UpgradeButton.State.forVideo : UpgradeButton.State.forCoins);
        button.SetGray(!forVideo && !isAffordable);
        button.SetPrice(price);
    }

    static void ShowPlain(UiText? text, int level)
    {
        if (Alive(text))
            text.Text = level.ToString(CultureInfo.InvariantCulture);
    }
}
