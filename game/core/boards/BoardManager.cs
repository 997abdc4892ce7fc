namespace Hurtle;

/// <summary>Keeps one screen current, switches screens, and tells the rest of the game about each switch.</summary>
public sealed class BoardManager : SceneSingleton<BoardManager>
{
    /// <summary>The screens. Content and callers know them by these numbers.</summary>
    public enum Board
    {
        none = -1, playMenu = 0, gamePlay = 1, resultPage = 2, offlineEarnings = 3, levelSelect = 4, waitForPM = 5, rateMe = 6,
        carSelect = 7, languages = 8, liveOps_playMenu = 9, liveOps_resultPage = 10, coinsStore = 11, gamePlayLO = 12, settings = 13,
    }

    /// <summary>By number. Each screen says itself which one it is; those that a build lacks stay empty.</summary>
    [NotStored] public BoardAnim?[] boards = new BoardAnim?[Enum.GetValues<Board>().Length];

    Board currentBoard = Board.playMenu;
    BoardAnim? unknown;   // one without a number, while it is current
    Board nextInQueueBoard = Board.none;
    List<CommonBoardElement>? allCommonBoardElementsOnScene;

    /// <summary>Raised with the old screen, before the new one is current.</summary>
    public CallbackList<Board> OnBoardHide { get; } = new();

    /// <summary>Raised with the new screen, after it was shown.</summary>
    public CallbackList<Board> OnBoardShow { get; } = new();

    public Board CurrentBoard => currentBoard;
    public bool CurrentBoardIs(Board board) => currentBoard == board;
    public BoardAnim? GetBoard(Board board) => (int)board >= 0 && (int)board < boards.Length ? boards[(int)board].OrNull() : null;

    protected override void SetUp()
    {
        foreach (var anim in Find.All<BoardAnim>(inactiveToo: true))
            if (anim.board != Board.none)
                boards[(int)anim.board] = anim;
    }

    /// <summary>Shows the screen in place of the current one, then those that were queued meanwhile.</summary>
    public void ShowBoard(Board newBoard)
    {
        for (var next = newBoard; next != Board.none;)
        {
            if (GetBoard(next) is null)
                EngineLog.Error($"The scene has no board {next}", this);
            Switch(next, GetBoard(next));
            (next, nextInQueueBoard) = (nextInQueueBoard, Board.none);
        }
    }

    /// <summary>Shows a screen that no code knows: whoever leads there names its object.</summary>
    public void ShowBoard(BoardAnim screen)
    {
        if (screen.board != Board.none)
            ShowBoard(screen.board);
        else
            Switch(Board.none, screen);
    }

    /// <summary>Shows the screen after the switch that is running, or after the next one.</summary>
    public void ShowAsNextBoard(Board nextBoard) => nextInQueueBoard = nextBoard;

    BoardAnim? Current => unknown.OrNull() ?? GetBoard(currentBoard);

    void Switch(Board newBoard, BoardAnim? anim)
    {
        var old = Current;
        if (old is not null && !(anim is { dontHideOther: true } && !old.dontHideOther))
            old.Hide();
        if (newBoard == Board.waitForPM && anim is not null)
            anim.forceShowImmediately = true;
        OnBoardHide.Invoke(currentBoard);
        currentBoard = newBoard;
        unknown = newBoard == Board.none ? anim : null;
        if (anim is not null)
            ShowByHudSwitch(anim);
        Report.Write("Board", ("name", unknown?.Object.Name ?? $"{currentBoard}"));
        OnBoardShow.Invoke(currentBoard);
        if (currentBoard == Board.playMenu)
            Core.Audio?.Play("Panel_Show");
    }

    void ShowByHudSwitch(BoardAnim anim)
    {
        if (DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
            anim.Show();
        else if (currentBoard == Board.playMenu)
            anim.ShowOnlyBackground();
        else if (currentBoard is not (Board.gamePlay or Board.resultPage))
            anim.Show();
    }

    /// <summary>Hides the widgets of the current screen; it stays current.</summary>
    public void HideBoard() => Current?.Hide();

    public void HideControlls()
    {
        Current?.HideControls();
        HideCommonElements(withControlsOnly: true);
    }

    public void HideControlsImmediately()
    {
        Current?.HideControlsImmediately();
        HideCommonElements(withControlsOnly: true);
    }

    public void HideAllCommonBoardElements() => HideCommonElements(withControlsOnly: false);

    void HideCommonElements(bool withControlsOnly)
    {
        allCommonBoardElementsOnScene ??= Find.All<CommonBoardElement>(inactiveToo: true);
        foreach (var element in allCommonBoardElementsOnScene)
            if (Alive(element) && (element.hideWithControlls || !withControlsOnly))
                element.Hide();
    }
}
