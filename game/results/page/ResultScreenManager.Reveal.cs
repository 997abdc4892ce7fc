using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Input;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Results;

/// <summary>The page's show: the distance, the reward and the bonus count up, then the keys come. A touch hurries it.</summary>
public sealed partial class ResultScreenManager
{
    const float PanelPause = 0.375f;

    /// <summary>Seconds until the collect key comes, unless a remote value says otherwise.</summary>
    public float COLLECT_BUTTON_DELAY_DEFAULT = 0.75f;

    /// <summary>Numbers count up; else they jump. The bar can be forced to grow all the same.</summary>
    public bool showAnimations, forceShowProgressBarAnim;

    /// <summary>The multiplier comes with the distance, not after the coins.</summary>
    public bool showMultiplierWithDistance;

    /// <summary>Seconds that a count may last.</summary>
    public float distanceAnimDuration = 0.5f, rewardAnimDuration = 0.25f, bonusAnimDuration = 0.25f;

    /// <summary>Real seconds before the bar grows, and after.</summary>
    public float barPointerDelay, barPointerEndDelay;

    public UiText? distanceTxt, rewardTxt, bonusTxt;

    /// <summary>The text that says how far the run could have gone.</summary>
    public UiText? trackLenghtTxt;

    /// <summary>Parts of the page, each of which slides in at its time.</summary>
    public GuiRectAnim? distanceAnim, rewardAnim, bonusAnim, hiscoreAnim, downGradientAnim, multiplierContentAnim, startResultScreenAnimation;
    public List<GuiRectAnim> superHeroGUI = [];
    public GuiImageAnim? levelWinBgAnim;

    /// <summary>The card that holds all of it. Where the page waits at first, it does so too: the player is to be seen.</summary>
    public GuiRectAnim? cardAnim;

    /// <summary>Shown after a won run, and shown after any other.</summary>
    public SceneObject? slappingHero, yellowBar;

    /// <summary>The way to the goal: it fills, and a vehicle rides on it from one end to the other.</summary>
    public Bar? progressBarImageFill;
    public Transform? barPointer, barPointer0, barPointer1;

    /// <summary>The vehicle on the bar, whole, and as it ended.</summary>
    public SceneObject? barPointerNormal, barPointerCrash;

    /// <summary>The picture that lights up when the goal is reached.</summary>
    public Graphic? barTargetEnabled;

    /// <summary>Animations that play as the bar begins to grow, and at the goal.</summary>
    public List<AnimatedObject> barStartAnims = [], barEndAnims = [];

    /// <summary>Three stars, and how each appears; for builds that award them.</summary>
    public List<SceneObject> starsReachedObjects = [];
    public List<AnimatedObject> starsAnims = [];

    /// <summary>How many stars the run has reached.</summary>
    [NotStored] public int reachedStars;

    Routine? boardAnimation;

    IEnumerator BoardAnimation()
    {
        Events.Raise(OnResultPageShowEvent, finishedLevel);
        ShowCrash(false);
        slappingHero.OrNull()?.SetActive(finishedLevel);
        yellowBar.OrNull()?.SetActive(!finishedLevel);
        if (!finishedLevel)
            levelWinBgAnim.OrNull()?.HideImmediately();
        if (GameRules.Now.ResultPause > 0)
        {
            winObject.OrNull()?.SetActive(false);
            yield return null;   // the board has sent for the card by now
            cardAnim.OrNull()?.HideImmediately();
            yield return Wait.Seconds(GameRules.Now.ResultPause);
            winObject.OrNull()?.SetActive(finishedLevel);
            ShowLoser(!finishedLevel, awaitsCard: false);
            cardAnim.OrNull()?.Show();
        }
        if (finishedLevel && Alive(slappingHero))
            yield return Wait.Seconds(3.2f);
        do
            yield return null;
        while (FinishTarget.IsShredding);

        if (finishedLevel)
            levelWinBgAnim.OrNull()?.Show();
        bool hasHud = DebugController.GetDebugValue(DebugValueType.HUD_ENABLED);
        if (hasHud)
            yield return Announce();
        skip = RemoteValue.GetParameter("_GAME_END_ENABLED_AUTOSKIP", !showAnimations);
        waitForReleaseInput = Controls.PointerHeld;
        ShowWay(0);
        yield return null;
        if (!hasHud)
        {
            yield return CollectByTouch();
            yield break;
        }
        CheckInput();
        if (!skip)
            yield return Wait.Seconds(0.125f);
        yield return RevealDistance();
        yield return RevealCoins();
        hiscoreAnim.OrNull()?.Show();
        ShowStars();
        yield return RevealButtons();
    }

