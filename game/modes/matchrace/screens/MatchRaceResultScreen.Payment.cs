using Hurtle.Screens;

namespace Hurtle.Modes.MatchRace;

/// <summary>What the keys do. Each pays the race once and leads to the next one; the first that is pressed counts.</summary>
public sealed partial class MatchRaceResultScreen : IVideoReward
{
    const float NeedleJump = 1.25f;

    bool needToAddResultCoins, isMultiplying;

    /// <summary>Collects the coins: for the collect key.</summary>
    public void ButtonGet()
    {
        if (!needToAddResultCoins || isMultiplying)
            return;
        Core.Audio?.Play("Button_Click");
        Pay(EventManager.EventType.RESULT_GET, (uint)coinsTotal, 1);
        CoinFlight.From(getButtonAnim.Transform);
        Leave();
    }

    /// <summary>Stops the needle, and pays as many times as it says.</summary>
    public void CoinsButtonVideoAd()
    {
        if (!needToAddResultCoins || isMultiplying)
            return;
        followsNeedle?.Stop();
        boardAnimation?.Stop();
        Core.Audio?.Play("Button_Click");
        if (multiplierIndicator.MultiplierTypeID <= 0)
        {
            CoinsButtonVideoAdAction();
            return;
        }
        isMultiplying = true;
        multiplierIndicator.StopCounter(playIndexAnim: true);
        SetCoinsVideoMultiplier(multiplierIndicator.GetCurrentMultiplier());
        Later(CoinsButtonVideoAdAction, NeedleJump);
    }

    void CoinsButtonVideoAdAction()
    {
        AddCoinsForVideo(EventManager.EventType.RESULT_GET, withAnim: false);
        CoinFlight.From(coinsVideoButtonAnim.Transform);
        Leave();
    }

    void AddCoinsForVideo(EventManager.EventType type, bool withAnim) => Pay(type, coinsTotalVideoReward, coinsCurrentVideoMultiplier, withAnim);

    void Pay(EventManager.EventType type, uint coins, int multiplier, bool withAnim = false)
    {
        if (!needToAddResultCoins)
            return;
        needToAddResultCoins = false;
        CoinsManager.Settle();
        CoinsManager.Instance?.AddCoins(coins, forceSave: true, withAnim);
        EventManager.LogGetCoinsEvent(type, coins, multiplier);
    }

    static void Leave()
    {
        GameManager.Instance?.PrepareRateMeOrInterstitial();
        GameManager.Instance?.RestartLevel();
    }

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus is PomkPluginsBinding.BonusType.result_page or PomkPluginsBinding.BonusType.unlock_level;

    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus)
    {
        if (bonus == PomkPluginsBinding.BonusType.unlock_level)
            AddVideoReward();
        else
            CoinsAddVideoReward();
    }

    void IVideoReward.MissReward(PomkPluginsBinding.BonusType bonus)
    {
        if (bonus == PomkPluginsBinding.BonusType.unlock_level)
            VideoAdCancelOrFail();
        else
            CoinsVideoAdCancelOrFail();
    }

    /// <summary>A video was watched for the page: it pays times the needle, and the key for that goes.</summary>
    public void CoinsAddVideoReward()
    {
        followsNeedle?.Stop();
        multiplierIndicator.StopCounter(playIndexAnim: true);
        multiplierIndicator.DisableInputBlockers();
        coinsVideoButtonAnim.Hide();
        AddCoinsForVideo(EventManager.EventType.RESULT_MULTIPLIER, withAnim: true);
    }

    public void CoinsVideoAdCancelOrFail()
    {
        multiplierIndicator.StartCounter(isContinueAfterVideoFail: true);
        followsNeedle?.Stop();
        followsNeedle = Run(CoinsVideoMultiplierCor());
    }
}
