using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Results;

/// <summary>
/// A row of factors, and a needle that sweeps over them until the player stops it: the slot under it multiplies his reward. It has several
/// looks: a needle that turns or slides, a bar of lights, a mixer with a handle, and a train that loses its wagons.
/// </summary>
public sealed partial class MultiplierIndicator : Component
{
    /// <summary>The factor of each slot; texts, and what plays at the chosen slot, follow in the same order.</summary>
    public int[] multiplierValues = [2, 3, 4, 5, 6];
    public List<UiText> multiplierTexts = [];
    public List<AnimatedObject> multiplierAnims = [];
    public string multiplierFormat = "X{0}";
    public float multiplierAnimNormalSpeed = 1.5f;

    /// <summary>Animations that play when the needle stops, and while it runs.</summary>
    public List<AnimatedObject> collectAnims = [], animationsToEnabledWithMultiplierAnim = [];

    /// <summary>A light for each slot; that of the slot under the needle is on.</summary>
    public List<UIRadarTarget> radarTargets = [];

    /// <summary>Texts for the factor, and for the reward times it, as the needle goes.</summary>
    public UiText? currentMultiplierText, rewardValueText;
    public bool graduallyChangeRewardValueText;

    /// <summary>Factors on its speed, the last by where it is.</summary>
    public float globalAnimSpeed = 1, animSpeed = 1;
    public Curve animSpeedMultiplierCurve = new(new(0, 1), new(0.25f, 1), new(0.375f, 2), new(0.5f, 5), new(0.625f, 2), new(0.75f, 1), new(1, 1));

    /// <summary>The slot, by the part of the sweep that is done; or by where the needle slides or turns to.</summary>
    public Curve powerMultiplierIndexCurve = new(new(0, 0), new(0.125f, 1), new(0.25f, 2), new(0.375f, 3), new(0.45f, 4),
        new(0.55f, 3), new(0.625f, 2), new(0.75f, 1), new(0.875f, 0), new(1, 0));
    public bool useSimplePositionToPowerIndexConversion, useSimpleRotationToPowerIndexConversion;

    public AuthoredEvent<float> IndicatorValueNormalizedEvent = new();

    /// <summary>The needle stays where it is after a video that failed. Without this, it begins to move again.</summary>
    public bool dontRestartAnimationAfterCancelOrFailRV;

    /// <summary>What keeps the player from pressing anything while the reward is on its way.</summary>
    public List<SceneObject> inputBlockers = [];

    /// <summary>The slot under the needle.</summary>
    [NotStored] public int powerMultiplierIndex;

    int currentRewardValue = -1, shownMultiplier = -1;
    double tmpRewardValue = -1;
    Routine? finalMove;

    /// <summary>How much of the sweep is done, 0 to 1.</summary>
    public float PositionNormalized { get; private set; }

    public int CurrentPowerIndex { get => powerMultiplierIndex; set => powerMultiplierIndex = value; }
    public float TotalAnimationSpeed => animSpeed * globalAnimSpeed * animSpeedMultiplierCurve.At(PositionNormalized);

    public int GetCurrentMultiplier() => multiplierValues[powerMultiplierIndex];

    public void StartCounter(int rewardValue)
    {
        currentRewardValue = rewardValue;
        shownMultiplier = -1;   // another sum, though the factor may be the same
        StartCounter(isContinueAfterVideoFail: false);
    }

    public void StartCounter() => StartCounter(isContinueAfterVideoFail: false);

    /// <summary>Lets it run from where it is.</summary>
    public void StartCounter(bool isContinueAfterVideoFail)
    {
        if (isContinueAfterVideoFail && dontRestartAnimationAfterCancelOrFailRV)
        {
            DisableInputBlockers();
            return;
        }
        Begin();
        if (MultiplierTypeID <= 0)
            return;
        finalMove?.Stop();
        ToStart(multiplierAnims);
        ToStart(collectAnims);
        BackButtonHandler.IsWaitingScreen = false;
        inputBlockers.SetActive(false);
        foreach (var anim in animationsToEnabledWithMultiplierAnim)
            anim.Enable();
        FindSlot();
        ShowReward();
        Enabled = true;
    }

