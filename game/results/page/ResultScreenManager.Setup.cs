using System.Globalization;
using Talvori.UI;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Results;

/// <summary>The first showing: the run is counted, and every text of the page filled.</summary>
public sealed partial class ResultScreenManager
{
    const int DEFAULT_MULTIPLIER_MIN = 3, DEFAULT_MULTIPLIER_MAX = 4;

    /// <summary>Shown after a won run, and shown after any other.</summary>
    public SceneObject? winObject, failObject;

    /// <summary>What lies behind the card of a lost run, and comes with it.</summary>
    public SceneObject? failShade;
    public GuiImageAnim? winImageAnimObject;
    public LevelVariantBar? levelVariantBar;

    /// <summary>Objects that say that a special vehicle earns more.</summary>
    public List<SceneObject> bonusObjects = [];

    public Window_Confetti? confetti;
    public List<SceneObject> additionalConfetti = [];
    public ResultPageParticleController? resultPageParticleController;

    /// <summary>The needle that chooses the factor of the multiplier key.</summary>
    public MultiplierIndicator? multiplierIndicator;

    /// <summary>The coins that the collect key pays, on the key itself.</summary>
    public List<UiText> getButtonTxts = [];

    /// <summary>Texts on the multiplier key: its sum and its factor; and what it has added.</summary>
    public UiText? videoRewardTxt, videoMultiplierTxt, earnedVideoRewardTxt;
    public string multiplierFormat = "x{0}";

    int currentVideoMultiplier = DEFAULT_MULTIPLIER_MAX;
    uint totalVideoReward;

    void ShowResultPage()
    {
        itsFreeRewardVideo = PomkPluginsBinding.Instance is { ItsFreeRV: true };
        CoinsManager.Instance?.HideAirCoins();
        Clock.Scale = 1;
        Core.Audio?.Play("Result_Panel_Show");
        UpdateNextLevelButton();
        finishedLevel = GameRun.Now.IsFinished;
        if (finishedLevel)
            ShowConfetti(6);
        winObject.OrNull()?.SetActive(finishedLevel);
        ShowLoser(!finishedLevel, awaitsCard: GameRules.Now.ResultPause > 0);
        if (finishedLevel)
            winImageAnimObject.OrNull()?.Show();
        InitVariantBar();
        bonusObjects.SetActive(EarnsMoreByCar);
        Clear(rewardTxt);
        Clear(bonusTxt);
        SetTextParameter.ClearValueTxt(distanceTxt);
        ShowBestDistance();
        boardAnimation?.Stop();
        boardAnimation = Run(BoardAnimation());
        Count();
        ShowPayout();
        if (finishedLevel)
        {
            NewCarCounterManager.DoForceDefaultCarOnNewLevel = false;   // no level opens by a run: all are open
            SetNextLevelButtonContents();
        }
        else
            RunProgress.TakeNextGoal();
        currentVideoMultiplier = ChooseMultiplier();
        UpdateGetButtonBg();
        ShowTitle();
        ShowVideoReward();
        ShowDistanceLeft();
        multiplierIndicator.OrNull()?.StartCounter(Total);   // last: a needle that runs has its own say about the multiplier key
    }

    /// <summary>From the end of a lost run on one sees him as near as above the card, with whatever befalls him.</summary>
    public void GivePictureToLoser() => ShowLoser(true, awaitsCard: true);

    /// <summary>His vehicle has won after all.</summary>
    public void TakePictureBack() => ShowLoser(false, awaitsCard: false);

    void ShowLoser(bool isShown, bool awaitsCard)
    {
        GameRun.Now.AwaitsCard = isShown && awaitsCard;
        failObject.OrNull()?.SetActive(isShown);
        failShade.OrNull()?.SetActive(!awaitsCard);
    }

    static int ChooseMultiplier()
    {
        int min = RemoteValue.GetParameter("_GAME_END_MULTIPLIER_MIN", DEFAULT_MULTIPLIER_MIN);
        int max = RemoteValue.GetParameter("_GAME_END_MULTIPLIER_MAX", DEFAULT_MULTIPLIER_MAX);
        if (min > max)
            (min, max) = (max, min);
        bool isFar = PointsManager.Instance is { } points
            && points.GetCurrentTotalDistance() >= RemoteValue.GetParameter("_GAME_END_MULTIPLIER_FAKE_DISTANCE", 300);
        if (!isFar && !GameRules.Now.OffersHighFactor)
            return Dice.Whole(min, max + 1);
        return Dice.Real() < RemoteValue.GetParameter("_GAME_END_MULTIPLIER_MAX_PROBABILITY", 0.7f) ? max : Dice.Whole(min, max);
    }

    void ShowPayout()
    {
        string sum = Digits.Grouped(Total);
        foreach (var text in getButtonTxts)
            if (text is Label { Parameters.Count: > 0 } label)
                label.SetParameter(0, sum);
            else
                text.Text = sum;
    }

    void ShowVideoReward()
    {
        totalVideoReward = CoinsManager.Times(currentVideoMultiplier, Total);
        if (Alive(videoRewardTxt))
            videoRewardTxt.Text = Digits.Grouped(totalVideoReward);
        if (Alive(videoMultiplierTxt))
            videoMultiplierTxt.Text = string.Format(CultureInfo.InvariantCulture, multiplierFormat, currentVideoMultiplier);
        if (!Alive(earnedVideoRewardTxt))
            return;
        if (GameRules.Now.ShowsBareVideoReward)
            earnedVideoRewardTxt.Text = totalVideoReward.ToString(CultureInfo.InvariantCulture);
        else
            SetTextParameter.SetValueTxt(earnedVideoRewardTxt, totalVideoReward, "EARNED: ", "");
    }

    void InitVariantBar()
    {
        if (!Alive(levelVariantBar))
            return;
        if (RunProgress.CountsVariants)
            levelVariantBar.Init(finishedLevel, LevelSelectController.Instance?.CurrentVariantIndex ?? -1);
        else
            levelVariantBar.Init(finishedLevel, Progress01());
    }

    /// <param name="duration">Seconds.</param>
    public void ShowConfetti(float duration)
    {
        confetti.OrNull()?.Show(duration);
        additionalConfetti.SetActive(true);
    }

    public void SetResultPageParticles(bool state)
    {
        if (state)
            resultPageParticleController.OrNull()?.Enable();
        else
            resultPageParticleController.OrNull()?.Disable();
    }

    static void Clear(UiText? text)
    {
        if (Alive(text))
            text.Text = "";
    }
}
