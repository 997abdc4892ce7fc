using Talvori.CrossPromo;
using Talvori.Web;

namespace Hurtle.Services;

/// <summary>Comes on some boards, as soon as there is something of our other games to show. Newcomers and their hints are left alone.</summary>
public abstract class SiblingOffer : Component
{
    /// <summary>Seconds of game time between two looks for an ad.</summary>
    const float Patience = 0.5f;

    /// <summary>Brings it in and out.</summary>
    public GuiRectAnim contentAnim = null!;

    /// <summary>Away while a level hasn't been tried yet; always so where a new level hides the upgrades.</summary>
    public bool hideInFirstAttemptPerLevel;

    /// <summary>Away while fewer runs than this have ended.</summary>
    public int disableAtAttemptsEnd = -1;

    protected static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    protected abstract AdUnit Unit { get; }
    protected abstract IReadOnlyList<BoardManager.Board> Boards { get; }

    /// <summary>Whether a remote value has switched this offer on.</summary>
    protected abstract bool IsSwitchedOn { get; }

    /// <summary>An ad is on show.</summary>
    protected abstract bool HasAd { get; }

    public bool CanShow =>
        !PomkPluginsBinding.isInReview && GameManager.Instance is { AttemptsCounter: >= 1 } game && !Internet.IsOffline
        && game.AttemptsEndCounter >= disableAtAttemptsEnd && (!hideInFirstAttemptPerLevel || game.AttemptsPerLevel >= 1)
        && !DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD) && DebugController.GetDebugValue(DebugValueType.HUD_ENABLED) && IsSwitchedOn;

    protected override void OnFirstFrame() => Run(Begin());

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(HandleBoardShow);

    IEnumerator Begin()
    {
        while (StartLogoController.IsShowed || !PomkPluginsBinding.IsReady)
            yield return null;
        while (!Core.IsInitialized)
            yield return null;
        yield return null;
        hideInFirstAttemptPerLevel |= Upgrades.Current is { HidesOnNewLevels: true };
        if (BoardManager.Instance is not { } boards)
            yield break;
        boards.OnBoardShow.Add(HandleBoardShow);
        HandleBoardShow(boards.CurrentBoard);
    }

    public void HandleBoardShow(BoardManager.Board board)
    {
        if (!GameTutorial.IsAnyTutorialEnabled && Boards.Contains(board) && CanShow)
            Show();
        else
            Hide();
    }

    public void Show()
    {
        if (HasAd || Service is not { } service)
            return;
        Stop(nameof(WaitForAdAvailable));
        if (service.IsAdAvailable(Unit))
            ShowAdInternal();
        else
            Run(WaitForAdAvailable());
    }

    public virtual void Hide()
    {
        Stop(nameof(WaitForAdAvailable));
        contentAnim.OrNull()?.Hide();
    }

    protected abstract void ShowAdInternal();

    IEnumerator WaitForAdAvailable()
    {
        while (Service?.IsAdAvailable(Unit) != true)
            yield return Wait.Seconds(Patience);
        ShowAdInternal();
    }
}
