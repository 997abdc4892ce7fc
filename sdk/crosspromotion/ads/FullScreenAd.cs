using System.Collections;

namespace Talvori.CrossPromo;

/// <summary>A page over the whole screen, with a film that plays at once.</summary>
public abstract class FullScreenAd(AdUnit unit, string identifier, string localHostAssetUrl, string localContentAssetUrl, DisplayedAdInfo adInfo)
    : PageAd(unit, identifier, localHostAssetUrl, localContentAssetUrl, adInfo), IFullScreenAd
{
    public override void Hide() => HideLater(End());

    /// <summary>A frame later, so that the page has gone.</summary>
    protected static void HideLater(IEnumerator end) => Core.RuntimeHost?.StartRoutine(end);

    protected override void Prepare(Dictionary<string, string> contents) => contents[CrossPromoConfigNode.VideoPauseJsCallString] = "\n";

    IEnumerator End()
    {
        yield return null;
        TellHidden();
        Destroy();
    }
}
