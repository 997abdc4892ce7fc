using Talvori.Web;
using Tumble.Storage;

namespace Talvori.CrossPromo;

/// <summary>Our own advertising network: pages and films in the folder "house", about the games that come with this one.</summary>
static class House
{
    const string LastKey = "house_last";

    /// <param name="Game">The build that it is about.</param>
    internal sealed record Offer(string Game, string Page, string Film);

    /// <summary>The next of our other games, in turn, also over restarts. Null without a network, or if there is no other.</summary>
    public static Offer? Next()
    {
        if (Internet.IsOffline)
            return null;
        var offers = Offers().ToArray();
        return offers.FirstOrDefault(static o => string.CompareOrdinal(o.Game, Prefs.GetString(LastKey)) > 0) ?? offers.FirstOrDefault();
    }

    /// <summary>It had its turn.</summary>
    public static void Seen(string game) => Prefs.SetString(LastKey, game);

    static IEnumerable<Offer> Offers() =>
        from game in Links.Links.Games
        where game != Folders.Build
        let page = ContentFiles.Find($"house/pages/{game}.html")
        let film = ContentFiles.Find($"house/films/{game}.avi")
        where page is not null && film is not null
        select new Offer(game, page, film);
}
