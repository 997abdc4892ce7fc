using Hurtle.Screens;

namespace Hurtle.Results;

/// <summary>What the keys do. Each pays the run once and leads to the next one; the first that is pressed counts.</summary>
public sealed partial class ResultScreenManager : IVideoReward
{
    bool isAnswered, isMultiplied, itsFreeRewardVideo, needToAddResultCoins = true, needToAddResultCoinsForVideo = true;

    /// <summary>False once another key was pressed: the run is paid, or about to be.</summary>
    bool MayAnswer()
    {
        if (isAnswered)
            return false;
        Core.Audio?.Play("Button_Click");
        return isAnswered = true;
    }

    /// <summary>Collects the coins: for the collect key.</summary>
    public void ButtonGet()
    {
        if (!MayAnswer())
            return;
        AddResultCoins(EventManager.EventType.RESULT_GET, withCoinsAnim: false);
        CoinFlight.From(getButtonAnim!.Transform);
        LeaveResult();
    }

    /// <summary>The multiplier key: stops the needle, and pays as many times as it says.</summary>
    public void ButtonVideoAd()
    {
        if (!MayAnswer())
            return;
        boardAnimation?.Stop();
        if (multiplierIndicator.OrNull() is not { MultiplierTypeID: > 0 } needle)
        {
            ButtonVideoAdAction();
            return;
        }
        needle.StopCounter(playIndexAnim: true);
        currentVideoMultiplier = needle.GetCurrentMultiplier();
        ShowVideoReward();
        isMultiplied = true;
        Later(ButtonVideoAdAction, 0.625f);
    }

    void ButtonVideoAdAction()
    {
        AddCoinsForVideo(EventManager.EventType.RESULT_GET, withCoinsAnim: false);
        CoinFlight.From(videoButtonAnim!.Transform);
        LeaveResult();
        SpendFreeVideo();
    }

    void SpendFreeVideo()
    {
        if (itsFreeRewardVideo)
            PomkPluginsBinding.Instance?.ResetResultScreenVideoCounter();
    }

    void LeaveResult()
    {
        CoinsManager.Settle();
        GameManager.Instance?.PrepareRateMeOrInterstitial();
        GameManager.Instance?.RestartLevel();
    }

    public void ButtonNextLevel() => LoadNextLevel();

    /// <summary>Takes the multiplied payout too, and goes on whatever the outcome was.</summary>
    public void LoadNextLevel()
    {
        if (!MayAnswer())
            return;
        SpendFreeVideo();
        AddCoinsForVideo(EventManager.EventType.RESULT_GET, withCoinsAnim: false);
        LeaveResult();
        LevelSelectController.Owed = Opening.NextLevel;
    }

    public void ButtonNextLevelForVideoSuccess() => LoadNextLevel();

    public void AddResultCoins(EventManager.EventType eventType, bool withCoinsAnim) =>
        Pay(ref needToAddResultCoins, eventType, (uint)Total, 1, withCoinsAnim);

    public void AddCoinsForVideo(EventManager.EventType eventType, bool withCoinsAnim) =>
        Pay(ref needToAddResultCoinsForVideo, eventType, totalVideoReward, currentVideoMultiplier, withCoinsAnim);

    static void Pay(ref bool isDue, EventManager.EventType eventType, uint coins, int multiplier, bool withCoinsAnim)
    {
        if (!isDue)
            return;
        isDue = false;
        CoinsManager.Instance?.AddCoins(coins, forceSave: true, withCoinsAnim);
        EventManager.LogGetCoinsEvent(eventType, coins, multiplier);
    }

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.result_page;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => AddVideoReward();
    void IVideoReward.MissReward(PomkPluginsBinding.BonusType bonus) => VideoAdCancelOrFail();

    /// <summary>A video was watched for the page: its sum comes on top, and the run can still be collected.</summary>
    public void AddVideoReward()
    {
        if (Alive(multiplierIndicator))
        {
            multiplierIndicator.StopCounter(playIndexAnim: true);
            multiplierIndicator.DisableInputBlockers();
        }
        multiplierContentAnim.OrNull()?.Show();
        videoButtonAnim!.Hide();
        AddCoinsForVideo(EventManager.EventType.RESULT_MULTIPLIER, withCoinsAnim: true);
    }

    public void VideoAdCancelOrFail()
    {
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.resultPage })
        {
            multiplierContentAnim.OrNull()?.Show();
            videoButtonAnim!.Show();
        }
        multiplierIndicator.OrNull()?.StartCounter(isContinueAfterVideoFail: true);
    }
}
