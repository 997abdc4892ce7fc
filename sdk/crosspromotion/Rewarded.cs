/*
 * Plays one offer's film as a page and turns what the page reports into the events of an ad. Show
 * subscribes HandleAdEvent and opens the page; "shown" with "true" then counts the impression,
 * "click" opens the game, and "hidden" ends the listening and starts End. End spends the ad and
 * raises Hidden, so another showing needs a new object.
 */
using System.Collections;
using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>A film of one of our other games. Who watches it to its end has earned something.</summary>
public sealed class Rewarded : IAd
{
    readonly House.Offer offer;
    /// <summary>
    /// HandleAdEvent drops events that don't carry this identifier, since they belong to other ads.
    /// </summary>
    readonly string identifier = Guid.NewGuid().ToString();
    bool isDestroyed, impressionTracked;

    internal Rewarded(House.Offer offer) => this.offer = offer;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    /// <summary>Whether the film was watched to its end; known when <see cref="Hidden"/> comes.</summary>
    public bool GrantReward { get; private set; }

    public void Show()
    {
        if (isDestroyed)
        {
            Exceptions.Throw(new InvalidOperationException("This ad is disposed and should no longer be used. Request new ad through the service."));
            return;
        }
        if (CrossPromoPages.Current is not { } pages)
        {
            Events.Raise(ShowFailed);
            return;
        }
        pages.AdEvent += HandleAdEvent;
        // Uri turns the film's path into a file URI and escapes it: a space becomes %20.
        pages.Show(PageKind.Rewarded, identifier, offer.Page, new Dictionary<string, string> { ["$asset_path_0$"] = new Uri(offer.Film).AbsoluteUri });
    }

    /// <summary>Opens the game.</summary>
    public void Click()
    {
        if (Links.Links.OpenGame(offer.Game))
            Events.Raise(Clicked);
    }

    public void Hide() => HideWithResult(false);

    public void HideWithResult(bool grantReward) => Core.RuntimeHost?.StartRoutine(End(grantReward));

    public void Destroy() => isDestroyed = true;

    public void Impress()
    {
        if (impressionTracked)
            return;
        impressionTracked = true;
        // House.Next takes the first name after the stored one: with a, b, c on offer and b
        // stored, c is next.
        House.Seen(offer.Game);
    }

    void HandleAdEvent(string adId, string what, string data)
    {
        if (adId != identifier)
            return;
        switch (what)
        {
            case "shown" when data == "true":
                Impress();
                Events.Raise(Shown);
                break;
            // Reached for data other than "true", which the case above takes; the two must keep
            // this order.
            case "shown":
                StopListening();
                Events.Raise(ShowFailed);
                break;
            case "click":
                Click();
                break;
            case "hidden":
                StopListening();
                HideWithResult(data == "true");
                break;
        }
    }

    void StopListening()
    {
        if (CrossPromoPages.Current is { } pages)
            pages.AdEvent -= HandleAdEvent;
    }

    IEnumerator End(bool grantReward)
    {
        yield return null;
        isDestroyed = true;
        // Set before Hidden is raised, so that its listeners can read the result.
        GrantReward = grantReward;
        Events.Raise(Hidden);
    }
}
