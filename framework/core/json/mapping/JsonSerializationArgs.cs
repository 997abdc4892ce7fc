using System.Globalization;
using System.Text;

namespace Talvori.Serialization.Json;

/// <summary>What the levels of one writing share, and where in the object the writer stands; only generic data needs to know that.</summary>
sealed class JsonSerializationArgs(StringBuilder text, IGenericDataProvider? dataProvider, string currentPath = "")
{
    public StringBuilder Text => text;

    /// <summary>The object that is written, if it carries generic data.</summary>
    public IGenericDataProvider? DataProvider => dataProvider;

    /// <summary>Field names and list places from that object down to here, with '/' between them.</summary>
    public string CurrentPath => currentPath;

    public JsonSerializationArgs GoDeeper(JsonField? field) => field is null ? this : GoDeeper(field.Name);

    public JsonSerializationArgs GoDeeper(int index) => dataProvider is null ? this : GoDeeper(index.ToString(CultureInfo.InvariantCulture));

    JsonSerializationArgs GoDeeper(string segment) =>
        dataProvider is null ? this : new(text, dataProvider, currentPath.Length == 0 ? segment : $"{currentPath}/{segment}");
}
