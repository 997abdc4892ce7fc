using Hurtle.Results;
using Hurtle.Rewards;
using Hurtle.Screens;
using Hurtle.Services;
using Tumble.UI;

namespace Hurtle;

/// <summary>What a simulated player sees on a screen that is no run: what to press next.</summary>
sealed class MenuReader(PlayStyle style)
{
    readonly List<UpgradeButton> offers = [];

    /// <summary>Ways to offers that he has gone, of this scene and those before.</summary>
    readonly HashSet<Button> opened = [];

    /// <summary>Videos that he has watched since the run of that number.</summary>
    (int Run, int Count) videos;

    public static bool IsMenu(BoardManager.Board board) => board is BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu;
    public static bool IsResult(BoardManager.Board board) => board is BoardManager.Board.resultPage or BoardManager.Board.liveOps_resultPage;

    public bool MayStart(BoardManager.Board board) => IsMenu(board) && GameManager.Instance is { CanStartGameplay: true } && !AwaitsKey && style.StartsRun();

    /// <summary>Who takes offers lets the key of his last upgrade rest: it may have one.</summary>
    bool AwaitsKey => style.Patience > 0 && Find.All<UpgradeButton>().Exists(static card => card.IsResting);

    /// <summary>Where he presses next; null if nothing is left but to play.</summary>
    public Vector2? NextPress(BoardManager.Board board)
    {
        if (PageLayer.IsOpen)
            return Find.First<VideoPage>() is { IsOver: false } ? null : KeyPlace.Find(static b => b.Get<BackButtonHandler>() is { } back && PageLayer.Holds(back));
        if (board == BoardManager.Board.gamePlay)
            return null;   // he gives no run up
        if (IsMenu(board))
            return FindPopupKey() ?? FindUpgrade() ?? FindOffer();
        if (board != BoardManager.Board.resultPage || ResultScreenManager.Instance is not { multiplierIndicator: { MultiplierTypeID: > 0 } needle } page)
            return FindVideo(static _ => true) ?? KeyPlace.Find(static b => b.face is { role: KeyRole.Green }) ?? KeyPlace.Find(static b => b.Get<BackButtonHandler>() is not null);
        bool isOver = needle.PositionNormalized >= 1;   // a train doesn't come back
        return isOver || style.StopsNeedleAt(needle.GetCurrentMultiplier()) ? KeyPlace.Find(b => b.Object == page.videoButtonAnim?.Object) : null;
    }

    /// <summary>Something lies over the menu, on its way in or out.</summary>
    public static bool IsCovered(BoardManager.Board board) => IsMenu(board) && FindCover() is not null;

    static Canvas? FindCover() =>
        EventSystem.UiAt(AutoPlayer.Thumb)?.InParents<Canvas>() is { } canvas
        && BoardManager.Instance?.GetBoard(BoardManager.Instance.CurrentBoard)?.Object.InParents<Canvas>() is { } menu && canvas.order > menu.order ? canvas : null;

    /// <summary>A popup on a canvas of its own lies over the menu: its green key, else any that costs nothing.</summary>
    Vector2? FindPopupKey()
    {
        if (FindCover() is not { } canvas)
            return null;
        return FindVideo(b => b.Object.IsBelow(canvas.Object)) ?? KeyPlace.Find(b => b.face is { role: KeyRole.Green } && b.Object.IsBelow(canvas.Object))
            ?? KeyPlace.Find(b => b.face is not { role: KeyRole.Violet } && b.Object.IsBelow(canvas.Object));
    }

    /// <summary>A key that costs a video, if he has the patience for one more. Before his first run he wants to play.</summary>
    Vector2? FindVideo(Predicate<Button> isThere)
    {
        int run = GameManager.Instance?.AttemptsCounter ?? 0;
        if (videos.Run != run)
            videos = (run, 0);
        if (run == 0 || videos.Count >= style.Patience || KeyPlace.Find(b => b.face is { role: KeyRole.Violet } && isThere(b)) is not { } key)
            return null;
        videos.Count++;
        return key;
    }

    /// <summary>A video, or a way to more offers, each once.</summary>
    Vector2? FindOffer()
    {
        if (style.Patience == 0 || AwaitsKey)
            return null;
        if (FindVideo(static _ => true) is { } video)
            return video;
        Button? way = null;
        var place = KeyPlace.Find(b => !opened.Contains(b) && LeadsToOffers(b) && (way = b) is not null);
        if (place is not null)
            opened.Add(way!);
        return place;
    }

    static bool LeadsToOffers(Button key) =>
        key.Get<ButtonOpenCoinsStore>() is not null || key.Object.InParents<FortuneUnlockTimer>() is not null || key.Object.InParents<MysteryBox>() is not null;

    Vector2? FindUpgrade()
    {
        offers.Clear();
        foreach (var card in Find.All<UpgradeButton>())
            if (card.state is UpgradeButton.State.forCoins or UpgradeButton.State.customizeForCoins && CanPay(card) && KeyPlace.Find(b => b.Object == card.Object) is not null)
                offers.Add(card);
        return offers.Count > 0 && style.Choose(offers) is { } chosen ? KeyPlace.Find(b => b.Object == chosen.Object) : null;
    }

    /// <summary>What is too dear can be pressed too: it leads to the coins store.</summary>
    static bool CanPay(UpgradeButton card) => CoinsManager.Instance is { } wallet && wallet.HasCoins(card.price);
}
