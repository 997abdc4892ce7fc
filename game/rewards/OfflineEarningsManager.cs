using System.Globalization;
using Hurtle.Results;
using Hurtle.Screens;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Rewards;

/// <summary>
/// Coins for the time away: whoever comes back after a quarter of an hour or more finds them on a board of their own, to be taken as they are
/// or times what a needle hits.
/// </summary>
public sealed class OfflineEarningsManager : SceneSingleton<OfflineEarningsManager>
{
    const string Key = "oets";

    /// <summary>Seconds; a shorter absence pays nothing.</summary>
    const int ShortestAbsence = 900;

    /// <summary>Times the earnings upgrade: no absence pays more.</summary>
    const float MostCoins = 2000;

    /// <summary>The board has come by itself on a menu: once a process.</summary>
    static bool showedFromStartInThisSession;

    /// <summary>Seconds away that aren't paid yet. Counted only as the player comes back: neither play nor a clock that is changed meanwhile adds to them. Null until he has come.</summary>
    static int? away;

    public MultiplierIndicator? multiplierIndicator;
    public UiText? videoRewardTxt, multiplierTxt;
    public string multiplierFormat = "x{0}";

    /// <summary>Texts with what plain collecting pays.</summary>
    public List<UiText> rewardTxts = [];

    /// <summary>The keys; the coins fly from the one that was pressed.</summary>
    public Transform? getButton, videoButton;

    /// <summary>The factor of the key that multiplies, where there is no needle.</summary>
    public int currentMultiplier = 4;

    /// <summary>Menus that look whether it is due.</summary>
    public List<BoardManager.Board> boardsToCheckingVideo = [BoardManager.Board.playMenu, BoardManager.Board.liveOps_playMenu];

    /// <summary>Screens over which these coins never come.</summary>
    public List<BoardManager.Board> ignoreOnBoards =
    [
        BoardManager.Board.offlineEarnings, BoardManager.Board.waitForPM, BoardManager.Board.gamePlay, BoardManager.Board.gamePlayLO,
        BoardManager.Board.rateMe, BoardManager.Board.resultPage, BoardManager.Board.liveOps_resultPage, BoardManager.Board.coinsStore,
    ];

    public float coinsForEachSecond = 0.27777776f;

    int total;
    bool isAnswered, isMultiplying;

    /// <summary>How fast time was as it came over a run.</summary>
    float runsAt = 1;
    BoardManager.Board boardToBack = BoardManager.Board.playMenu;

    /// <summary>When the player left, in seconds since 1970; 0 for never.</summary>
    public int OfflineEarningsTimeStart
    {
        get => TimeUtils.ReadMoment(Key);
        set => Prefs.SetInt(Key, value);
    }

