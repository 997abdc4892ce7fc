namespace Talvori.Serialization.Json;

/// <summary>
/// Gives out one string for equal short texts, where it can: the names and numbers of a document repeat, and whoever keeps the document
/// keeps each of them once.
/// </summary>
readonly struct ShortTexts()
{
    const int LongestKept = 32;

    readonly string?[] kept = new string?[1024];

    public string Get(ReadOnlySpan<char> text)
    {
        if (text.Length is 0 or > LongestKept)
            return text.ToString();
        uint hash = (uint)text.Length;
        foreach (char c in text)
            hash = hash * 31 + c;
        ref string? place = ref kept[(hash ^ hash >> 10) % kept.Length];
        if (place is null || !text.SequenceEqual(place))
            place = text.ToString();
        return place;
    }
}
