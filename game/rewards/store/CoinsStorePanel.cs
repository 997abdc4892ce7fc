using Hurtle.Audio;
using Hurtle.Screens;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Rewards;

/// <summary>Coins for a video, once for each load of "Main", and for a look at each of our other games.</summary>
public sealed partial class CoinsStorePanel : SceneSingleton<CoinsStorePanel>, IVideoReward
{
    /// <summary>Raised with the number of offers that wait.</summary>
    public static event Action<int>? NotificationDotChangedEvent;

    /// <summary>Seconds before it comes by itself, so that the player sees why.</summary>
    public float showDelay = 0.5f;

    /// <summary>Active from the press to the end: nothing else can be pressed.</summary>
    public SceneObject? blockInputObject;

    /// <summary>Texts with what the video pays. Without any there is no such offer.</summary>
    public List<UiText> rewardVideoCapacityTexts = [];
    public int rewardVideoMinValue = 500;

    bool isShowed, rewardVideoWasUsed;
    int rewardVideoValue = -1;
    BoardManager.Board boardToBack = BoardManager.Board.none;
    Action? rewardVideoSuccesAction, rewardVideoFailAction;

    public int RewardVideoValue => rewardVideoValue;
    public bool CanShowRewardVideo => rewardVideoValue > 0 && !rewardVideoWasUsed && !PomkPluginsBinding.isInReview;

    protected override void OnFirstFrame()
    {
        blockInputObject.OrNull()?.SetActive(false);
        if (rewardVideoCapacityTexts.Count > 0)
            PriceVideo();
        Run(InitWhenReady());
    }

    protected override void OnDestroyed() => StopListeningToVisits();

    void PriceVideo()
    {
        rewardVideoValue = SiblingVisits.RewardOf(rewardVideoMinValue);
        foreach (var text in rewardVideoCapacityTexts)
            text.Text = Sum(rewardVideoValue);
    }

    static string Sum(int coins) => "+" + Digits.Grouped(coins);

    public void ShowStore() => ShowStore(addDelay: false);

    public void ShowStore(bool addDelay)
    {
        if (isShowed || BoardManager.Instance is not { } boards
            || boards.CurrentBoard is BoardManager.Board.waitForPM or BoardManager.Board.gamePlay)   // it was pressed before a video or a run began
            return;
        isShowed = true;
        boardToBack = boards.CurrentBoard;
        blockInputObject.OrNull()?.SetActive(true);
        if (CanShowRewardVideo)
            PriceVideo();   // upgrades may have been bought since
        Stop(nameof(ShowCor));
        Run(ShowCor(addDelay));
    }

    IEnumerator ShowCor(bool addDelay)
    {
        if (addDelay && showDelay > 0)
            yield return Wait.Seconds(showDelay);
        if (BoardManager.Instance?.CurrentBoard == boardToBack)
        {
            BoardManager.Instance.ShowBoard(BoardManager.Board.coinsStore);
            yield break;
        }
        isShowed = false;   // a run has begun meanwhile
        blockInputObject.OrNull()?.SetActive(false);
    }

    public void HideStore()
    {
        if (!isShowed)
            return;
        isShowed = false;
        Stop(nameof(ShowCor));
        blockInputObject.OrNull()?.SetActive(false);
        // a film may have been awaited as it came: nobody may be led back to that
        BoardManager.Instance?.ShowBoard(boardToBack is not (BoardManager.Board.none or BoardManager.Board.waitForPM) ? boardToBack
            : GameManager.liveOps ? BoardManager.Board.liveOps_playMenu : BoardManager.Board.playMenu);
    }

    public void CloseStore()
    {
        if (!isShowed)
            return;
        Core.Audio?.Play("Button_Click");
        HideStore();
    }

    public void TryAddRewardVideoCoins(Action? succeeded, Action? failed)
    {
        if (rewardVideoWasUsed)
            return;
        (rewardVideoSuccesAction, rewardVideoFailAction) = (succeeded, failed);
        PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.coins_store);
    }

    public void RewardVideoCoinsSucces()
    {
        if (rewardVideoWasUsed)
            return;
        rewardVideoWasUsed = true;
        Pay(rewardVideoValue);
        var told = rewardVideoSuccesAction;
        rewardVideoSuccesAction = rewardVideoFailAction = null;
        told?.Invoke();
        RefreshNotificationDot();
    }

    public void RewardVideoCoinsFail()
    {
        rewardVideoWasUsed = false;
        var told = rewardVideoFailAction;
        rewardVideoSuccesAction = rewardVideoFailAction = null;
        told?.Invoke();
    }

    void Pay(int coins)
    {
        if (coins <= 0)
            return;
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pickupCoin);
        CoinFlight.From(Transform);
        CoinsManager.Instance?.AddCoins(coins, forceSave: true, withAnim: true);
        ShowRewardNotif(coins);
        Report.Write("CoinsStore", ("coins", coins));
    }

    public void RefreshNotificationDot() =>
        Events.Raise(NotificationDotChangedEvent, (CanShowRewardVideo ? 1 : 0) + crossPromoButtons.Count(static b => b.ButtonVisibleState && !b.ButtonInstalledState));

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.coins_store;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => RewardVideoCoinsSucces();
    void IVideoReward.MissReward(PomkPluginsBinding.BonusType bonus) => RewardVideoCoinsFail();

    internal static void Reset() => NotificationDotChangedEvent = null;
}