    /// <summary>The slot that it stops on counts, also for who asks at once.</summary>
    /// <param name="playIndexAnim">Lets the chosen slot jump.</param>
    public void StopCounter(bool playIndexAnim)
    {
        if (MultiplierTypeID <= 0)
            return;
        if (Moved is not null)
            finalMove = Run(IndicatorMoveFinally());
        if (playIndexAnim)
        {
            foreach (var anim in multiplierAnims)
                anim.Speed = multiplierAnimNormalSpeed;
            if (powerMultiplierIndex < multiplierAnims.Count)
                multiplierAnims[powerMultiplierIndex].Enable();
            foreach (var anim in collectAnims)
                anim.Enable();
        }
        else
        {
            ToStart(multiplierAnims);
            ToStart(collectAnims);
        }
        BackButtonHandler.IsWaitingScreen = true;
        inputBlockers.SetActive(true);
        foreach (var anim in animationsToEnabledWithMultiplierAnim)
            anim.Disable();
        Enabled = false;
        StopMachine();
        ShowRadar();
        tmpRewardValue = -1;   // no more easing: this is the sum
        ShowReward();
    }

    public void DisableInputBlockers()
    {
        if (MultiplierTypeID <= 0)
            return;
        inputBlockers.SetActive(false);
        BackButtonHandler.IsWaitingScreen = false;
    }

    protected override void OnFrame()
    {
        ShowLights();
        IndicatorValueNormalizedEvent.Invoke(PositionNormalized);
        PlaceNeedle();
        if (Alive(endScreenTrainAnim))
            RunTrain();
        else if (Alive(indicatorBlenderTrans))
        {
            FindSlot();
            blenderAnimationDelay -= Clock.Delta;
            if (blenderAnimationDelay > 0)
                return;
            RunMixer();
        }
        else
        {
            FindSlot();
            PositionNormalized = Ease.Repeat(PositionNormalized + Clock.Delta * TotalAnimationSpeed, 1);
        }
        ShowRadar();
        ShowReward();
    }

    void FindSlot()
    {
        float at = useSimplePositionToPowerIndexConversion ? indicatorMoveCurve.At(PositionNormalized)
            : useSimpleRotationToPowerIndexConversion ? indicatorRotateCurve.At(PositionNormalized) : PositionNormalized;
        powerMultiplierIndex = Math.Clamp(Rounding.ToInt(powerMultiplierIndexCurve.At(at)), 0, multiplierValues.Length - 1);
    }

    void ShowRadar()
    {
        for (int i = 0; i < radarTargets.Count; i++)
            radarTargets[i].State(i == powerMultiplierIndex);
    }

    void ShowReward()
    {
        int multiplier = GetCurrentMultiplier();
        if (multiplier != shownMultiplier && Alive(currentMultiplierText))
            currentMultiplierText.Text = Factor(multiplier);
        if (Alive(rewardValueText) && currentRewardValue != -1 && (multiplier != shownMultiplier || graduallyChangeRewardValueText))
            rewardValueText.Text = Digits.Grouped(EasedReward(CoinsManager.Times(multiplier, currentRewardValue)));
        shownMultiplier = multiplier;
    }

    double EasedReward(long reward)
    {
        if (!graduallyChangeRewardValueText || PositionNormalized >= 1 || tmpRewardValue < 0)
            tmpRewardValue = reward;
        else
            tmpRewardValue += (reward - tmpRewardValue) * Math.Clamp(Clock.Delta * 0.25f, 0, 1);
        return graduallyChangeRewardValueText ? tmpRewardValue : reward;
    }

    static void ToStart(List<AnimatedObject> anims)
    {
        foreach (var anim in anims)
            anim.SetStartPosition();
    }
}
