using System.Text.Json;
using Talvori.CrossPromo;
using Tumble.Video;

namespace Hurtle;

/// <summary>
/// Shows pages about our other games with the game's own widgets. A page is an HTML file; what it says stands in its block
/// <c>&lt;script type="application/json" id="page"&gt;</c>.
/// </summary>
public sealed class SiblingPages : ICrossPromoPages
{
    const string Begin = "<script type=\"application/json\" id=\"page\">", End = "</script>";

    static readonly JsonDocumentOptions forgiving = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public event Action<string, string, string>? AdEvent;

    /// <summary>The page's words for a video.</summary>
    sealed record Video(string Title, Colour Colour, VideoClip Film, float Seconds);

    public void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements) =>
        MainThread.Post(() => Tell(adId, "shown", kind == PageKind.Rewarded && Read(pagePath, replacements) is { } video && Open(adId, video) ? "true" : "false"));

    bool Open(string adId, Video video)
    {
        if (PageLayer.Open("popups/clip")?.Get<VideoPage>() is not { } page)
            return false;
        page.Begin(video.Film, video.Title, video.Colour, video.Seconds);
        page.PlayPressed += () => Tell(adId, "click", "");
        page.Closed += isOver =>
        {
            PageLayer.Close();
            Tell(adId, "hidden", isOver ? "true" : "false");
        };
        return true;
    }

    void Tell(string adId, string what, string data) => Events.Each(AdEvent, heard => heard(adId, what, data));

    static Video? Read(string pagePath, IReadOnlyDictionary<string, string> replacements)
    {
        try
        {
            string text = File.ReadAllText(pagePath);
            int begin = text.IndexOf(Begin, StringComparison.Ordinal) + Begin.Length, end = text.IndexOf(End, Math.Max(begin, 0), StringComparison.Ordinal);
            if (begin < Begin.Length || end < 0)
                throw new FormatException($"expected a block {Begin}");
            text = text[begin..end];
            foreach (var (from, to) in replacements)
                text = text.Replace(from, JsonEncodedText.Encode(to).Value);
            using var page = JsonDocument.Parse(text, forgiving);
            string clip = new Uri(page.RootElement.GetProperty("clip").GetString()!).LocalPath;
            return VideoClip.Load(clip) is { } film
                ? new Video(page.RootElement.GetProperty("title").GetString()!, Colour.Parse(page.RootElement.GetProperty("colour").GetString()!),
                    film, Math.Clamp(page.RootElement.GetProperty("rewardAfter").GetSingle(), 1, VideoClip.LongestSeconds))
                : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            EngineLog.Warning($"The page \"{pagePath}\" can't be shown: {e.Message}");
            return null;
        }
    }
}
