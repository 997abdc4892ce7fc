namespace Talvori.Links;

/// <summary>
/// Links to games in stores. Ours come together, so theirs start them, by the names of their builds. Every other link leads to the browser.
/// </summary>
public static class StoreLinks
{
    /// <summary>The house's own store. No such host can exist outside.</summary>
    public const string House = "house.invalid";

    /// <summary>A game's page there, with its identifier in place of "%@".</summary>
    public const string Page = $"https://{House}/store/apps/details?id=%@";

    public const string AndroidHost = "play.google.com", AmazonHost = "www.amazon.com";

    /// <summary>Addresses that a phone's store answers to.</summary>
    public const string AndroidApp = "market://details", SamsungApp = "samsungapps://ProductDetail/";

    const string Family = "hurtle.";

    /// <summary>Opens a store's link: as a page, or as the game itself if it lies beside this one. False if nothing opened.</summary>
    public static bool Open(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var uri))
            return Links.OpenPage(link);
        bool isPhoneStore = link.StartsWith(AndroidApp, StringComparison.Ordinal) || link.StartsWith(SamsungApp, StringComparison.Ordinal);
        if ((isPhoneStore || uri.Host is House or AndroidHost or AmazonHost) && OpenGame(IdentifierIn(uri)))
            return true;
        return uri.Host != House && Links.OpenPage(link.StartsWith(AndroidApp, StringComparison.Ordinal) ? $"https://{AndroidHost}/store/apps/details{uri.Query}" : link);
    }

    /// <param name="identifier">By which stores know it.</param>
    public static bool OpenGame(string identifier) => Links.Games.FirstOrDefault(game => IdentifierOf(game) == identifier.ToLowerInvariant()) is { } game && Links.OpenGame(game);

    /// <param name="game">The name of its build.</param>
    public static string IdentifierOf(string game) => Family + game.ToLowerInvariant();

    /// <summary>A game's page in the house's store.</summary>
    public static string PageOf(string identifier) => Page.Replace("%@", Uri.EscapeDataString(identifier));

    /// <summary>In its query, or the last part of its path.</summary>
    static string IdentifierIn(Uri uri)
    {
        string? asked = uri.Query.TrimStart('?').Split('&').FirstOrDefault(static part => part.StartsWith("id=", StringComparison.Ordinal) || part.StartsWith("p=", StringComparison.Ordinal));
        return Uri.UnescapeDataString(asked?[(asked.IndexOf('=') + 1)..] ?? uri.Segments[^1].Split('&')[0]);
    }
}
