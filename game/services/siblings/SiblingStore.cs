using Talvori.Links;

namespace Hurtle;

/// <summary>
/// The store of our games: they come together, so their links start them, by the names of their builds. Every other link leads to the browser.
/// </summary>
static class SiblingStore
{
    /// <summary>No such host can exist outside.</summary>
    public const string Host = "house.invalid";

    /// <summary>A game's page, with its identifier in place of "%@".</summary>
    public const string Page = $"https://{Host}/store/apps/details?id=%@";

    const string Family = "hurtle.", Asked = "?id=";

    /// <summary>False if nothing opened.</summary>
    public static bool Open(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var uri) || uri.Host != Host)
            return Links.OpenPage(link);
        string id = Uri.UnescapeDataString(uri.Query.StartsWith(Asked, StringComparison.Ordinal) ? uri.Query[Asked.Length..] : uri.AbsolutePath[1..]);
        return Links.Games.FirstOrDefault(game => id.Equals(Family + game, StringComparison.OrdinalIgnoreCase)) is { } game && Links.OpenGame(game);
    }
}
