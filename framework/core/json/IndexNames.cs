using System.Globalization;

namespace Talvori.Serialization.Json;

/// <summary>The keys of list elements, "0", "1", "2" ..., made once for the lists that occur.</summary>
static class IndexNames
{
    static readonly string[] known = [.. Enumerable.Range(0, 1000).Select(Write)];

    public static string Of(int index) => index < known.Length ? known[index] : Write(index);

    static string Write(int index) => index.ToString(CultureInfo.InvariantCulture);
}
