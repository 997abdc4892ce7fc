using System.Globalization;
using Hurtle;
using Talvori.Firebase;

namespace Utils;

/// <summary>
/// Values that can be tuned from afar. Each read asks anew and answers with its default until the binding is ready, when the key is
/// missing, and when the text doesn't parse.
/// </summary>
public static class RemoteValue
{
    /// <summary>Of a list. Whoever sends more means harm, or has made a mistake.</summary>
    const int MostParts = 200;

    public static IFirebaseRemoteConfigService? RemoteConfigService => Core.GetService<IFirebaseRemoteConfigService>();
    public static bool IsRemoteConfigInitialized => RemoteConfigService is { IsRemoteConfigInitialized: true };
    public static bool IsRemoteConfigLoaded => RemoteConfigService is { IsRemoteConfigLoaded: true };

    public static string GetParameter(string key, string defaultValue = "", bool toUpper = false)
    {
        string text = Find(key) ?? defaultValue;
        return toUpper ? text.ToUpperInvariant() : text;
    }

    public static int GetParameter(string key, int defaultValue) =>
        TryParse(Find(key), out int value) ? value : defaultValue;

    public static float GetParameter(string key, float defaultValue) =>
        TryParse(Find(key), out float value) ? value : defaultValue;

    public static bool GetParameter(string key, bool defaultValue) =>
        bool.TryParse(Find(key), out bool value) ? value : defaultValue;

    /// <summary>The parts between separators, without those at the ends; none if nothing is left.</summary>
    public static string[] GetSplitParameters(char separator, string key, string defaultValue)
    {
        string text = GetParameter(key, defaultValue).Trim(separator);
        string[] parts = text.Length == 0 ? [] : text.Split(separator, MostParts + 1);
        if (parts.Length <= MostParts)
            return parts;
        EngineLog.Warning($"The remote value {key} has more than {MostParts} parts: the others are left out");
        return parts[..MostParts];
    }

    /// <summary>Empty if any part isn't a number.</summary>
    public static int[] GetSplitParametersInt(char separator, string key, string defaultValue) =>
        ParseAll<int>(GetSplitParameters(separator, key, defaultValue), TryParse);

    /// <inheritdoc cref="GetSplitParametersInt"/>
    public static float[] GetSplitParametersFloat(char separator, string key, string defaultValue) =>
        ParseAll<float>(GetSplitParameters(separator, key, defaultValue), TryParse);

    static string? Find(string key) =>
        PomkPluginsBinding.IsReady && RemoteConfigService is { } service && service.RemoteConfig.TryGetValue(key, out string? text) ? text : null;

    static bool TryParse(string? text, out int value) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

    /// <summary>"NaN" and "Infinity" are no numbers either.</summary>
    public static bool TryParse(string? text, out float value) => float.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);

    delegate bool Parser<T>(string? text, out T value);

    static T[] ParseAll<T>(string[] parts, Parser<T> parse)
    {
        var values = new T[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!parse(parts[i], out values[i]))
                return [];
        return values;
    }
}
