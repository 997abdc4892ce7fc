using Talvori.Serialization.Json;

namespace Talvori.Firebase.Android;

/// <summary>What messages carry for the game.</summary>
static class MessageData
{
    const string OwnKeys = "quillfen.";

    public static bool IsOwn(string key) => key.StartsWith(OwnKeys, StringComparison.Ordinal);

    /// <summary>All texts and numbers of a JSON object, or of the object below a name in it.</summary>
    /// <exception cref="InvalidJsonFormatException">The text is no JSON.</exception>
    public static IEnumerable<KeyValuePair<string, string>> Read(string json, string? below = null)
    {
        var tree = Json.GetPropertyTreeFromJson(json);
        if (below is not null && !tree.PropertyTrees.TryGetValue(below, out tree))
            return [];
        return tree.Properties.Select(property => KeyValuePair.Create(property.Key, property.Value.Value));
    }
}
