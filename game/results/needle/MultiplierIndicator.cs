using System.Globalization;
using Tumble.UI;

namespace Hurtle;

/// <summary>
/// A row of factors, and a needle that sweeps over them until the player stops it: the slot under it multiplies his reward. It has several
/// looks: a needle that turns or slides, a bar of lights, a mixer with a handle, and a train that loses its wagons.
/// </summary>
public sealed partial class MultiplierIndicator : Component
{
    static int specialMultiplierAttempt;

    /// <summary>Told which needle is in use, once its remote values are there.</summary>
    public static event Action<int>? MultiplierTypeChangedEvent;

    /// <summary>One for each slot; so are the texts and what plays at the chosen one.</summary>
    public int[] multiplierValues = [2, 3, 4, 5, 6];
    public List<UiText> multiplierTexts = [];
    public List<AnimatedObject> multiplierAnims = [];
    public string multiplierFormat = "X{0}";
    public float multiplierAnimNormalSpeed = 1.5f;

    /// <summary>Play when it stops, and while it runs.</summary>
    public List<AnimatedObject> collectAnims = [], animationsToEnabledWithMultiplierAnim = [];

    /// <summary>One for each slot; that of the slot under the needle is on.</summary>
    public List<UIRadarTarget> radarTargets = [];

    /// <summary>Show the factor, and the reward times it, as the needle goes.</summary>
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

    /// <summary>After a video that failed, the needle stays where it is.</summary>
    public bool dontRestartAnimationAfterCancelOrFailRV;

    /// <summary>Keep the player from pressing anything while the reward is on its way.</summary>
    public List<SceneObject> inputBlockers = [];

    /// <summary>In use without a needle, and with one.</summary>
    public List<Component> behaviours = [];
    public List<SceneObject> defaultObjects = [], indicatorObjects = [];

    /// <summary>Every so many boards the last slot is worth more.</summary>
    public int specialMultiplierInterval, specialMultiplierValue = 10;
    public List<SceneObject> enableOnSpecialMultiplier = [], disableOnSpecialMultiplier = [];

    /// <summary>The slot under the needle.</summary>
    [NotStored] public int powerMultiplierIndex;

    int lastTypeID = -1, currentRewardValue = -1, shownMultiplier = -1;
    float tmpRewardValue = -1;
    bool hasStarted, isInitialized;
    Routine? finalMove;

    /// <summary>0: none is in use, and the board has a fixed factor. 1 to 3: the higher, the faster.</summary>
    public int MultiplierTypeID { get; private set; } = 1;

    /// <summary>How much of the sweep is done, 0 to 1.</summary>
    public float PositionNormalized { get; private set; }

    public bool IsSpecialMultiplier { get; private set; }
    public int CurrentPowerIndex { get => powerMultiplierIndex; set => powerMultiplierIndex = value; }
    public float TotalAnimationSpeed => animSpeed * globalAnimSpeed * animSpeedMultiplierCurve.At(PositionNormalized);

    public int GetCurrentMultiplier() => multiplierValues[powerMultiplierIndex];

    protected override void OnFirstFrame() => Begin();
    protected override void OnDestroyed() => PomkPluginsBinding.InitializationEvent -= Initialize;

    void Begin()
    {
        if (hasStarted)
            return;
        hasStarted = true;
        TakeParts();
        if (multiplierTexts.Count == multiplierValues.Length)
            for (int i = 0; i < multiplierValues.Length; i++)
                ShowValue(i);
        else
            foreach (var text in multiplierTexts)
                text.Enabled = false;
        SetActive(inputBlockers, false);
        SetActive(enableOnSpecialMultiplier, false);
        SetActive(disableOnSpecialMultiplier, false);
        UseType();
        Enabled = false;
        if (PomkPluginsBinding.IsReady)
            Initialize();
        else
            PomkPluginsBinding.InitializationEvent += Initialize;
    }

    void Initialize()
    {
        PomkPluginsBinding.InitializationEvent -= Initialize;
        if (isInitialized)
            return;
        isInitialized = true;
        MultiplierTypeID = RemoteValue.GetParameter("_GAME_END_MULTIPLIER_TYPE", MultiplierTypeID);
        specialMultiplierInterval = RemoteValue.GetParameter("_GAME_END_SPECIAL_MULTIPLIER_INTERVAL", specialMultiplierInterval);
        specialMultiplierValue = RemoteValue.GetParameter("_GAME_END_SPECIAL_MULTIPLIER_VALUE", specialMultiplierValue);
        DrawSpecialMultiplier();
        SetActive(enableOnSpecialMultiplier, IsSpecialMultiplier);
        SetActive(disableOnSpecialMultiplier, !IsSpecialMultiplier);
        UseType();
        blenderStoped = false;
        Events.Raise(MultiplierTypeChangedEvent, MultiplierTypeID);
    }

    void DrawSpecialMultiplier()
    {
        if (multiplierTexts.Count == 0 || specialMultiplierInterval < 1 || specialMultiplierValue <= multiplierValues[^1])
            return;
        IsSpecialMultiplier = ++specialMultiplierAttempt % specialMultiplierInterval == 0;
        if (!IsSpecialMultiplier)
            return;
        specialMultiplierAttempt = 0;
        multiplierValues[^1] = specialMultiplierValue;
        ShowValue(multiplierValues.Length - 1);
    }

    void ShowValue(int slot)
    {
        if (slot < multiplierTexts.Count)
            multiplierTexts[slot].Text = Factor(multiplierValues[slot]);
    }

    string Factor(int value) => string.Format(CultureInfo.InvariantCulture, multiplierFormat, value);

    void UseType()
    {
        if (MultiplierTypeID == lastTypeID || MultiplierTypeID is < 0 or > 3)
            return;
        lastTypeID = MultiplierTypeID;
        bool hasNeedle = MultiplierTypeID > 0;
        animSpeed = MultiplierTypeID switch { 1 => 0.33f, 2 => 0.5f, 3 => 0.75f, _ => animSpeed };
        foreach (var behaviour in behaviours)
            behaviour.Enabled = !hasNeedle;
        SetActive(defaultObjects, !hasNeedle);
        SetActive(indicatorObjects, hasNeedle);
    }

    public void StartCounter(int rewardValue)
    {
        currentRewardValue = rewardValue;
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
        SetActive(inputBlockers, false);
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
        SetActive(inputBlockers, true);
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
        SetActive(inputBlockers, false);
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
            rewardValueText.Text = EasedReward((long)currentRewardValue * multiplier).ToString("N0", CultureInfo.InvariantCulture);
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

    static void SetActive(List<SceneObject> objects, bool active)
    {
        foreach (var o in objects)
            o.SetActive(active);
    }

    internal static void Reset()
    {
        specialMultiplierAttempt = 0;
        MultiplierTypeChangedEvent = null;
    }
}
