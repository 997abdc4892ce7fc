using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.CrossPromo.InteractiveIcons;

/// <summary>A small picture of one of our other games. Its game is free for another icon once it is destroyed.</summary>
/// <param name="asset">The picture's file.</param>
public sealed class InteractiveIcon(string id, string asset, DisplayedAdInfo adInfo, InteractiveIconsController controller) : IAd
{
    const int LargestSide = 1024;

    DisplayedAdInfo adInfo = adInfo;
    Picture? picture;
    bool wasShown, impressionTracked;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    /// <summary>The icon's picture is here, and nobody has hidden the icon.</summary>
    public bool IsVisible { get; private set; }
    public bool IsUnloaded { get; private set; }
    public bool IsReady => EngineObject.Alive(picture);

    /// <summary>The picture can't be shown: waiting is in vain.</summary>
    public bool HasFailed { get; private set; }

    public string? PromotedAppId => adInfo.promotedAppId;

    /// <summary>Null, and a warning, until it is loaded.</summary>
    public Picture? Tex
    {
        get
        {
            if (!IsReady)
                Log.Warning(wasShown ? "Texture has not been loaded yet." : "Texture is not available before Show.");
            return picture.OrNull();
        }
    }

    /// <summary>Loads the icon's picture, and shows it.</summary>
    public void Show()
    {
        wasShown = true;
        Background.Run(() => Picture.ReadForeign(Path.GetFileName(asset), File.ReadAllBytes(asset), LargestSide), OnIconDisplayed, _ => OnIconDisplayed(null));
    }

    public async void Click()
    {
        Log.InfoFormat("CP Interactive icon {0} has been clicked.", id);
        try
        {
            adInfo.alreadyClicked = await Core.GetService<CrossPromoService>()!.ExecuteClickAsync(AdUnit.InteractiveIcon, adInfo);
            Events.Raise(Clicked);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("[CP] Exception during click.\n{0}", e);
        }
    }

    public void Hide()
    {
        if (!IsVisible)
            return;
        IsVisible = false;
        Events.Raise(Hidden);
    }

    public void Destroy()
    {
        IsVisible = false;
        IsUnloaded = true;
        if (Tex is { } loaded)
            EngineObject.Destroy(loaded);
        controller.OnAdUnloaded(id);
    }

    /// <summary>Counts once. The next game had its turn when this icon was made.</summary>
    public void Impress()
    {
        if (impressionTracked)
            return;
        impressionTracked = true;
        Core.GetService<CrossPromoService>()?.ExecuteImpression(AdUnit.InteractiveIcon, adInfo, doAdvanceQueue: false);
    }

    void OnIconDisplayed(Picture? loaded)
    {
        if (IsUnloaded)
            return;
        picture = loaded;
        IsVisible = loaded is not null;
        HasFailed = loaded is null;
        if (IsVisible)
            Impress();
        Events.Raise(IsVisible ? Shown : ShowFailed);
    }
}
