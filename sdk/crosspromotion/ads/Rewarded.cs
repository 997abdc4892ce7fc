using System.Collections;
using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>A film of one of our other games. Who watches it to its end has earned something.</summary>
public sealed class Rewarded(string identifier, string localHostAssetUrl, string localContentAssetUrl, DisplayedAdInfo adInfo)
    : FullScreenAd(AdUnit.Rewarded, identifier, localHostAssetUrl, localContentAssetUrl, adInfo)
{
    /// <summary>Sends whether the film was watched to its end.</summary>
    public event Action<bool>? HiddenWithResult;

    /// <summary>The film was watched to its end. Known when <see cref="PageAd.Hidden"/> comes.</summary>
    public bool GrantReward { get; set; }

    public override void Hide() => HideWithResult(false);

    public void HideWithResult(bool grantReward) => HideLater(End(grantReward));

    protected override void Show(ICrossPromoPages pages, string adId, string pagePath, IReadOnlyDictionary<string, string> contents) =>
        pages.Show(PageKind.Rewarded, adId, pagePath, contents, RewardedController.HandleAdEvent);

    IEnumerator End(bool grantReward)
    {
        yield return null;
        Destroy();
        GrantReward = grantReward;
        Events.Raise(HiddenWithResult, grantReward);
        TellHidden();
    }
}
