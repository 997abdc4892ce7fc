using Hurtle.Screens;
using Hurtle.Services;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Rewards;

/// <summary>Shows what <see cref="MoreGamesController"/> offers: a card for each game, and a key for the video.</summary>
public sealed class MoreGamesPanel : SceneSingleton<MoreGamesPanel>
{
    /// <summary>The first card, from which the others are made.</summary>
    public ButtonCoinsForCP card = null!;

    /// <summary>The key for the video: there as long as that pays. And how much it pays.</summary>
    public SceneObject? videoKey;
    public UiText? videoSum;

    /// <summary>The player came back too soon, from a game or from the video: nothing was paid.</summary>
    public AuthoredEvent OnRefused = new();

    List<ButtonCoinsForCP> cards = [];

    protected override void SetUp()
    {
        card.Object.SetActive(false);
        MoreGamesController.CrossPromoInitedEvent += ShowOffers;
    }

    protected override void OnDestroyed() => MoreGamesController.CrossPromoInitedEvent -= ShowOffers;

    /// <summary>Shows the panel. How it comes and goes is up to its template, which may call this.</summary>
    public void Show() { }
    public void Hide() { }

    void ShowOffers(DisplayAppCrossPromoInfo? first, int reward)
    {
        if (MoreGamesController.Instance is not { } offers)
            return;
        cards = ButtonList.Make(card, offers.crossPromoOrder.Count);
        for (int i = 0; i < cards.Count; i++)
        {
            cards[i].Init(offers.crossPromoOrder[i], reward);
            cards[i].Chosen = Visit;
            cards[i].SetButtonVisibleState(true);
        }
        videoSum.OrNull()?.Text = "+" + Digits.Grouped(offers.RewardVideoValue);
        Refresh();
    }

    void Refresh()
    {
        if (MoreGamesController.Instance is not { } offers)
            return;
        var next = offers.GetFirstLockedCrossPromoType();
        foreach (var game in cards)
        {
            game.SetButtonInstallState(offers.IsCrossPromoUnlocked(game.AppType));
            game.SetIconAnimDeltaPercentage(game.AppType == next, 0);
        }
        videoKey.OrNull()?.SetActive(offers.CanShowRewardVideo);
    }

    /// <summary>A game that has paid can still be visited.</summary>
    void Visit(DisplayAppEnumType app)
    {
        if (MoreGamesController.Instance is { } offers)
            offers.OpenCrossPromo(app, canAddCoins: true, Refresh, offers.IsCrossPromoUnlocked(app) ? null : Refuse);
    }

    public void WatchVideo() => MoreGamesController.Instance?.TryAddRewardVideoCoins(Refresh, Refuse);

    void Refuse()
    {
        Refresh();
        OnRefused.Invoke();
    }
}
