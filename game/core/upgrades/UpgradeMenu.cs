/*
 * Picks what the play menu shows whenever it opens: the start key alone, the upgrade buttons alone
 * or the whole board. The manager calls Connect in its set-up and Disconnect when it is destroyed;
 * between them, OnBoardShow leads to ShowMenu, which chooses the form from the game's attempt
 * counters and rules. Coins that come in while the menu is open go through OnCoinsChanged, which
 * brings the buttons up to date.
 */
namespace Hurtle;

/// <summary>Which form of the play menu a player sees: newcomers get the start key alone.</summary>
sealed class UpgradeMenu(CarParameterManager upgrades)
{
    BoardManager.Board previousBoard = BoardManager.Board.none;

    /// <summary>
    /// False without a BoardManager, so a true answer is what allows the ! on its Instance further
    /// down.
    /// </summary>
    static bool IsOnPlayMenu => BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu };

    public void Connect()
    {
        upgrades.ButtonOf(Upgrade.Engine)?.OnButtonAction.Add(upgrades.EngineUpgradeButtonAction);
        upgrades.ButtonOf(Upgrade.Tires)?.OnButtonAction.Add(upgrades.TiresUpgradeButtonAction);
        upgrades.ButtonOf(Upgrade.Earnings)?.OnButtonAction.Add(upgrades.OfflineEarningsUpgradeButtonAction);
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
        BoardManager.Instance?.GetBoard(BoardManager.Board.playMenu)?.AllVideoOnBoardAreCached.Add(upgrades.RefreshBoard);
        BoardManager.Instance?.GetBoard(BoardManager.Board.liveOps_playMenu)?.AllVideoOnBoardAreCached.Add(upgrades.RefreshBoard);
        CoinsManager.CoinsChangedEvent += OnCoinsChanged;
    }

    /// <summary>
    /// Naming a method makes a new delegate here, but delegates with the same target and method are
    /// equal, so Remove finds what Connect added.
    /// </summary>
    public void Disconnect()
    {
        upgrades.ButtonOf(Upgrade.Engine)?.OnButtonAction.Remove(upgrades.EngineUpgradeButtonAction);
        upgrades.ButtonOf(Upgrade.Tires)?.OnButtonAction.Remove(upgrades.TiresUpgradeButtonAction);
        upgrades.ButtonOf(Upgrade.Earnings)?.OnButtonAction.Remove(upgrades.OfflineEarningsUpgradeButtonAction);
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
        // OnBoardShow may have taken this handler off already; removing it twice does nothing.
        CoinsManager.CoinsChangedEvent -= OnCoinsChanged;
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (board is BoardManager.Board.gamePlay or BoardManager.Board.gamePlayLO)
            CoinsManager.CoinsChangedEvent -= OnCoinsChanged;
        else if (board is BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu && GameManager.Instance is { } game)
            ShowMenu(game);
        // Set last, because ShowMenu still needs the board before this one to decide whether the
        // video offers stay.
        previousBoard = board;
    }

    void ShowMenu(GameManager game)
    {
        if (PomkPluginsBinding.isInReview)
            upgrades.showPlayMenuWithOnlyUpgradeButtonsAtAttemptsEnd = 0;
        bool isNewLevel = game.AttemptsPerLevel == 0 && !GameTutorial.IsThirdTutorialEnabled;   // whose lesson needs the cards
        // On a tutorial scene one ended attempt isn't enough: a counter of 1 still gives the start
        // key alone, 2 goes on to the other forms.
        bool hasPlayed = GameTutorial.IsTutorialOnScene ? game.AttemptsEndCounter > 1 : game.AttemptsCounter != 0;
        // The first case that fits wins, so a new level goes before the counters. With a limit of
        // 3, end counters up to 3 show the upgrades only, and 4 shows the whole board.
        if (upgrades.hideUpgradesButtonsOnEveryNewLevel && isNewLevel)
            ShowStartOnly(!GameRules.Now.SkipsPreLaunchOnNewLevels);
        else if (GameRules.Now.HidesControlsOnNewLevels && isNewLevel)
            ShowStartOnly(withPreLaunch: false);
        else if (!hasPlayed)
            ShowStartOnly(withPreLaunch: true);
        else if (upgrades.showPlayMenuWithOnlyUpgradeButtonsAtAttemptsEnd >= game.AttemptsEndCounter)
            ShowUpgradesOnly();
        else
            upgrades.UpdateBoard(keepsVideos: UpgradeVideos.StayAfter(previousBoard));
    }

    static void ShowStartOnly(bool withPreLaunch)
    {
        if (!IsOnPlayMenu)
            return;
        BoardManager.Instance!.HideControlls();
        if (withPreLaunch)
            PreGameplayBoard.Instance?.StartPreGameplay();
    }

    void ShowUpgradesOnly()
    {
        if (!IsOnPlayMenu)
            return;
        BoardManager.Instance!.HideControlls();
        // With the HUD switched off for debugging, the controls stay hidden and no button is
        // brought back.
        if (!DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
            return;
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
            upgrades.ButtonOf(which)?.Get<GuiRectAnim>()?.Show();
    }

    void OnCoinsChanged(uint oldValue, uint newValue)
    {
        // Goes on only when coins are gained: 100 to 150 does, 150 to 100 doesn't.
        if (newValue <= oldValue || !IsOnPlayMenu)
            return;
        bool isBusy = false;
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
            isBusy |= upgrades.ButtonOf(which) is { IsUpgradeAnimationCor: true };
        if (isBusy)
            upgrades.ShowPrices();   // leaves the lights alone that are being cashed in
        else
            upgrades.UpdateBoard();
    }
}
