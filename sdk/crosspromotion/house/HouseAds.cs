/*
 * Builds the answers of the built-in ad server out of the games other than this one: a queue for
 * each unit asked for, and the list of games. For puts the games in turn, makes an item of each
 * and drops those that lack files. Seen stores the game last seen in a unit, and InTurn starts the
 * next answer behind it. The counter addresses made here lead back to House, whose tracking route
 * calls Seen.
 */
using Talvori.CrossPromo.WaterfallSource;
using Talvori.Links;
using Tumble.Storage;

namespace Talvori.CrossPromo;

/// <summary>The house's ads: a game is shown in each unit for which there are files of it.</summary>
static class HouseAds
{
    const string LastKey = "house_last_", MoreGamesUnit = "moreGames", MoreGamesPage = "/pages/moreGames.html";

    /// <summary>The files of each unit. {0} is the name of a game's build, {1} the same in small letters.</summary>
    static readonly (string Unit, string Format, string Path)[] creatives =
    [
        ("embedded", AdFormats.EmbeddedVideoFormat, "/creatives/films/{0}.avi"),
        ("rewarded", AdFormats.HtmlRewardedFormat, "/pages/{0}.html"),
        ("rewarded", AdFormats.VideoRewardedFormat, "/creatives/films/{0}.avi"),
        ("interstitial", AdFormats.HtmlInterstitialFormat, "/pages/{0}.html"),
        ("interstitial", AdFormats.VideoInterstitialFormat, "/creatives/films/{0}.avi"),
        ("banner", AdFormats.HdBannerFormat, "/creatives/pictures/{1}.png"),
        ("interactiveIcons", AdFormats.BigInteractiveIconsFormat, "/creatives/pictures/{1}.png"),
    ];

    /// <summary>What the list of games shows; null without its page.</summary>
    public static MoreGamesResponse? MoreGames
    {
        get
        {
            // House turns this null into an answer without content.
            if (House.FindFile(MoreGamesPage) is null)
                return null;
            // A game without its icon picture is left out of the list.
            string[] games = [.. Others.Where(static game => FilesFor("interactiveIcons", game).Count > 0)];
            // Both dictionaries have the same identifiers as keys; ToDictionary throws if two
            // games share one.
            return new MoreGamesResponse
            {
                htmlUrl = Address(MoreGamesPage),
                clickTargets = games.ToDictionary(StoreLinks.IdentifierOf, StoreOf),
                analytics = games.ToDictionary(StoreLinks.IdentifierOf, static game => CountersOf(game, MoreGamesUnit)),
            };
        }
    }

    static IEnumerable<string> Others => Links.Links.Games.Where(static game => game != Folders.Build);

    /// <summary>
    /// A unit that creatives doesn't know still gets its queue, but an empty one, since FilesFor
    /// finds no files for it.
    /// </summary>
    public static CrossPromoWaterfallResponse For(CrossPromoWaterfallQuery query) => new()
    {
        productId = query.productId,
        queues = [.. query.adUnits.Select(static unit => new CrossPromoQueue { adUnit = unit, queue = [.. InTurn(unit).Select(game => MakeItem(unit, game)).Where(static item => item.assets!.Count > 0)] })],
    };

    /// <summary>A game had its turn, which counts at the next start too.</summary>
    public static void Seen(string unit, string game) => Prefs.SetString(LastKey + unit, game);

    /// <summary>Begins behind the one that was seen last.</summary>
    static IEnumerable<string> InTurn(string unit)
    {
        string last = Prefs.GetString(LastKey + unit);
        // False sorts before true, and OrderBy keeps the order among equals. With games A, B, C, D
        // and B seen last, C and D give false, A and B true: the turn is C, D, A, B. This relies
        // on Others coming in ordinal order.
        return Others.OrderBy(game => string.CompareOrdinal(game, last) <= 0);
    }

    static QueueItem MakeItem(string unit, string game) => new()
    {
        productName = game,
        productId = StoreLinks.IdentifierOf(game),
        assets = FilesFor(unit, game),
        clickTargets = StoreOf(game),
        analytics = CountersOf(game, unit),
    };

    /// <summary>All that the unit needs, or nothing.</summary>
    static List<QueueAsset> FilesFor(string unit, string game)
    {
        var files = new List<QueueAsset>();
        foreach (var (_, format, pattern) in creatives.Where(creative => creative.Unit == unit))
        {
            string path = string.Format(pattern, game, game.ToLowerInvariant());
            // One missing file rules the game out for the unit: a rewarded ad needs both page and
            // film, so a film alone gives an empty list.
            if (House.FindFile(path) is null)
                return [];
            files.Add(new QueueAsset { url = Address(path), adUnitFormat = format, assetId = game, originalName = Path.GetFileName(path) });
        }
        return files;
    }

    static CrossPromoClickTarget StoreOf(string game) => new()
    {
        googlePlay = new CrossPromoAndroidTarget { bundleId = StoreLinks.IdentifierOf(game), url = StoreLinks.PageOf(StoreLinks.IdentifierOf(game)) },
    };

    /// <summary>
    /// The two addresses name the game differently: seen carries the build's name, which InTurn
    /// compares, and click the store identifier, which House passes to StoreLinks.PageOf.
    /// </summary>
    static CrossPromoAnalytics CountersOf(string game, string unit) => new()
    {
        onImpression = [new() { uri = Address($"/track/seen?unit={unit}&game={game}"), method = "GET" }],
        onClick = [new() { uri = Address($"/track/click?unit={unit}&game={StoreLinks.IdentifierOf(game)}&redirect=true"), method = "GET" }],
    };

    /// <summary>
    /// House.FileBehind recognises the house's files by this host, so they are used from where they
    /// lie and not downloaded.
    /// </summary>
    static string Address(string path) => $"https://{House.Host}{path}";
}
