using UI.LevelSelect;

namespace Hurtle.Modes.OffRoad;

/// <summary>On a level's card: a key for each way to play it. A press starts the level so.</summary>
public sealed class LevelModeKeys : Component
{
    public sealed class LevelModesContainer
    {
        public string modeName = "";

        /// <summary>The key; what takes its place while the mode is to be announced; and the mark of the mode that is chosen.</summary>
        public SceneObject? modeContainer, modePromptContainer, chosen;
    }

    public List<LevelModesContainer> levelModesContainer = [];

    protected override void OnCreated()
    {
        if (BoardManager.Instance is { } boards)
            boards.OnBoardShow.Add(Refresh);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(Refresh);
    protected override void OnFirstFrame() => Show();

    void Refresh(BoardManager.Board board)
    {
        if (board == BoardManager.Board.levelSelect)
            Show();
    }

    void Show()
    {
        string mode = LevelModesManager.CurrentLevelMode.Length == 0 ? LevelModesManager.Auto : LevelModesManager.CurrentLevelMode;
        for (int i = 0; i < levelModesContainer.Count; i++)
        {
            var way = levelModesContainer[i];
            bool isNew = i == 1 && LevelModesManager.ShowLevelModePrompt == LevelModesManager.Manual && Alive(way.modePromptContainer);
            way.modePromptContainer.OrNull()?.SetActive(isNew);
            way.modeContainer.OrNull()?.SetActive(!isNew);
            way.chosen.OrNull()?.SetActive(way.modeName == mode);
        }
    }

    public void ButtonLevelModeClicked(string mode)
    {
        if (Object.InParents<LevelSelectButton>() is not { } card || LevelSelectController.Instance is not { } levels)
            return;
        levels.ButtonLevel(card.Index, mode);
    }
}
