using Tumble.UI;

namespace Hurtle;

/// <summary>What a simulated player sees on a screen that is no run: what to press next.</summary>
sealed class MenuReader(PlayStyle style)
{
    readonly List<UpgradeButton> offers = [];

    public static bool IsMenu(BoardManager.Board board) => board is BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu;
    public static bool IsResult(BoardManager.Board board) => board is BoardManager.Board.resultPage or BoardManager.Board.liveOps_resultPage;

    public bool MayStart(BoardManager.Board board) => IsMenu(board) && GameManager.Instance is { CanStartGameplay: true } && style.StartsRun();

    /// <summary>Where he presses next; null if nothing is left but to play.</summary>
    public Vector2? NextPress(BoardManager.Board board)
    {
        if (PageLayer.IsOpen)
            return Find.First<VideoPage>() is { IsOver: false } ? null : PlaceOf(static b => b.Get<BackButtonHandler>() is { } back && PageLayer.Holds(back));
        if (IsMenu(board))
            return FindPopupKey() ?? FindUpgrade();
        if (board != BoardManager.Board.resultPage || ResultScreenManager.Instance is not { multiplierIndicator: { } needle } page)
            return PlaceOf(static b => b.face is { role: KeyRole.Green });
        return style.StopsNeedleAt(needle.GetCurrentMultiplier()) ? PlaceOf(b => b.Object == page.videoButtonAnim?.Object) : null;
    }

    /// <summary>A popup on a canvas of its own lies over the menu: its green key, else any.</summary>
    static Vector2? FindPopupKey()
    {
        if (EventSystem.UiAt(AutoPlayer.Thumb)?.InParents<Canvas>() is not { } canvas || BoardManager.Instance?.GetBoard(BoardManager.Instance.CurrentBoard)?.Object.IsBelow(canvas.Object) != false)
            return null;
        return PlaceOf(b => b.face is { role: KeyRole.Green } && b.Object.IsBelow(canvas.Object)) ?? PlaceOf(b => b.Object.IsBelow(canvas.Object));
    }

    Vector2? FindUpgrade()
    {
        offers.Clear();
        foreach (var card in Find.All<UpgradeButton>())
            if (card.state is UpgradeButton.State.forCoins or UpgradeButton.State.customizeForCoins && PlaceOf(b => b.Object == card.Object) is not null)
                offers.Add(card);
        return offers.Count > 0 && style.Choose(offers) is { } chosen ? PlaceOf(b => b.Object == chosen.Object) : null;
    }

    /// <summary>Where a finger presses it.</summary>
    public static Vector2 MiddleOf(Component key)
    {
        var rect = (RectTransform)key.Transform;
        var middle = rect.ToWorld(new Vector3(rect.Rect.Centre, 0));
        return new Vector2(middle.X, middle.Y);
    }

    /// <summary>The middle of a button of that kind that a press would reach there.</summary>
    static Vector2? PlaceOf(Predicate<Button> isWanted)
    {
        foreach (var button in Find.All<Button>())
        {
            if (!isWanted(button) || !button.IsInteractable)
                continue;
            var point = MiddleOf(button);
            if (EventSystem.UiAt(point)?.IsBelow(button.Object) == true)
                return point;
        }
        return null;
    }
}
