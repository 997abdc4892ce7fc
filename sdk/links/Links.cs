using Talvori.Web;
using Tumble.Storage;

namespace Talvori.Links;

/// <summary>
/// What the player can leave the game for: a page of the web, or a sibling game. Whatever somebody else's text asks for, nothing but these
/// can be opened.
/// </summary>
public static class Links
{
    static Links() => Reset();

    /// <summary>
    /// What opens pages and games. The desktop program puts in its own where there is a player; without one nothing opens, and the run's report
    /// tells what would have.
    /// </summary>
    public static ILinkOpener Opener { get; set; } = null!;

    /// <summary>False if it wasn't opened: only addresses of the web are.</summary>
    public static bool OpenPage(string address) => Internet.TryRead(address, out var page) && Opener.OpenPage(page);

    /// <param name="name">One of <see cref="Games"/>.</param>
    public static bool OpenGame(string name)
    {
        if (Games.Contains(name))
            return Opener.OpenGame(name);
        Log.WarningFormat("There is no game \"{0}\" to open", name);
        return false;
    }

    /// <summary>All games that lie beside this one, and this one itself.</summary>
    public static IEnumerable<string> Games => !Directory.Exists(Builds) ? []
        : Directory.EnumerateDirectories(Builds).Select(static folder => Path.GetFileName(folder)!).Order(StringComparer.Ordinal);

    static string Builds => Path.Combine(Folders.Content, "builds");

    internal static void Reset() => Opener = new ToldLinks();
}

public interface ILinkOpener
{
    bool OpenPage(Uri address);
    bool OpenGame(string name);
}
