namespace Hurtle;

/// <summary>A widget that several screens share: slides in on those it lists, out on the others.</summary>
public sealed class CommonBoardElement : Component
{
    public List<BoardManager.Board> showOnBoards = [];

    /// <summary>The waiting screen changes nothing: it stays, or stays away.</summary>
    public bool ignoreBoardWaitForPM;

    /// <summary>Stays away until the player has tried so often; below 0 it always comes.</summary>
    public int showFromGameAttempts = -1;

    /// <summary>Shown in that one attempt only.</summary>
    public bool showOnlyOnThisAttempts;

    /// <summary>Counts ended runs, not started ones.</summary>
    public bool useEndAttempts = true;

    /// <summary>Shown only to players who have upgraded nothing yet and can pay for something.</summary>
    public bool showWhenNoUpgrades;

    /// <summary>Leaves for good as soon as the player upgrades anything.</summary>
    public bool hideWithAnyUpgrade;

    /// <summary>Comes and goes with the controls of the screen.</summary>
    public bool hideWithControlls;

    GuiRectAnim? myAnim;
    bool hasStarted;

    protected override void OnFirstFrame() => Begin();
    protected override void OnDestroyed() => StopListening();

    void Begin()
    {
        if (hasStarted)
            return;
        hasStarted = true;
        myAnim = Get<GuiRectAnim>();
        if (ShoudHideAnimForAttempts())
        {
            myAnim?.HideImmediately();   // nobody is to see it go
            return;
        }
        if (BoardManager.Instance is not { } boards)
            return;
        boards.OnBoardShow.Add(OnBoardShow);
        OnBoardShow(boards.CurrentBoard);
        if (!hideWithAnyUpgrade)
            return;
        Upgrades.EngineUpgradeEvent += OnUpgrade;
        Upgrades.BoostUpgradeEvent += OnUpgrade;
        Upgrades.CoinsBonusUpgradeEvent += OnUpgrade;
    }

    void OnUpgrade(int level)
    {
        StopListening();
        myAnim?.Hide();
    }

    void StopListening()
    {
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
        Upgrades.EngineUpgradeEvent -= OnUpgrade;
        Upgrades.BoostUpgradeEvent -= OnUpgrade;
        Upgrades.CoinsBonusUpgradeEvent -= OnUpgrade;
    }

    public void Show()
    {
        Begin();
        myAnim?.Show();
    }

    public void Hide()
    {
        Begin();
        myAnim?.Hide();
    }

    /// <summary>Whether the number of attempts, or an upgrade, keeps it away. Nothing does in store review.</summary>
    public bool ShoudHideAnimForAttempts()
    {
        if (PomkPluginsBinding.isInReview || GameManager.Instance is not { } game)
            return false;
        if (showFromGameAttempts > 0)
        {
            int attempts = useEndAttempts ? game.AttemptsEndCounter : game.AttemptsCounter;
            return showOnlyOnThisAttempts ? attempts != showFromGameAttempts : attempts < showFromGameAttempts;
        }
        return showWhenNoUpgrades && Upgrades.Current is { } upgrades
            && (upgrades.AnyUpgradesWasClicked || (CoinsManager.Instance?.CoinValue ?? 0) < Upgrades.CheapestPrice
                || upgrades.HidesOnNewLevels && game.AttemptsPerLevel == 0);
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (board == BoardManager.Board.waitForPM && ignoreBoardWaitForPM)
            return;
        if (DebugController.GetDebugValue(DebugValueType.HUD_ENABLED) && showOnBoards.Contains(board))
            myAnim?.Show();
        else
            myAnim?.Hide();
    }
}
