using System.Net;
using System.Text;
using System.Web;
using Talvori.CrossPromo.WaterfallSource;
using Talvori.Links;
using Talvori.Serialization.Json;
using Tumble.Storage;

namespace Talvori.CrossPromo;

/// <summary>
/// Our own server of ads. It answers inside the game, as a publisher's does from afar, and has the games that come with this one: their films,
/// pages and pictures.
/// </summary>
sealed class House : HttpMessageHandler
{
    public const string Host = StoreLinks.House;

    const string Creatives = "/creatives/", Pages = "/pages/", Templates = "/templates/";

    /// <summary>What lies where among the game's files, by the first part of an address's path.</summary>
    static readonly (string Path, string Folder, string ContentType)[] files =
    [
        (Creatives + "films/", "house/films/", "video/x-msvideo"),
        (Creatives + "pictures/", "pictures/siblings/", "image/png"),
        (Pages, "house/pages/", "text/html"),
        (Templates, "house/templates/", "text/html"),
    ];

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) => Task.FromResult(Answer(request));

    static HttpResponseMessage Answer(HttpRequestMessage request)
    {
        string path = request.RequestUri!.AbsolutePath;
        if (request.Method == HttpMethod.Post)
            return path switch
            {
                CrossPromoWaterfallSourceConfigNode.QueueApiRoute => Say(HouseAds.For(Read(request))),
                CrossPromoWaterfallSourceConfigNode.MoreGamesApiRoute => Say(HouseAds.MoreGames),
                _ => new(HttpStatusCode.NotFound),
            };
        return path switch
        {
            "/track/seen" => Hear(request.RequestUri),
            "/track/click" => Lead(request.RequestUri),
            "/probe" => new(HttpStatusCode.NoContent),
            _ => FindFile(path) is var (file, type) ? Send(file, type) : new(HttpStatusCode.NotFound),
        };
    }

    internal static (string File, string ContentType)? FindFile(string path)
    {
        foreach (var (start, folder, type) in files)
            if (path.StartsWith(start, StringComparison.Ordinal) && ContentFiles.Find(folder + path[start.Length..]) is { } file)
                return (file, type);
        return null;
    }

    /// <summary>The game's own file that an address stands for; null for any other address.</summary>
    internal static string? FileBehind(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Host == Host ? FindFile(uri.AbsolutePath)?.File : null;

    static HttpResponseMessage Hear(Uri address)
    {
        var said = HttpUtility.ParseQueryString(address.Query);
        HouseAds.Seen(said["unit"] ?? "", said["game"] ?? "");
        return new(HttpStatusCode.NoContent);
    }

    static HttpResponseMessage Lead(Uri address) => new(HttpStatusCode.Found)
    {
        Headers = { Location = new Uri(StoreLinks.PageOf(HttpUtility.ParseQueryString(address.Query)["game"] ?? "")) },
    };

    static CrossPromoWaterfallQuery Read(HttpRequestMessage request)
    {
        using var body = new StreamReader(request.Content!.ReadAsStream());
        return Json.DeserializeFromString<CrossPromoWaterfallQuery>(body.ReadToEnd())!;
    }

    /// <param name="answer">Null if there is nothing to say.</param>
    static HttpResponseMessage Say(object? answer) => answer is null ? new(HttpStatusCode.NoContent) : new() { Content = new StringContent(Json.SerializeToString(answer), Encoding.UTF8, "application/json") };

    static HttpResponseMessage Send(string file, string type) => new() { Content = new ByteArrayContent(File.ReadAllBytes(file)) { Headers = { ContentType = new(type) } } };
}
