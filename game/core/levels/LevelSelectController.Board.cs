/*
 * Answers the buttons of the level list: choosing a level selects it, leaves the board and then
 * loads, while going back only leaves the board.
 */
using Hurtle.Audio;

namespace Hurtle;

/// <summary>The buttons of the level list.</summary>
public sealed partial class LevelSelectController
{
    BoardManager.Board boardToBack = BoardManager.Board.playMenu;

    void OnBoardShow(BoardManager.Board board)
    {
        // Chosen anew each time the list opens, so HideBoard returns to the menu of the mode then
        // running.
        if (board == BoardManager.Board.levelSelect)
            boardToBack = GameManager.liveOps ? BoardManager.Board.liveOps_playMenu : BoardManager.Board.playMenu;
    }

    public void ButtonLevel(int levelIndex)
    {
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.buttonDown);
        // Must come before the check below: IsForcedVehicle and LoadCurrentLevel both read the new
        // selection.
        SetCurrentLevel(levelIndex);
        HideBoard();
        if (useHardResetOnButton || IsForcedVehicle)   // the vehicles are chosen as "Main" is loaded
            GameManager.Instance?.RestartLevel();
        else
            LoadCurrentLevel();
    }

    public void ButtonBack()
    {
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.buttonDown);
        HideBoard();
    }

    public void HideBoard() => BoardManager.Instance?.ShowBoard(boardToBack);
}
