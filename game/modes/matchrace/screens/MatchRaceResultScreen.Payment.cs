using Hurtle.Screens;

namespace Hurtle.Modes.MatchRace;

/// <summary>What the keys do. Each pays the race once and leads to the next one; the first that is pressed counts.</summary>
public sealed partial class MatchRaceResultScreen : IVideoReward
{
    const float NeedleJump = 1.25f;

    bool needToAddResultCoins, isAnswered, isMultiplying;

    /// <summary>False once a key was pressed: it leads on.</summary>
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
        if (MayAnswer())
            Collect(getButtonAnim, (uint)coinsTotal, 1);
    }

    /// <summary>Stops the needle, and pays as many times as it says.</summary>
    public void CoinsButtonVideoAd()
    {
        if (!MayAnswer())
            return;
        followsNeedle?.Stop();
        boardAnimation?.Stop();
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

    void CoinsButtonVideoAdAction() => Collect(coinsVideoButtonAnim, coinsTotalVideoReward, coinsCurrentVideoMultiplier);

    /// <summary>Leads to the next race, also if a video has paid this one.</summary>
    void Collect(GuiRectAnim key, uint coins, int multiplier)
    {
        if (needToAddResultCoins)
        {
            Pay(EventManager.EventType.RESULT_GET, coins, multiplier);
            CoinFlight.From(key.Transform);
        }
        GameManager.Instance?.PrepareRateMeOrInterstitial();
        GameManager.Instance?.RestartLevel();
    }

    void Pay(EventManager.EventType type, uint coins, int multiplier, bool withAnim = false)
    {
        if (!needToAddResultCoins)
            return;
        needToAddResultCoins = false;
        CoinsManager.Settle();
        CoinsManager.Instance?.AddCoins(coins, forceSave: true, withAnim);
        EventManager.LogGetCoinsEvent(type, coins, multiplier);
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
        Pay(EventManager.EventType.RESULT_MULTIPLIER, coinsTotalVideoReward, coinsCurrentVideoMultiplier, withAnim: true);
    }

    public void CoinsVideoAdCancelOrFail()
    {
        multiplierIndicator.StartCounter(isContinueAfterVideoFail: true);
        followsNeedle?.Stop();
        followsNeedle = Run(CoinsVideoMultiplierCor());
    }
}
