using Talvori.CrossPromo;
using Tumble.UI;

namespace Hurtle.Services;

/// <summary>A small screen on the menu, on which our other games play, one after the other. A press opens the one that is seen.</summary>
public sealed class CrosspromoController : SiblingOffer
{
    const string DISABLE_PARAMETER = "_GAME_DISABLE_ZORBEL_CROSSPROMO";

    public List<BoardManager.Board> boardsWithCrosspromoVideo = [];

    /// <summary>The picture on which the ad is shown.</summary>
    public Image rawImage = null!;

    /// <summary>The game's name, in capitals.</summary>
    public UiText? title;

    /// <summary>Seconds in which the screen slides away. The film plays on meanwhile: without it the screen is white.</summary>
    const float Leaves = 0.4f;

    EmbeddedSquare? currentAd;

    protected override AdUnit Unit => AdUnit.EmbeddedSquare;
    protected override IReadOnlyList<BoardManager.Board> Boards => boardsWithCrosspromoVideo;
    protected override bool IsSwitchedOn => RemoteValue.GetParameter(DISABLE_PARAMETER, "").ToUpperInvariant() != "TRUE";
    protected override bool HasAd => currentAd is not null;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DropAd();
    }

    /// <summary>Opens the game of the ad that is on. For the button below the picture.</summary>
    public void ClickedOnZorbel() => currentAd?.Click();

    public override void Hide()
    {
        base.Hide();
        if (TakeAd() is { } ad)
            Later(ad.Hide, Leaves);
    }

    protected override void ShowAdInternal()
    {
        if (Service?.GetAd(AdUnit.EmbeddedSquare) is not EmbeddedSquare ad)
            return;
        currentAd = ad;
        ad.Shown += CurrentAdShown;
        ad.Show(rawImage, Object, HideElementDisplayingAdHandler);
    }

    /// <summary>It comes as soon as its first film plays; each one brings its name.</summary>
    void CurrentAdShown()
    {
        string id = currentAd!.PromotedAppId;
        title.OrNull()?.Text = DisplayAppCrossPromoConfig.Instance.FindByStoreId(id)?.AppName.ToUpperInvariant() ?? "";
        contentAnim.OrNull()?.Show();
        Report.Write("Square", ("game", id));
    }

    void HideElementDisplayingAdHandler(EmbeddedSquare ad)
    {
        if (currentAd != ad)
            return;
        currentAd = null;
        Hide();
    }

    void DropAd() => TakeAd()?.Hide();

    /// <summary>It isn't this screen's any more.</summary>
    EmbeddedSquare? TakeAd()
    {
        var ad = currentAd;
        currentAd = null;
        ad?.Shown -= CurrentAdShown;
        return ad;
    }
}
