namespace Hurtle;

/// <summary>Which button offers its next level for a video instead: one at random of those that the player can't pay, or all of them.</summary>
sealed class UpgradeVideos(IUpgrades upgrades)
{
    readonly bool[] offered = new bool[3];

    /// <summary>Who comes back to the menu from one of these finds the same films offered.</summary>
    public static bool StayAfter(BoardManager.Board board) =>
        board is BoardManager.Board.offlineEarnings or BoardManager.Board.rateMe or BoardManager.Board.waitForPM;

    public bool IsOffered(Upgrade which) => offered[(int)which];

    public static PomkPluginsBinding.BonusType PlacementOf(Upgrade which) => which switch
    {
        Upgrade.Engine => PomkPluginsBinding.BonusType.upgrade_engine,
        Upgrade.Tires => PomkPluginsBinding.BonusType.upgrade_boost,
        _ => PomkPluginsBinding.BonusType.upgrade_bonus,
    };

    /// <summary>The upgrade that a video was for; null if it was for something else.</summary>
    public static Upgrade? UpgradeOf(PomkPluginsBinding.BonusType placement)
    {
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
            if (PlacementOf(which) == placement)
                return which;
        return null;
    }

    /// <param name="pressed">The upgrade whose level has just changed, else -1.</param>
    public void Draw(int pressed)
    {
        bool mayOffer = PomkPluginsBinding.IsReady && !PomkPluginsBinding.isInReview;
        if (RemoteValue.GetParameter("_GAME_FORCE_UPGRADE_FOR_VIDEO", false))
        {
            for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
                offered[(int)which] = mayOffer && IsCandidate(which) && HasVideo(which);
            return;
        }
        // The offer stays where it is, unless the upgrade that was just bought can't be paid again.
        if (pressed >= 0 && IsAffordable((Upgrade)pressed))
            return;
        Array.Clear(offered);
        if (!mayOffer || !(HasVideo(Upgrade.Earnings) || HasVideo(Upgrade.Tires) || HasVideo(Upgrade.Engine)))
            return;
        int candidates = 0;
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
            if (IsCandidate(which))
                candidates++;
        if (candidates == 0)
            return;
        int chosen = Dice.Whole(0, candidates);
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
            if (IsCandidate(which) && chosen-- == 0)
                offered[(int)which] = true;
    }

    bool IsCandidate(Upgrade which) => !IsAffordable(which) && upgrades.CanRise(which);
    bool IsAffordable(Upgrade which) => CoinsManager.Instance is { } coins && coins.HasCoins(upgrades.PriceOf(which));
    static bool HasVideo(Upgrade which) => PomkPluginsBinding.Instance is { } binding && binding.IsVideoAvailable(PlacementOf(which));
}
