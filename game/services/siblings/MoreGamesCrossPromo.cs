using Hurtle.Audio;
using Talvori.CrossPromo;

namespace Hurtle.Services;

/// <summary>The key to the page that lists all our games. If the page can't be shown, one of them comes in its place: the key is never dead.</summary>
public sealed class MoreGamesCrossPromo : SiblingOffer
{
    const string EnableMoreGamesButtonKey = "more_games_button_enable";

    /// <summary>Seconds for which the key rests after its page has closed.</summary>
    const float Rest = 0.25f;

    public List<BoardManager.Board> boardsWithMoreGames = [];

    MoreGames? currentAd;
    bool moreGamesIsOpened;

    protected override AdUnit Unit => AdUnit.MoreGames;
    protected override IReadOnlyList<BoardManager.Board> Boards => boardsWithMoreGames;
    protected override bool IsSwitchedOn => RemoteValue.GetParameter(EnableMoreGamesButtonKey, "") is var value && (value == "1" || value.ToUpperInvariant() == "TRUE");
    protected override bool HasAd => currentAd is not null;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        ForgetAd();
    }

    /// <summary>Opens the list of our games. For the key on the menu.</summary>
    public void ClickedOnMoreGames()
    {
        if (moreGamesIsOpened)
            return;
        if (Service?.GetAd(AdUnit.MoreGames) is not MoreGames ad)
        {
            DisplayAppController.TryShowInterstitial();
            return;
        }
        moreGamesIsOpened = true;
        ForgetAd();
        currentAd = ad;
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.buttonDown);
        ad.Hidden += AdHiddenOrShowFailed;
        ad.ShowFailed += ShowAnother;
        ad.Show();
    }

    /// <summary>A page that is open stays.</summary>
    public override void Hide()
    {
        Stop(nameof(AllowSoon));
        moreGamesIsOpened = false;
        ForgetAd();
        base.Hide();
    }

    protected override void ShowAdInternal()
    {
        moreGamesIsOpened = false;
        contentAnim.OrNull()?.Show();
    }

    void AdHiddenOrShowFailed()
    {
        StopListening();
        Run(AllowSoon());
    }

    void ShowAnother()
    {
        AdHiddenOrShowFailed();
        DisplayAppController.TryShowInterstitial();
    }

    IEnumerator AllowSoon()
    {
        yield return Wait.RealSeconds(Rest);
        moreGamesIsOpened = false;
    }

    void ForgetAd()
    {
        StopListening();
        currentAd = null;
    }

    void StopListening()
    {
        currentAd?.Hidden -= AdHiddenOrShowFailed;
        currentAd?.ShowFailed -= ShowAnother;
    }
}
