using System.Globalization;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle;

/// <summary>What a press and a click of a key do.</summary>
public sealed partial class PreGameplayBoard
{
    /// <summary>A key was chosen; sends its index.</summary>
    public static event Action<int>? OnButtonDownEvent;

    /// <summary>The power of the launch, by key; keys beyond leave it as it is.</summary>
    public float[] powerValues = [1, 1.075f, 1.15f];

    /// <summary>Frames round the keys: that of the chosen key is shown.</summary>
    public List<GuiImageAnim> buttonHighlight = [];

    /// <summary>Locked keys keep their frames.</summary>
    public bool forceHighlightLockedButtons;

    /// <summary>Pressing any key starts the run, after so many seconds if it wasn't the chosen one.</summary>
    public bool forceShootAfterClick;
    public float forceShootAfterClickDelay;

    /// <summary>Pressing the chosen key starts the run.</summary>
    public bool actionOnButtonDownIfSelected;

    /// <summary>A picture is shown for the chosen key; there are three for each level.</summary>
    public bool setSpriteOnButtonDown;
    public Image? imageToSetSprite;
    public List<Picture> spritesToSet = [];

    bool blockPreGameplayButtonDown, buttonDown;

    static string LastButtonKey => "bti" + LevelSelectController.CurrentPrefsID.ToString(CultureInfo.InvariantCulture);

    /// <summary>The key that was last chosen on this level.</summary>
    public int LastButtonIndex
    {
        get => Prefs.GetInt(LastButtonKey);
        set => Prefs.SetInt(LastButtonKey, value);
    }

    /// <summary>Takes a click on a key: for the keys themselves.</summary>
    public void PreButtonAction(int buttonIndex)
    {
        if (GameManager.inGameplay)
            return;
        LastButtonIndex = buttonIndex;
        if (buttonIndex == 0 && hardcodedCenterFirstItemOnFirstAttempt && IsFirstAttempt)
            preGameplayButtonsSceneObjects[0].SetActive(false);
        if (!IsButtonUnlockedVisually(buttonIndex))
        {
            UnlockButton(buttonIndex);
            return;
        }
        tapToPlay.OrNull()?.SetActive(true);
        tapToPlayAnim.OrNull()?.Show();
        if (buttonIndex < powerValues.Length)
            PowerIndicator.power = powerValues[buttonIndex];
        if (usePowerBar)
            StopPowerBar();
        if (buttonIndex < hitObjects.Count)
            hitObjects[buttonIndex].SetActive(true);
        if (startLevelOnButtonDown)
            LeaveWith(buttonIndex);
        ShowHighlights(buttonIndex);
        if (setSpriteOnButtonDown && Alive(imageToSetSprite) && spritesToSet.Count > 0)
            imageToSetSprite.picture = spritesToSet[(buttonIndex + 3 * LevelSelectController.CurrentLevelIndex) % spritesToSet.Count];
        Events.Raise(OnButtonDownEvent, buttonIndex);
    }

    /// <summary>Takes a press on a key: for the keys themselves.</summary>
    public void PreButtonActionDown(int buttonIndex)
    {
        if (blockPreGameplayButtonDown || buttonDown || GameManager.inGameplay || !IsButtonUnlocked(buttonIndex))
            return;
        if (usePowerBar)
        {
            buttonDown = true;
            StartPowerBar(buttonIndex);
        }
        bool isChosen = buttonIndex == LastButtonIndex;
        if (forceShootAfterClick)
        {
            blockPreGameplayButtonDown = true;
            if (isChosen)
                StartGameplay();
            else
                Later(StartGameplay, forceShootAfterClickDelay);   // the click that follows chooses the key first
        }
        else if (actionOnButtonDownIfSelected && isChosen)
            StartGameplay();
    }

    /// <summary>The other keys go at once, the chosen one a little later; then the run starts.</summary>
    void LeaveWith(int chosen)
    {
        for (int i = 0; i < preGameplayButtonsGuiAnims.Count; i++)
            if (i != chosen)
                preGameplayButtonsGuiAnims[i].Hide();
        GameManager.Instance?.InvokeAfter(HideButtons, ChoiceShown);
        if (!allowStartGameplay)
            return;
        allowStartGameplay = false;
        Run(Launch());
    }

    void ShowHighlights(int chosen)
    {
        for (int i = 0; i < buttonHighlight.Count; i++)
            if (i == chosen || forceHighlightLockedButtons && !IsButtonUnlocked(i))
                buttonHighlight[i].Show();
            else
                buttonHighlight[i].Hide();
    }
}
