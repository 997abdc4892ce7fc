namespace Talvori.Web;

/// <summary>Names that servers choose, made harmless for the player's disk.</summary>
static class WebNames
{
    const int Longest = 80;

    /// <summary>
    /// The last part of an address, without its query. Only plain letters, digits and "-_." stay, so that no name leads out of its folder;
    /// encoded ones are never decoded.
    /// </summary>
    public static string FileNameOf(string address)
    {
        int end = address.AsSpan().IndexOfAny('?', '#');
        string path = end < 0 ? address : address[..end];
        string name = string.Concat(path[(path.LastIndexOf('/') + 1)..].Where(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_' or '.')).TrimStart('.');
        return name.Length > Longest ? name[^Longest..] : name;
    }
}
