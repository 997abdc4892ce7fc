using Hurtle.Screens;
using Tumble.UI;

namespace Hurtle;

/// <summary>The three buttons of the play menu as they are authored; <see cref="UpgradeOffers"/> and <see cref="UpgradeMenu"/> lead them.</summary>
public sealed partial class CarParameterManager : IVideoReward
{
    /// <summary>Texts beside the buttons with the plain levels.</summary>
    public UiText? engineVal, tiresVal, offlineEarningVal;

    public UpgradeButton? engineUpgradeButton, tiresUpgradeButton, offlineEarningsUpgradeButton;

    /// <summary>The sign that pops up over a button whose level has risen.</summary>
    public HitPointAnim? levelUpAnim;

    /// <summary>From this level on the buttons let the player go back and forth between levels.</summary>
    public int downgradeFromLevelIndex = 50;

    /// <summary>The first run of every level goes without the upgrade buttons.</summary>
    public bool hideUpgradesButtonsOnEveryNewLevel;

    /// <summary>Up to so many ended runs the menu holds nothing but the upgrade buttons.</summary>
    public int showPlayMenuWithOnlyUpgradeButtonsAtAttemptsEnd;

    UpgradeOffers offers = null!;
    UpgradeMenu menu = null!;

    internal UpgradeButton? ButtonOf(Upgrade which) => which switch
    {
        Upgrade.Engine => engineUpgradeButton.OrNull(),
        Upgrade.Tires => tiresUpgradeButton.OrNull(),
        _ => offlineEarningsUpgradeButton.OrNull(),
    };

    public void EngineUpgradeButtonAction() => offers.Press(Upgrade.Engine);
    public void TiresUpgradeButtonAction() => offers.Press(Upgrade.Tires);
    public void OfflineEarningsUpgradeButtonAction() => offers.Press(Upgrade.Earnings);

    /// <summary>Shows the levels of another career, without the show of a purchase.</summary>
    public void RefreshBoard() => offers.Refresh();

    /// <param name="buttonDownIndex">The upgrade whose level has just changed, else -1.</param>
    /// <param name="keepsVideos">The same films stay offered.</param>
    public void UpdateBoard(int buttonDownIndex = -1, bool keepsVideos = false) => offers.Update(buttonDownIndex, keepsVideos);

    internal void ShowPrices() => offers.ShowPrices();

    public void AddVideoEngineReward() => GiveForVideo(Upgrade.Engine);
    public void AddVideoBoostReward() => GiveForVideo(Upgrade.Tires);
    public void AddVideoBonusReward() => GiveForVideo(Upgrade.Earnings);

    void GiveForVideo(Upgrade which)
    {
        Raise(which);
        EventManager.LogEventUpgrade(which, forVideo: true, PaidLevelOf(which) + 1);
    }

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => UpgradeVideos.UpgradeOf(bonus) is not null;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => GiveForVideo(UpgradeVideos.UpgradeOf(bonus)!.Value);
}
