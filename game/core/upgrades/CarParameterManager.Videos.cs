namespace Hurtle;

/// <summary>Which button offers its next level for a video instead: one at random of those that the player can't pay, or all of them.</summary>
public sealed partial class CarParameterManager
{
    readonly bool[] videoOffers = new bool[3];

    void DrawVideoOffers(int buttonDownIndex)
    {
        bool mayOffer = PomkPluginsBinding.IsReady && !PomkPluginsBinding.isInReview;
        if (RemoteValue.GetParameter("_GAME_FORCE_UPGRADE_FOR_VIDEO", false))
        {
            for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
                videoOffers[(int)which] = mayOffer && IsCandidate(which) && HasVideo(which);
            return;
        }
        // The offer stays where it is, unless the upgrade that was just bought can't be paid again.
        if (buttonDownIndex >= 0 && IsAffordable((Upgrade)buttonDownIndex))
            return;
        Array.Clear(videoOffers);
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
                videoOffers[(int)which] = true;
    }

    bool IsCandidate(Upgrade which) => !IsAffordable(which) && TrackOf(which).Overall < MaxEngineUpgradesLevels;
    bool IsAffordable(Upgrade which) => CoinsManager.Instance is { } coins && coins.HasCoins(GetPrice(TrackOf(which).Overall));
    bool HasVideo(Upgrade which) => PomkPluginsBinding.Instance is { } binding && binding.IsVideoAvailable(TrackOf(which).Video);
}
