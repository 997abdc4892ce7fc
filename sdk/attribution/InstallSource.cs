using System.Text.Json;
using Talvori.Firebase;

namespace Talvori.Attribution;

/// <summary>What the attribution service knows about where the installation came from.</summary>
static class InstallSource
{
    /// <exception cref="JsonException">The text is no JSON object.</exception>
    public static Dictionary<string, object?> Read(string json) =>
        JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json)!.ToDictionary(entry => entry.Key, entry => Value(entry.Value));

    /// <summary>The network and the campaign become properties of the player.</summary>
    public static void TellAnalytics(IReadOnlyDictionary<string, object?> data)
    {
        if (Core.GetService<IFirebaseService>() is not { } analytics)
            return;
        if (data.TryGetValue("af_status", out object? status))
            analytics.SetUserPropertyString("ad_network",
                status is "Non-organic" && data.GetValueOrDefault("media_source")?.ToString() is { } network ? network : "organic");
        if (data.GetValueOrDefault("campaign")?.ToString() is { } campaign)
            analytics.SetUserPropertyString("campaign", campaign);
    }

    static object? Value(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Null => null,
        JsonValueKind.True or JsonValueKind.False => element.GetBoolean(),
        JsonValueKind.Number => element.TryGetInt64(out long whole) ? whole : element.GetDouble(),
        JsonValueKind.String => element.GetString(),
        _ => element.GetRawText(),
    };
}