    public bool CanShowOfflineEarnings =>
        !GameTutorial.IsAnyTutorialEnabled && GameManager.PopupType != GameManager.PopupTypeEnum.RateMe
        && BoardManager.Instance is { } boards && !ignoreOnBoards.Contains(boards.CurrentBoard)
        && DebugController.GetDebugValue(DebugValueType.HUD_ENABLED) && !DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD)
        && PreGameplayBoard.Instance is not { isShown: true } && !PomkPluginsBinding.isInReview && away > 0;

    /// <summary>Since he left; 0 if that is too short to pay.</summary>
    int SecondsAway => OfflineEarningsTimeStart is not 0 and var left && TimeUtils.GetNowSeconds() - left is > ShortestAbsence and var seconds ? seconds : 0;

    static bool IsOnBoard => BoardManager.Instance?.CurrentBoardIs(BoardManager.Board.offlineEarnings) == true;

    protected override void OnCreated()
    {
        base.OnCreated();
        away ??= SecondsAway;
        BoardManager.Instance?.OnBoardShow.Add(BoardShow);
        BoardManager.Instance?.OnBoardHide.Add(BoardHide);
        GameManager.Instance?.OnGameInited.Add(ListenToPauses);
    }

    protected override void OnDestroyed()
    {
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
        BoardManager.Instance?.OnBoardHide.Remove(BoardHide);
        GameManager.Instance?.OnGameInited.Remove(ListenToPauses);
        ApplicationPauseHelper.ApplicationPausedEvent -= ApplicationPaused;
    }

    void ListenToPauses() => ApplicationPauseHelper.ApplicationPausedEvent += ApplicationPaused;

    void ApplicationPaused(bool paused)
    {
        if (!paused)
        {
            away = SecondsAway;
            TryShowOfflineEarnings(itsFromStart: false);
        }
        else if (!IsOnBoard)
            Leave();
    }

    /// <summary>What isn't paid yet counts on, as if he had left so much earlier.</summary>
    void Leave() => OfflineEarningsTimeStart = TimeUtils.GetNowSeconds() - (away ?? 0);

    /// <summary>Who closes the window on the board has collected, or gets what the needle has just promised him.</summary>
    protected override void OnAppQuit()
    {
        if (IsOnBoard && (!isAnswered || isMultiplying))
            Pay(isMultiplying ? currentMultiplier : 1);
        if (!ApplicationPauseHelper.IsApplicationPaused)   // else he left before
            Leave();
    }

    void BoardShow(BoardManager.Board board)
    {
        if (board is BoardManager.Board.gamePlay or BoardManager.Board.gamePlayLO)
            Stop(nameof(TryShowOfflineEarningsCor));
        else if (board == BoardManager.Board.offlineEarnings)
            Fill();
        else if (!showedFromStartInThisSession && boardsToCheckingVideo.Contains(board))
            TryShowOfflineEarnings(itsFromStart: true);
    }

    void BoardHide(BoardManager.Board board)
    {
        if (board == BoardManager.Board.offlineEarnings)
        {
            multiplierIndicator.OrNull()?.StopCounter(playIndexAnim: false);
            multiplierIndicator.OrNull()?.DisableInputBlockers();
        }
        else if (board is not (BoardManager.Board.waitForPM or BoardManager.Board.coinsStore))   // only its own keys can close the store
            boardToBack = board;
    }

    public void TryShowOfflineEarnings(bool itsFromStart)
    {
        if (!CanShowOfflineEarnings)
            return;
        Stop(nameof(TryShowOfflineEarningsCor));
        Run(TryShowOfflineEarningsCor(itsFromStart));
    }

    IEnumerator TryShowOfflineEarningsCor(bool itsFromStart)
    {
        while (!RemoteValue.IsRemoteConfigInitialized || !RemoteValue.IsRemoteConfigLoaded)
            yield return Wait.Seconds(0.25f);
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        while (PopupMark.IsAnyUp)
            yield return null;
        if (!CanShowOfflineEarnings)
            yield break;
        showedFromStartInThisSession |= itsFromStart;
        BoardManager.Instance!.ShowBoard(BoardManager.Board.offlineEarnings);
    }

    void Fill()
    {
        if (GameManager.inGameplay)
            (runsAt, Clock.Scale) = (Clock.Scale, 0);
        isAnswered = isMultiplying = false;
        ResultScreenManager.Instance?.UpdateGetButtonBg();
        float multiplier = GameManager.CoinsMultiplier;
        int coins = Math.Clamp(Rounding.ToInt(coinsForEachSecond * (away ?? 0)), 0, Rounding.ToInt(multiplier * MostCoins));
        total = coins + Rounding.ToInt(multiplier * coins);
        foreach (var text in rewardTxts)
            text.Text = Digits.Grouped(total);
        ShowMultiplied();
        multiplierIndicator.OrNull()?.StartCounter(total);
        Core.Audio?.Play("Panel_Show");
    }

    void ShowMultiplied()
    {
        if (Alive(videoRewardTxt))
            videoRewardTxt.Text = Digits.Grouped(CoinsManager.Times(currentMultiplier, total));
        if (Alive(multiplierTxt))
            multiplierTxt.Text = string.Format(CultureInfo.InvariantCulture, multiplierFormat, currentMultiplier);
    }

    /// <summary>The first key that is pressed pays.</summary>
    bool MayAnswer()
    {
        if (isAnswered || !IsOnBoard)
            return false;
        Core.Audio?.Play("Button_Click");
        return isAnswered = true;
    }

    public void ButtonGet()
    {
        if (MayAnswer())
            PayAndClose(1, getButton, 0.1f);
    }

    public void ButtonWatchAd()
    {
        if (!MayAnswer())
            return;
        if (multiplierIndicator is not { MultiplierTypeID: > 0 } needle)
        {
            PayAndClose(currentMultiplier, videoButton, 0.25f);
            return;
        }
        needle.StopCounter(playIndexAnim: true);
        currentMultiplier = needle.GetCurrentMultiplier();
        ShowMultiplied();
        isMultiplying = true;
        Run(PayAfterNeedle(needle));
    }

    /// <summary>In real time: over a run that stands still, game time would never pass.</summary>
    IEnumerator PayAfterNeedle(MultiplierIndicator needle)
    {
        yield return Wait.RealSeconds(0.625f);
        isMultiplying = false;
        needle.DisableInputBlockers();
        PayAndClose(currentMultiplier, videoButton, 0.25f);
    }

    void PayAndClose(int multiplier, Transform? key, float delay)
    {
        if (Alive(key))
            CoinFlight.From(key);
        Pay(multiplier);
        Run(Close(delay));
    }

    void Pay(int multiplier)
    {
        AddCoins(total, multiplier, EventManager.EventType.OFFLINE_EARNINGS_GET);
        away = 0;
        OfflineEarningsTimeStart = TimeUtils.GetNowSeconds();
    }

    public void AddCoins(int coins, int multiplier, EventManager.EventType eventType)
    {
        uint sum = CoinsManager.Times(multiplier, coins);
        CoinsManager.Instance?.AddCoins(sum, forceSave: true, withAnim: true);
        EventManager.LogGetCoinsEvent(eventType, sum, multiplier);
        Report.Write("OfflineEarnings", ("coins", sum), ("multiplier", multiplier));
    }

    IEnumerator Close(float delay)
    {
        BoardManager.Instance?.HideControlls();
        yield return Wait.RealSeconds(delay);
        if (boardToBack is BoardManager.Board.offlineEarnings or BoardManager.Board.waitForPM or BoardManager.Board.rateMe)
            boardToBack = GameManager.liveOps ? BoardManager.Board.liveOps_playMenu : BoardManager.Board.playMenu;
        BoardManager.Instance?.ShowBoard(boardToBack);
        if (GameManager.inGameplay)
            Clock.Scale = runsAt;
    }

    internal static void Reset() => (showedFromStartInThisSession, away) = (false, null);
}
