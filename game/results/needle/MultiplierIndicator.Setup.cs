/*
 * Sets the indicator up in two steps: Begin with the values at hand, then Initialize with the
 * remote ones, at once if the plugins are ready, else when their event comes. Begin is reached
 * from the first frame or earlier from StartCounter, and a flag lets each step through only once.
 * Both call UseType, which sets the speed and switches objects for the current type.
 */
using System.Globalization;

namespace Hurtle.Results;

/// <summary>Which needle is in use, and what the slots are worth: remote values decide, once they are there.</summary>
public sealed partial class MultiplierIndicator
{
    /// <summary>
    /// Static, so the count goes on from one indicator to the next.
    /// </summary>
    static int specialMultiplierAttempt;

    /// <summary>Raised with the number of the needle that is in use.</summary>
    public static event Action<int>? MultiplierTypeChangedEvent;

    /// <summary>What is on where there is no needle, and what is on where there is one.</summary>
    public List<Component> behaviours = [];
    public List<SceneObject> defaultObjects = [], indicatorObjects = [];

    /// <summary>Every so many boards the last slot is worth more.</summary>
    public int specialMultiplierInterval, specialMultiplierValue = 10;
    public List<SceneObject> enableOnSpecialMultiplier = [], disableOnSpecialMultiplier = [];

    int lastTypeID = -1;
    bool hasStarted, isInitialized;

    /// <summary>0: none is in use, and the board has a fixed factor. 1 to 3: the higher, the faster.</summary>
    public int MultiplierTypeID { get; private set; } = 1;

    public bool IsSpecialMultiplier { get; private set; }

    protected override void OnFirstFrame() => Begin();
    /// <summary>
    /// The event is static and would otherwise keep calling a destroyed indicator.
    /// </summary>
    protected override void OnDestroyed() => PomkPluginsBinding.InitializationEvent -= Initialize;

    void Begin()
    {
        if (hasStarted)
            return;
        hasStarted = true;
        TakeParts();
        // Texts and slots are paired by index, so with unequal counts the texts are turned off
        // instead.
        if (multiplierTexts.Count == multiplierValues.Length)
            for (int i = 0; i < multiplierValues.Length; i++)
                ShowValue(i);
        else
            foreach (var text in multiplierTexts)
                text.Enabled = false;
        inputBlockers.SetActive(false);
        // Both lists stay off until Initialize knows which of them applies.
        enableOnSpecialMultiplier.SetActive(false);
        disableOnSpecialMultiplier.SetActive(false);
        UseType();
        // No sweep until StartCounter, which calls Begin first and enables afterwards; hasStarted
        // keeps a later first frame from turning it off again.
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
        enableOnSpecialMultiplier.SetActive(IsSpecialMultiplier);
        disableOnSpecialMultiplier.SetActive(!IsSpecialMultiplier);
        UseType();
        blenderStoped = false;
        // Raised last, so listeners find type, slots and objects settled. It comes even if the
        // type stayed the same.
        Events.Raise(MultiplierTypeChangedEvent, MultiplierTypeID);
    }

    void DrawSpecialMultiplier()
    {
        // An interval below 1 would make no sense as a divisor, and the special value must beat
        // the last slot. Boards that return here aren't counted.
        if (multiplierTexts.Count == 0 || specialMultiplierInterval < 1 || specialMultiplierValue <= multiplierValues[^1])
            return;
        // With an interval of 3, attempts 1 and 2 leave a remainder and the third gives 0: the
        // last slot then goes from 6 to 10 with the default values, and the count starts anew.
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
        // The initial lastTypeID of -1 matches no valid type, so the first call gets through. A
        // number outside 0 to 3 leaves speed and objects as they were.
        if (MultiplierTypeID == lastTypeID || MultiplierTypeID is < 0 or > 3)
            return;
        lastTypeID = MultiplierTypeID;
        bool hasNeedle = MultiplierTypeID > 0;
        animSpeed = MultiplierTypeID switch { 1 => 0.33f, 2 => 0.5f, 3 => 0.75f, _ => animSpeed };
        foreach (var behaviour in behaviours)
            behaviour.Enabled = !hasNeedle;
        defaultObjects.SetActive(!hasNeedle);
        indicatorObjects.SetActive(hasNeedle);
    }

    /// <summary>
    /// Clears the static state, which outlives each indicator, and drops all listeners with it.
    /// </summary>
    internal static void Reset()
    {
        specialMultiplierAttempt = 0;
        MultiplierTypeChangedEvent = null;
    }
}
