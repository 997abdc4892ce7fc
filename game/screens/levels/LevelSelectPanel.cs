/*
 * Builds the list of levels once LevelSelectController raises InitializedEvent; until then only
 * the hidden origin button is there. From then on, each time the levelSelect board shows, the list
 * scrolls to the place waiting in the static ShowSliderOnID, if any, and the buttons take their
 * states anew. A press doesn't pass through here: each LevelSelectButton hands its index to the
 * controller itself.
 */
using Hurtle;
using Hurtle.Screens;
using Tumble.UI;

namespace UI.LevelSelect;

/// <summary>The list of levels, and at its end the one that is to come.</summary>
public sealed class LevelSelectPanel : Component
{
    /// <summary>Speed of each button's slide by its place in the list.</summary>
    public Curve guiSpeedCurve = ButtonList.UsualSpeed();

    /// <summary>The first button, from which the others are made.</summary>
    public LevelSelectButton originButton = null!;

    /// <summary>Copied before every so many buttons; 0: never.</summary>
    public SceneObject? separatorTemplate;
    public int separatorIndex;

    LevelSelectController levelManager = null!;
    List<LevelSelectButton> levelButtons = [];
    ScrollView? scrollRect;

    /// <summary>The level to bring into view when the list is shown next; -1 for none.</summary>
    public static int ShowSliderOnID { get; set; } = -1;

    public IReadOnlyList<LevelSelectButton> LevelButtons => levelButtons;

    protected override void OnCreated()
    {
        scrollRect = Object.InChildren<ScrollView>(inactiveToo: true);
        originButton.Object.SetActive(false);
        LevelSelectController.InitializedEvent += LevelSelectControllerInitialized;
    }

    protected override void OnDestroyed()
    {
        LevelSelectController.InitializedEvent -= LevelSelectControllerInitialized;
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
    }

    public void LevelSelectControllerInitialized()
    {
        // Listens only once: a second run would clone the buttons again and add their click
        // handlers twice.
        LevelSelectController.InitializedEvent -= LevelSelectControllerInitialized;
        levelManager = LevelSelectController.Instance!;
        ShowSliderOnID = levelManager.CurrentSelectedLevelIndex;
        int count = levelManager.levelParameters.Count;
        // One more than there are levels: with 8 levels, places 0 to 7 are theirs and place 8 is
        // the one to come.
        levelButtons = ButtonList.Make(originButton, count + 1);
        for (int i = 0; i < count; i++)
            levelButtons[i].Init(i, levelManager.levelParameters[i].sprite, itsComingSoon: false, levelManager.GetReachedStars(i));
        levelButtons[count].Init(count, levelManager.ComingSoonSprite, itsComingSoon: true, starsReached: 0);
        ButtonList.SetSpeeds(levelButtons, guiSpeedCurve);
        PlaceSeparators();
        foreach (var button in levelButtons)
        {
            ButtonList.Settle(button);
            button.Object.SetActive(true);
        }
        Object.InParents<BoardAnim>()?.RefreshAdditionalContent(false);
        RefreshButtons();
        // Added last, because BoardShow needs levelManager and the finished buttons.
        BoardManager.Instance?.OnBoardShow.Add(BoardShow);
    }

    void PlaceSeparators()
    {
        if (!Alive(separatorTemplate) || separatorIndex == 0)
            return;
        // Starts at 1, so nothing stands above the first button; with separatorIndex 3 and 7
        // buttons, separators come before places 3 and 6.
        for (int i = 1; i < levelButtons.Count; i++)
            if (i % separatorIndex == 0)
            {
                var separator = separatorTemplate.Clone(originButton.Object.Parent);
                separator.SiblingIndex = levelButtons[i].Object.SiblingIndex;
                separator.SetActive(true);
            }
    }

    public void RefreshButtons()
    {
        // The last button asks with an index one past the levels; SetButtonState ignores the
        // answer for it.
        foreach (var button in levelButtons)
            button.SetButtonState(levelManager.IsNextLevelUnlocked(button.Index));
    }

    public void BoardShow(BoardManager.Board board)
    {
        if (board != BoardManager.Board.levelSelect)
            return;
        if (ShowSliderOnID != -1)
            ButtonList.ScrollTo(scrollRect, ShowSliderOnID, levelButtons.Count);
        // Used up, so that the next showing doesn't scroll unless a new place was set.
        ShowSliderOnID = -1;
        RefreshButtons();
    }

    public void ClickBackButton() => LevelSelectController.Instance?.ButtonBack();

    internal static void Reset() => ShowSliderOnID = -1;
}
