/*
 * Pays coins for a video and for a first look at each sibling game, and leaves the showing to
 * listeners such as MoreGamesPanel. The first frame sets both prices; InitCrossPromoButtons then
 * settles the order of games and announces the first unpaid one. A request stores its caller's two
 * callbacks, and the outcome comes back later through DisplayAppController's events or
 * IVideoReward. Which games have paid is kept in SiblingVisits, shared with CoinsStorePanel, while
 * the used video is remembered only in this instance.
 */
using Hurtle.Audio;
using Hurtle.Services;

namespace Hurtle.Rewards;

/// <summary>
/// Coins for a look at our other games, and for a video, where a scene has them outside the coins store. Whoever presses there tells what shall
/// happen after it.
/// </summary>
public sealed class MoreGamesController : SceneSingleton<MoreGamesController>, IVideoReward
{
    /// <summary>The first game that can still be earned, and what it pays. Null and -1: there are no such offers.</summary>
    public static event Action<DisplayAppCrossPromoInfo?, int>? CrossPromoInitedEvent;

    public int rewardVideoMinValue = 500, crossPromoRewardMinValue = 500;

    /// <summary>Games that are offered first, in this order.</summary>
    public List<DisplayAppEnumType> crossPromoOrder = [];

    bool rewardVideoWasUsed, openingAppCanAddCoins;
    /// <summary>
    /// Anything but NONE means that a visit begun here is still open. DisplayAppController's events
    /// also report visits that the coins store began, and this tells them apart.
    /// </summary>
    DisplayAppEnumType openingAppType = DisplayAppEnumType.NONE;
    (Action? Succeeded, Action? Failed) video, visit;

    public int RewardVideoValue { get; private set; } = -1;
    public int CrossPromoRewardValue { get; private set; } = -1;
    public bool CanShowRewardVideo => RewardVideoValue > 0 && !rewardVideoWasUsed && !PomkPluginsBinding.isInReview;

    protected override void OnFirstFrame()
    {
        // Both prices come before the announcement, whose listeners read them; until then they are
        // -1. With a dearest upgrade of 7,000, 1.5 times that is 10,500, rounded down to 10,000;
        // with one of 300, 450 loses to the minimum of 500.
        RewardVideoValue = SiblingVisits.RewardOf(rewardVideoMinValue);
        CrossPromoRewardValue = SiblingVisits.RewardOf(crossPromoRewardMinValue);
        PomkPluginsBinding.WhenReady(this, InitCrossPromoButtons);
    }

    protected override void OnDestroyed()
    {
        DisplayAppController.AppDisplayedEvent -= UnlockCrossPromo;
        DisplayAppController.AppFailDisplayedEvent -= UnlockCrossPromoFail;
    }

    public void InitCrossPromoButtons()
    {
        if (PomkPluginsBinding.isInReview || !DisplayAppController.IsCrossPromoEnabled)
        {
            Events.Each(CrossPromoInitedEvent, static h => h(null, -1));
            return;
        }
        crossPromoOrder = SiblingVisits.OrderOf(crossPromoOrder, nameof(MoreGamesController));
        if (crossPromoOrder.Count > 0)
        {
            DisplayAppController.AppDisplayedEvent += UnlockCrossPromo;
            DisplayAppController.AppFailDisplayedEvent += UnlockCrossPromoFail;
        }
        var first = GetFirstLockedCrossPromoSettingsInfo();
        Events.Each(CrossPromoInitedEvent, h => h(first, CrossPromoRewardValue));
    }

    public bool IsCrossPromoUnlocked(DisplayAppEnumType app) => crossPromoOrder.Count > 0 && SiblingVisits.IsPaid(app);
    public bool IsCrossPromoInQueue(DisplayAppEnumType app) => app != DisplayAppEnumType.NONE && crossPromoOrder.Contains(app);

