using Hurtle.Results;
using Quillfen.HyperCasual;
using Talvori.Links;

namespace Hurtle.Screens;

/// <summary>
/// Asks now and then after a run whether the player likes the game, and leads to its page in a store. A build whose configuration names no such
/// page never asks.
/// </summary>
public sealed class RateMeController : SceneSingleton<RateMeController>, IQueuedPopup
{
    const string RatedKey = "rated";

    /// <summary>A win asks for it at the next chance.</summary>
    static bool forceShowRateMe;

    public bool ENABLE_RATE_ME;

    /// <summary>The question follows this run, counted over all, and then every so many; -1 for never.</summary>
    public int FIRST_RATE_ME_POPUP_ATTEMPT = 10, RATE_ME_POPUP_ATTEMPT_INTERVAL = 15;

    public bool SHOW_RATE_POPUP_WITH_STARS;

    /// <summary>The question comes only after certain wins.</summary>
    public bool SHOW_ONLY_ON_WIN;

    /// <summary>What belongs to the one look of the question, and to the other.</summary>
    public List<SceneObject> rateMeWithStars = [], rateMeWithoutStars = [];

    BoardManager.Board boardToBack;

    /// <summary>Where opinions go: the address of a page, with the game's identifier in place of "%@".</summary>
    static string Page => RemoteValue.GetParameter("PM_REVIEW_URL");

    public static bool Rated => Prefs.GetInt(RatedKey) == 1;

    GameManager.PopupTypeEnum IQueuedPopup.QueuedAs => GameManager.PopupTypeEnum.RateMe;
    bool IQueuedPopup.CanShowPopup => CanShowRateMe;

    public bool CanShowRateMe
    {
        get
        {
            if (GameTutorial.IsAnyTutorialEnabled || !ENABLE_RATE_ME || PomkPluginsBinding.isInReview || Rated || Page.Length == 0)
                return false;
            if (forceShowRateMe)
                return true;
            if (SHOW_ONLY_ON_WIN || FIRST_RATE_ME_POPUP_ATTEMPT == -1)
                return false;
            int runsSince = (GameManager.Instance?.AttemptsCounter ?? 0) - FIRST_RATE_ME_POPUP_ATTEMPT;
            return runsSince == 0 || runsSince > 0 && RATE_ME_POPUP_ATTEMPT_INTERVAL > 0 && runsSince % RATE_ME_POPUP_ATTEMPT_INTERVAL == 0;
        }
    }

    protected override void OnFirstFrame()
    {
        BoardManager.Instance?.OnBoardShow.Add(BoardShow);
        ResultScreenManager.OnResultPageShowEvent += HearResult;
        PomkPluginsBinding.WhenReady(this, ReadRemoteValues);
        Run(ShowWhenDue());
    }

    protected override void OnDestroyed()
    {
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
        ResultScreenManager.OnResultPageShowEvent -= HearResult;
    }

    void HearResult(bool isFinished)
    {
        if (isFinished)
            TryForceRateMeOnNextAttempt();
    }

    void ReadRemoteValues()
    {
        ENABLE_RATE_ME = RemoteValue.GetParameter("_GAME_RATE_ME_ENABLED", ENABLE_RATE_ME);
        SHOW_RATE_POPUP_WITH_STARS = RemoteValue.GetParameter("_GAME_RATE_ME_WITH_STARS", SHOW_RATE_POPUP_WITH_STARS);
        FIRST_RATE_ME_POPUP_ATTEMPT = RemoteValue.GetParameter("_GAME_RATE_ME_FIRST_ATTEMPT", FIRST_RATE_ME_POPUP_ATTEMPT);
        RATE_ME_POPUP_ATTEMPT_INTERVAL = RemoteValue.GetParameter("_GAME_RATE_ME_ATTEMPT_INTERVAL", RATE_ME_POPUP_ATTEMPT_INTERVAL);
        SHOW_ONLY_ON_WIN = RemoteValue.GetParameter("_GAME_RATE_ME_ONLY_ON_WIN", SHOW_ONLY_ON_WIN);
    }

    IEnumerator ShowWhenDue()
    {
        while (StartLogoController.IsShowed || GameManager.Instance is { IsInited: false })
            yield return null;
        if (GameManager.PopupType != GameManager.PopupTypeEnum.RateMe)
            yield break;
        while (PopupMark.IsAnyUp)
            yield return null;
        forceShowRateMe = false;
        if (!GameManager.wasInGameplay)
            ShowRateMeBoard();
    }

    /// <summary>For wins after which players are at their happiest, and which have a result page of their own.</summary>
    public void TryForceRateMeOnNextAttempt() => forceShowRateMe |= SHOW_ONLY_ON_WIN;

    public void ShowRateMeBoard()
    {
        if (BoardManager.Instance is not { } boards)
            return;
        boardToBack = boards.CurrentBoard;
        boards.ShowBoard(BoardManager.Board.rateMe);
    }

    void BoardShow(BoardManager.Board board)
    {
        if (board != BoardManager.Board.rateMe)
            return;
        forceShowRateMe = false;
        rateMeWithStars.SetActive(SHOW_RATE_POPUP_WITH_STARS);
        rateMeWithoutStars.SetActive(!SHOW_RATE_POPUP_WITH_STARS);
    }

    public void HideRateMeBoard()
    {
        GameManager.PopupTypeShowed(GameManager.PopupTypeEnum.RateMe);
        if (boardToBack is BoardManager.Board.waitForPM or BoardManager.Board.rateMe)
            boardToBack = GameManager.liveOps ? BoardManager.Board.liveOps_playMenu : BoardManager.Board.playMenu;
        BoardManager.Instance?.ShowBoard(boardToBack);
    }

    public void ButtonRateUs()
    {
        if (POMKIT.GetAppId() is { Length: > 0 } id && Page is { Length: > 0 } page)
            Links.OpenPage(page.Replace("%@", Uri.EscapeDataString(id)));
        Answer(isLast: true);
    }

    /// <summary>Asks again another time: for the key that says so.</summary>
    public void ButtonLater() => Answer(isLast: false);

    public void ButtonClose() => Answer(isLast: true);

    void Answer(bool isLast)
    {
        Core.Audio?.Play("Button_Click");
        if (isLast)
            Prefs.SetInt(RatedKey, 1);
        HideRateMeBoard();
    }

    internal static void Reset() => forceShowRateMe = false;
}
