using System.Globalization;

namespace Talvori.Data;

/// <summary>The whole container as one text, cut into entries that are short enough for every store.</summary>
public sealed class StringContainerToDictionaryProviderFormatter : DictionaryProviderFormatter
{
    /// <summary>How many characters an entry may have.</summary>
    public const int MaxStringLength = 262_139;

    public void PushData(string data, string dataIdentifier)
    {
        var chunks = new OrderedDictionary<string, string>();
        for (int start = 0; start < data.Length; start += MaxStringLength)
            chunks[$"chunk_{dataIdentifier}_{chunks.Count}"] = data.Substring(start, Math.Min(MaxStringLength, data.Length - start));
        SetAllData(chunks);
    }

    /// <summary>All that is stored, as one text; empty if there is nothing.</summary>
    public string PullData() => string.Concat(GetAllData().OrderBy(chunk => NumberOf(chunk.Key)).Select(chunk => chunk.Value));

    static int NumberOf(string key) =>
        int.TryParse(key.AsSpan(key.LastIndexOf('_') + 1), CultureInfo.InvariantCulture, out int number) ? number : int.MaxValue;
}