    public DisplayAppEnumType GetFirstLockedCrossPromoType()
    {
        // FindIndex gives -1 when every game has paid or the list is empty, and the answer is then
        // NONE.
        int at = crossPromoOrder.FindIndex(app => !IsCrossPromoUnlocked(app));
        return at < 0 ? DisplayAppEnumType.NONE : crossPromoOrder[at];
    }

    public DisplayAppCrossPromoInfo? GetFirstLockedCrossPromoSettingsInfo() =>
        DisplayAppCrossPromoConfig.Instance.GetAppSettingsInfo(GetFirstLockedCrossPromoType());

    /// <param name="canAddCoins">Else the look counts, and pays nothing.</param>
    public void OpenCrossPromo(DisplayAppEnumType appType, bool canAddCoins, Action? succeeded, Action? failed)
    {
        if (!IsCrossPromoInQueue(appType))
            return;
        // Stored before the page opens, so that an outcome finds them. A second visit replaces the
        // callbacks of one still open.
        visit = (succeeded, failed);
        (openingAppType, openingAppCanAddCoins) = (appType, canAddCoins);
        DisplayAppController.DisplayAppPage(appType, "more_games");
    }

    /// <summary>The game that the player has seen counts: he may have pressed another card while it came.</summary>
    public void UnlockCrossPromo(DisplayAppEnumType app)
    {
        // The game seen needn't be the one pressed last: after A, then B, a look at A pays for A
        // and answers B's callbacks. A game that has paid before ends as not succeeded.
        bool isNew = app != DisplayAppEnumType.NONE && openingAppType != DisplayAppEnumType.NONE && !IsCrossPromoUnlocked(app);
        if (isNew)
        {
            SiblingVisits.MarkPaid(app);
            if (openingAppCanAddCoins)
                Pay(CrossPromoRewardValue);
        }
        EndVisit(isNew);
    }

    public void UnlockCrossPromoFail(DisplayAppEnumType app) => EndVisit(succeeded: false);

    void EndVisit(bool succeeded)
    {
        (openingAppType, openingAppCanAddCoins) = (DisplayAppEnumType.NONE, false);
        Answer(ref visit, succeeded);
    }

    public void TryAddRewardVideoCoins(Action? succeeded, Action? failed)
    {
        if (rewardVideoWasUsed)
            return;
        video = (succeeded, failed);
        PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.more_games);
    }

    public void RewardVideoCoinsSucces()
    {
        if (rewardVideoWasUsed)
            return;
        // Set before the callback runs, so that a refresh in it already finds CanShowRewardVideo
        // false and hides the key.
        rewardVideoWasUsed = true;
        Pay(RewardVideoValue);
        Answer(ref video, succeeded: true);
    }

    public void RewardVideoCoinsFail()
    {
        rewardVideoWasUsed = false;
        Answer(ref video, succeeded: false);
    }

    static void Pay(int coins)
    {
        if (coins <= 0)
            return;
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pickupCoin);
        CoinsManager.Instance?.AddCoins(coins, forceSave: true, withAnim: true);
    }

    /// <summary>
    /// Taken by ref so that the caller's own field is emptied, not a copy.
    /// </summary>
    static void Answer(ref (Action? Succeeded, Action? Failed) asked, bool succeeded)
    {
        var told = succeeded ? asked.Succeeded : asked.Failed;
        // Emptied before the call: a callback that starts another request would otherwise lose the
        // pair it has just stored.
        asked = default;
        told?.Invoke();
    }

    /// <summary>
    /// Claims only the bonus that TryAddRewardVideoCoins asks for; CoinsStorePanel answers for
    /// coins_store.
    /// </summary>
    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.more_games;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => RewardVideoCoinsSucces();
    void IVideoReward.MissReward(PomkPluginsBinding.BonusType bonus) => RewardVideoCoinsFail();

    /// <summary>
    /// A static event outlives the scene's instance, and its handlers with it, until they are
    /// dropped here.
    /// </summary>
    internal static void Reset() => CrossPromoInitedEvent = null;
}
