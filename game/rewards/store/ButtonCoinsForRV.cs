/*
 * Keeps the key for the store's video in step with CoinsStorePanel: whether it shows is decided
 * anew each time the coinsStore board comes up and after a video has paid, and a press hands
 * VideoSucces to the panel as the callback.
 */
using Tumble.UI;

namespace Hurtle.Rewards;

/// <summary>The store's video. Gone once it has paid.</summary>
public sealed class ButtonCoinsForRV : Component
{
    protected override void OnCreated()
    {
        Get<Button>()?.clicked.Add(Clicked);
        BoardManager.Instance?.OnBoardShow.Add(BoardShow);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(BoardShow);

    public void BoardShow(BoardManager.Board board)
    {
        if (board == BoardManager.Board.coinsStore)
            Refresh();
    }

    public void Clicked()
    {
        if (CoinsStorePanel.Instance is { CanShowRewardVideo: true } store)
            store.TryAddRewardVideoCoins(VideoSucces, null);
    }

    public void VideoSucces() => Refresh();

    void Refresh() => Object.SetActive(CoinsStorePanel.Instance is { CanShowRewardVideo: true });
}