    IEnumerator Announce()
    {
        if (finishedLevel && Alive(startResultScreenAnimation))
        {
            startResultScreenAnimation.Object.SetActive(true);
            startResultScreenAnimation.Show();
            yield return Wait.Seconds(GameRules.Now.ResultAnnouncement);
            startResultScreenAnimation.Hide();
        }
        foreach (var anim in superHeroGUI)
        {
            anim.Object.SetActive(true);
            anim.Show();
        }
    }

    /// <summary>Without the HUD a touch anywhere collects.</summary>
    IEnumerator CollectByTouch()
    {
        BoardManager.Instance?.HideBoard();
        while (waitForReleaseInput && Controls.AnyHeld)
            yield return null;
        while (!Controls.PointerPressed)
            yield return null;
        ButtonGet();
    }

    IEnumerator RevealDistance()
    {
        const float Step = 220 * Clock.FixedStep;   // metres a frame
        int step = Rounding.ToInt(Step);
        float seconds = totalDistance / (float)step / 60;
        if (seconds > distanceAnimDuration)
            step = Rounding.ToInt(seconds / distanceAnimDuration * Step);
        (pitchMark, pitch) = (false, 1);
        if (barPointerDelay > 0.001f)
            yield return Wait.RealSeconds(barPointerDelay);
        foreach (var anim in barStartAnims)
            anim.Enable();
        if (showMultiplierWithDistance)
            ShowMultiplier();
        if (Alive(distanceAnim))
        {
            distanceAnim.Show();
            ReserveRoom(distanceTxt, Digits.Grouped(totalDistance));
            bool isForced = forceShowProgressBarAnim && !showAnimations;
            skip &= !isForced;
            yield return CountUp(totalDistance, step, metres =>
            {
                ShowDistance(metres);
                ShowWay(Progress01(metres));
            });
            skip |= isForced;
        }
        ShowDistance(totalDistance);
        if (Alive(trackLenghtTxt))
            trackLenghtTxt.Text = FormattableString.Invariant($"{(int)RouteLength.length}m");
        ShowWay(Progress01());
        if (finishedLevel)
            foreach (var anim in barEndAnims)
                anim.Enable();
        else
            ShowCrash(true);
        if (barPointerEndDelay > 0.001f)
            yield return Wait.RealSeconds(barPointerEndDelay);
    }

    IEnumerator RevealCoins()
    {
        downGradientAnim.OrNull()?.Show();
        levelVariantBar.OrNull()?.Show(0.75f);
        yield return Reveal(rewardAnim, rewardTxt!, totalReward, rewardAnimDuration);
        yield return Reveal(bonusAnim, bonusTxt!, totalBonus, bonusAnimDuration);
    }

    IEnumerator Reveal(GuiRectAnim? panel, UiText text, int coins, float longest)
    {
        const int Step = 25;   // coins a frame
        panel.OrNull()?.Show();
        ReserveRoom(text, Digits.Grouped(coins));
        if (!skip)
            yield return Wait.RealSeconds(PanelPause);
        float seconds = coins / (float)Step / 60;
        pitch = 1;
        yield return CountUp(coins, seconds > longest ? Rounding.ToInt(seconds / longest * Step) : Step, value => text.Text = Digits.Grouped(value));
        text.Text = Digits.Grouped(coins);
    }

    void ShowStars()
    {
        if (!finishedLevel || starsReachedObjects.Count == 0)
            return;
        LevelSelectController.Instance?.SetReachedStars(reachedStars);
        for (int i = 0; i < starsReachedObjects.Count; i++)
            starsReachedObjects[i].SetActive(reachedStars > i);
        foreach (var anim in starsAnims)
            anim.Enable();
    }
}
