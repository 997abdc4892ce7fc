using Tumble.Content;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Services;

/// <summary>A strip about one of our other games at the lower edge of all screens, until whoever asked for it takes it away.</summary>
public sealed class BannerStrip : Component
{
    static BannerStrip? instance;

    public Image picture = null!;
    public UiText title = null!;

    string adId = "";
    Action<string, string>? tell;

    /// <summary>Shows a strip with an ad. Another ad's strip makes room for it, and hears of that.</summary>
    internal static bool Show(string adId, PageFile.Game game, Picture shown, Action<string, string> tell)
    {
        if (Alive(instance) && instance.adId == adId)
        {
            instance.Object.SetActive(true);
            return true;
        }
        Leave("override");
        if (Templates.Instantiate("popups/banner", PageLayer.MakeCanvas(nameof(BannerStrip), PageLayer.AboveAll - 1)) is not { } strip)
            return false;
        instance = strip.Get<BannerStrip>()!;
        instance.picture.picture = shown;
        (instance.title.Text, instance.title.colour) = (game.Title, game.Colour);
        instance.title.Object.SetActive(game.Title.Length > 0);   // one page holds the pictures of all games
        (instance.adId, instance.tell) = (adId, tell);
        return true;
    }

    public void Click() => tell?.Invoke("click", "");

    /// <summary>Hides the strip. It comes back if it is shown again.</summary>
    internal static void Hide()
    {
        if (!Alive(instance))
            return;
        instance.Object.SetActive(false);
        instance.tell?.Invoke("hidden", "");
    }

    internal static void Unload() => Leave("unloaded");

    static void Leave(string told)
    {
        if (!Alive(instance))
            return;
        var gone = instance;
        instance = null;
        Destroy(gone.Object.Parent!);
        gone.tell?.Invoke(told, "");
    }

    internal static void Reset() => instance = null;
}
