using System.Text.Json;
using Tumble.Drawing;
using Tumble.Video;

namespace Hurtle.Services;

/// <summary>
/// A page about our other games. It is an HTML file, which a browser could show too; what the game shows stands in its block
/// <c>&lt;script type="application/json" id="page"&gt;</c>.
/// </summary>
sealed class PageFile
{
    const string Begin = "<script type=\"application/json\" id=\"page\">", End = "</script>";
    const int LargestPicture = 2048, MostGames = 200;

    /// <summary>Bytes. Ours have a few thousand.</summary>
    const int LargestPage = 200_000;

    static readonly JsonDocumentOptions forgiving = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    readonly JsonElement root;
    readonly IReadOnlyDictionary<string, string> given;

    PageFile(JsonElement root, IReadOnlyDictionary<string, string> given) => (this.root, this.given) = (root, given);

    /// <summary>A game as a page names it.</summary>
    /// <param name="Id">By which the store knows it; empty on a page for one game.</param>
    public sealed record Game(string Id, string Title, Colour Colour);

    public Game Promoted => ReadGame(root);

    /// <summary>Each once, however often the page names it.</summary>
    public IReadOnlyList<Game> Games => root.GetProperty("games") is var games && games.GetArrayLength() <= MostGames
        ? [.. games.EnumerateArray().Select(ReadGame).DistinctBy(static game => game.Id)]
        : throw new InvalidDataException($"it lists more than {MostGames} games");

    /// <summary>The page's film. Null, and a line in the log, if it can't be shown.</summary>
    public VideoClip? Film => VideoClip.Load(Clip);

    public Picture? Picture => Tumble.Drawing.Picture.ReadForeign(Path.GetFileName(Clip), File.ReadAllBytes(Clip), LargestPicture);

    /// <summary>How many seconds of the film have to be watched for what it gives.</summary>
    public float SecondsToReward => Math.Clamp(root.GetProperty("rewardAfter").GetSingle(), 1, VideoClip.LongestSeconds);

    /// <summary>Only the file that the game itself has put in: a page may come from afar, and must not have others opened.</summary>
    string Clip => root.GetProperty("clip").GetString() is { } named && given.Values.Contains(named) ? new Uri(named).LocalPath
        : throw new InvalidDataException("it names another file than its own film or picture");

    static Game ReadGame(JsonElement said) => new(
        said.TryGetProperty("id", out var id) ? id.GetString()! : "", said.GetProperty("title").GetString()!, Colour.Parse(said.GetProperty("colour").GetString()!));

    /// <summary>Whether a page could be read and shown. If not, the log says why.</summary>
    /// <param name="replacements">Texts in it, and what stands in their place.</param>
    public static bool TryShow(string path, IReadOnlyDictionary<string, string> replacements, Func<PageFile, bool> show)
    {
        try
        {
            if (new FileInfo(path).Length > LargestPage)
                throw new InvalidDataException($"it has more than {LargestPage} bytes");
            string text = File.ReadAllText(path);
            int begin = text.IndexOf(Begin, StringComparison.Ordinal) + Begin.Length, end = text.IndexOf(End, Math.Max(begin, 0), StringComparison.Ordinal);
            if (begin < Begin.Length || end < 0)
                throw new FormatException($"expected a block {Begin}");
            text = text[begin..end];
            foreach (var (from, to) in replacements)
                text = text.Replace(from, JsonEncodedText.Encode(to).Value);
            using var page = JsonDocument.Parse(text, forgiving);
            return show(new PageFile(page.RootElement, replacements));
        }
        catch (Exception e)   // whoever asked for it waits for one answer, whatever is wrong with it
        {
            EngineLog.Warning($"The page \"{path}\" can't be shown: {e.Message}");
            return false;
        }
    }
}
