using System.Globalization;
using Hurtle;
using Talvori.UI;
using Tumble.Drawing;
using Tumble.UI;

namespace UI.LevelSelect;

/// <summary>A level in the list: its picture, its number, and what the player has reached there. A press selects and loads it.</summary>
public sealed class LevelSelectButton : Component
{
    /// <summary>Called after a press, once the level was handed over.</summary>
    public AuthoredEvent ButtonClickedEvent = new();

    public UiText? title;
    public Button? button;
    public Image? levelImage;
    public Colour unlockColor = Colour.White;

    /// <summary>The look of a locked level, which none is by now, the usual one, and that of the level to come.</summary>
    public SceneObject? lockedContent, unlockedContent, comingSoonContent;

    /// <summary>What belongs to every level that exists, but not to the one to come.</summary>
    public SceneObject? levelContent;

    /// <summary>Shown once the next level is open.</summary>
    public SceneObject? levelCompletedContent;

    public SceneObject? starsContent;
    public List<SceneObject> starsObjects = [];

    /// <summary>Numbers the groups of three levels, on the first of each.</summary>
    public bool showLevelIndex;
    public SceneObject? levelIndexContainer;
    public Label? levelIndexLabel;

    /// <summary>The ring of the level that is selected.</summary>
    public Panel? card;

    int buttonStateValue = -1;
    bool itsComingSoon;

    /// <summary>The level's place in the catalogue.</summary>
    public int Index { get; private set; }

    public void Init(int index, Picture? sprite, bool itsComingSoon, int starsReached)
    {
        Index = index;
        this.itsComingSoon = itsComingSoon;
        if (Alive(button))
        {
            button.clicked.Add(ButtonClicked);
            button.Enabled = !itsComingSoon;
        }
        comingSoonContent.OrNull()?.SetActive(itsComingSoon);
        levelContent.OrNull()?.SetActive(!itsComingSoon);
        starsContent.OrNull()?.SetActive(!itsComingSoon);
        for (int i = 0; i < starsObjects.Count; i++)
            starsObjects[i].SetActive(starsReached > i);
        if (Alive(levelImage) && Alive(sprite))
            levelImage.picture = sprite;
        if (title is Label label)
            label.SetParameter(0, (index + 1).ToString(CultureInfo.InvariantCulture));
        else if (Alive(title))
            title.Text = "LEVEL: " + (index + 1).ToString(CultureInfo.InvariantCulture);
        if (!showLevelIndex || !Alive(levelIndexContainer))
            return;
        levelIndexContainer.SetActive(index % 3 == 0);
        if (Alive(levelIndexLabel))
            levelIndexLabel.Text = (index / 3 + 1).ToString(CultureInfo.InvariantCulture);
    }

    /// <param name="isCompleted">The level after it is open.</param>
    public void SetButtonState(bool isCompleted)
    {
        if (Alive(card))
            card.isChosen = !itsComingSoon && LevelSelectController.Instance?.CurrentSelectedLevelIndex == Index;
        if (buttonStateValue == 1)
            return;
        if (!itsComingSoon)
            buttonStateValue = 1;
        if (Alive(levelImage))
            levelImage.colour = unlockColor;
        lockedContent.OrNull()?.SetActive(false);
        unlockedContent.OrNull()?.SetActive(true);
        levelCompletedContent.OrNull()?.SetActive(isCompleted && !itsComingSoon);
    }

    public void ButtonClicked()
    {
        if (buttonStateValue != 1)
            return;
        LevelSelectController.Instance?.ButtonLevel(Index);
        ButtonClickedEvent.Invoke();
    }
}
