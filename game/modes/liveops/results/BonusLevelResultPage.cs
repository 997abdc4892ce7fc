using System.Globalization;
using Hurtle.Results;
using Hurtle.Screens;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.LiveOps;

/// <summary>What a live-ops level without missions has brought. The level says so; it is asked a moment after the result board came.</summary>
public interface IBonusEarnings
{
    /// <summary>Coins, before anything multiplies them.</summary>
    int Collected { get; }

    /// <summary>How often they count; below 1 stands for 1.</summary>
    int Multiplier { get; }
}

/// <summary>What a treatment has brought. It pays at least a little, however it went.</summary>
public interface ITreatmentEarnings
{
    int Collected { get; }

    /// <summary>How much of it was done, 0 to 1.</summary>
    float Progress { get; }
}

/// <summary>
/// After a bonus level, or a doctor's treatment: the collected coins times the level's multiplier, and what the earnings upgrade adds. A
/// needle says how often the second key pays all that.
/// </summary>
public sealed class BonusLevelResultPage : LiveOpsPage<BonusLevelResultPage>
{
    /// <summary>Seconds of game time in which one sees where the needle has stopped.</summary>
    const float NeedleInSight = 0.625f;

    /// <summary>A treatment pays no less, and this part of it as bonus.</summary>
    const int LeastReward = 100;
    static readonly (float Least, float Most) bonusPart = (0.5f, 0.75f);

    public MultiplierIndicator? multiplierIndicator;
    public GuiRectAnim? multiplierContentAnim;

    /// <summary>Whoever comes back from here may be asked how he likes the game.</summary>
    public bool forceRateMe = true;

    /// <summary>What cheers a treatment that was done to its end.</summary>
    public SceneObject? winParticle;

    /// <summary>The collected coins, how often they count, and the two parts of the payout.</summary>
    public UiText? collectedCoinsTxt, collectedMultiplierTxt, collectedRewardTxt, collectedBonusTxt;

    ITreatmentEarnings? treatment;
    IBonusEarnings? level;
    int collected;
    float? bonusShare;
    bool isAsked, isMultiplying;

    public int totalMultiplier { get; private set; } = 1;

    /// <summary>Who has run out of patience goes home with his pain.</summary>
    protected override bool IsCheered => treatment?.Progress >= 1 || treatment is null && collected > 0;

    protected override bool IsMultiplied => isMultiplying;

    protected override void Count()
    {
        if (!isAsked)
        {
            isAsked = true;
            treatment = Find.First<ITreatmentEarnings>(inactiveToo: true);
            level = treatment is null ? Find.First<IBonusEarnings>(inactiveToo: true) : null;
        }
        collected = treatment is not null ? Math.Max(treatment.Collected, LeastReward) : Math.Max(level?.Collected ?? 0, 0);
        totalMultiplier = Math.Max(level?.Multiplier ?? 1, 1);
        if (treatment is null)
        {
            totalReward = (int)Math.Min((long)collected * totalMultiplier, int.MaxValue);
            totalBonus = Rounding.ToInt((Upgrades.Current?.CoinsMultiplier ?? 0) * collected);
            return;
        }
        float part = bonusShare ??= Dice.Looks.Real(bonusPart.Least, bonusPart.Most);
        totalReward = (int)(collected * (1 - part));
        totalBonus = (int)(part * collected);
    }

    protected override void Fill()
    {
        if (treatment is not null && IsCheered)
            winParticle.OrNull()?.SetActive(true);
        Write(collectedCoinsTxt, Digits.Grouped(collected));
        Write(collectedMultiplierTxt, string.Format(CultureInfo.InvariantCulture, multiplierFormat, totalMultiplier));
        Write(collectedRewardTxt, Digits.Grouped(totalReward));
        Write(collectedBonusTxt, Digits.Grouped(totalBonus));
        multiplierIndicator.OrNull()?.StartCounter(totalGetReward);
        if (forceRateMe)
            RateMeController.Instance?.TryForceRateMeOnNextAttempt();
    }

    protected override void ShowKeys()
    {
        base.ShowKeys();
        multiplierContentAnim.OrNull()?.Show();
    }

    protected override void HideKeys()
    {
        multiplierContentAnim.OrNull()?.Hide();
        base.HideKeys();
    }

    public override void ButtonGet()
    {
        if (!isMultiplying)
            base.ButtonGet();
    }

    public override void ButtonVideoAd()
    {
        if (isMultiplying)
            return;
        if (!needToAddResultCoins || multiplierIndicator.OrNull() is not { MultiplierTypeID: > 0 } needle)
        {
            base.ButtonVideoAd();
            return;
        }
        Core.Audio?.Play("Button_Click");
        isMultiplying = true;
        needle.StopCounter(playIndexAnim: true);
        ShowVideoReward(needle.GetCurrentMultiplier());
        Later(Finish, NeedleInSight);
    }

    void Finish()
    {
        isMultiplying = false;
        PayMultiplied();
    }

    protected override void GoOn() => GameManager.Instance?.ButtonExitLiveOps(playButtonSound: true);
}
