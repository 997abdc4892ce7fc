/*
 * Decides, each time the play menu appears, between the start key alone, the upgrade buttons alone
 * and the full menu. ConnectButtons hooks the class to button presses, board changes and coins,
 * and DisconnectButtons undoes that. OnBoardShow leads to ShowMenu, which weighs the run counters
 * and the build's rules. While the menu is open, OnCoinsChanged refreshes the buttons as coins
 * come in.
 */
namespace Hurtle;

/// <summary>Which form of the play menu a player sees: newcomers get the start key alone.</summary>
public sealed partial class CarParameterManager
{
    /// <summary>
    /// Coming back to the menu from one of these boards skips UpdateBoard, so the offers on the
    /// buttons stay as they were.
    /// </summary>
    static readonly BoardManager.Board[] keepsOffers = [BoardManager.Board.offlineEarnings, BoardManager.Board.rateMe, BoardManager.Board.waitForPM];

    /// <summary>The first run of every level goes without the upgrade buttons.</summary>
    public bool hideUpgradesButtonsOnEveryNewLevel;

    /// <summary>Up to so many ended runs the menu holds nothing but the upgrade buttons.</summary>
    public int showPlayMenuWithOnlyUpgradeButtonsAtAttemptsEnd;

    BoardManager.Board previousBoard = BoardManager.Board.none;

    static bool IsOnPlayMenu => BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu };

    void ConnectButtons()
    {
        engineUpgradeButton.OrNull()?.OnButtonAction.Add(EngineUpgradeButtonAction);
        tiresUpgradeButton.OrNull()?.OnButtonAction.Add(TiresUpgradeButtonAction);
        offlineEarningsUpgradeButton.OrNull()?.OnButtonAction.Add(OfflineEarningsUpgradeButtonAction);
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
        CoinsManager.CoinsChangedEvent += OnCoinsChanged;
    }

    /// <summary>
    /// Mirrors ConnectButtons entry by entry. The coin handler may already be gone because a run
    /// has begun; removing it again does nothing.
    /// </summary>
    void DisconnectButtons()
    {
        engineUpgradeButton.OrNull()?.OnButtonAction.Remove(EngineUpgradeButtonAction);
        tiresUpgradeButton.OrNull()?.OnButtonAction.Remove(TiresUpgradeButtonAction);
        offlineEarningsUpgradeButton.OrNull()?.OnButtonAction.Remove(OfflineEarningsUpgradeButtonAction);
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
        CoinsManager.CoinsChangedEvent -= OnCoinsChanged;
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (board is BoardManager.Board.gamePlay or BoardManager.Board.gamePlayLO)
            CoinsManager.CoinsChangedEvent -= OnCoinsChanged;
        else if (board is BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu && GameManager.Instance is { } game)
            ShowMenu(game);
        // Set last, because ShowMenu still needs the board that was there before this one.
        previousBoard = board;
    }

    void ShowMenu(GameManager game)
    {
        // With 0, the menu of upgrades alone is left for the case that no run has ended yet.
        if (PomkPluginsBinding.isInReview)
            showPlayMenuWithOnlyUpgradeButtonsAtAttemptsEnd = 0;
        bool isNewLevel = game.AttemptsPerLevel == 0;
        // With a tutorial in the scene, one ended run still counts as not having played, and the
        // second changes that. Otherwise a single attempt is enough.
        bool hasPlayed = GameTutorial.IsTutorialOnScene ? game.AttemptsEndCounter > 1 : game.AttemptsCounter != 0;
        // The first match wins, so the rules for a new level come before the newcomer's: a build
        // in HidesControlsOnNewLevels gets no pre-launch board there, even before the first
        // attempt. Further down, a limit of 3 shows the upgrades alone up to the third ended run,
        // and the full menu from the fourth.
        if (hideUpgradesButtonsOnEveryNewLevel && isNewLevel)
            ShowStartOnly(!BuildRules.SkipsPreLaunchOnNewLevels.HasThis);
        else if (BuildRules.HidesControlsOnNewLevels.HasThis && isNewLevel)
            ShowStartOnly(withPreLaunch: false);
        else if (!hasPlayed)
            ShowStartOnly(withPreLaunch: true);
        else if (showPlayMenuWithOnlyUpgradeButtonsAtAttemptsEnd >= game.AttemptsEndCounter)
            ShowUpgradesOnly();
        else if (!keepsOffers.Contains(previousBoard))
            UpdateBoard();
    }

    static void ShowStartOnly(bool withPreLaunch)
    {
        // Also proves that BoardManager.Instance is there, which the next call relies on.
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
        // Hides the controls first and then brings back the three buttons; the other way round
        // they could be hidden again. With the HUD switched off for debugging, they stay away.
        BoardManager.Instance!.HideControlls();
        if (!DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
            return;
        engineUpgradeButton.OrNull()?.Get<GuiRectAnim>()?.Show();
        tiresUpgradeButton.OrNull()?.Get<GuiRectAnim>()?.Show();
        offlineEarningsUpgradeButton.OrNull()?.Get<GuiRectAnim>()?.Show();
    }

    void OnCoinsChanged(uint oldValue, uint newValue)
    {
        // A missing button counts as idle. While an upgrade animation runs, the refresh is left
        // out so as not to disturb it.
        bool isBusy = engineUpgradeButton is { IsUpgradeAnimationCor: true } || tiresUpgradeButton is { IsUpgradeAnimationCor: true }
            || offlineEarningsUpgradeButton is { IsUpgradeAnimationCor: true };
        // Going from 100 to 150 coins refreshes the buttons, from 150 to 100 doesn't: after a
        // purchase, Changed does that.
        if (!isBusy && newValue > oldValue && IsOnPlayMenu)
            UpdateBoard();
    }
}
