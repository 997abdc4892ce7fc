using System.Text.Json;
using Tumble.Content;

namespace MultiProject;

/// <summary>Which sibling game this build is, from "MultiProjectTypeConfig.json" in the build's content.</summary>
public sealed class MultiProjectTypeConfig
{
    const string configName = "MultiProjectTypeConfig";

    static MultiProjectTypeConfig? instance;
    string? name;
    string page = "";

    public MultiProjectTypeEnum projectType = MultiProjectTypeEnum.Unknown;

    /// <summary>Null while the build has none; every use tries again. One that names no game is kept, so that this is told once.</summary>
    public static MultiProjectTypeConfig? Instance => instance ??= Load();

    public static MultiProjectTypeEnum MultiProjectType => Instance?.projectType ?? MultiProjectTypeEnum.Unknown;

    public static bool ItsChineseBuild => false;

    /// <summary>The build's name, in bold as rich text.</summary>
    public string ProjectName => name ??= $"<b>{projectType}</b>";

    static MultiProjectTypeConfig? Load()
    {
        if (ContentFiles.Text(configName + ".json") is not { } text)
            return null;
        try
        {
            using var document = JsonDocument.Parse(text);
            string type = document.RootElement.GetProperty(nameof(projectType)).GetString() ?? "";
            if (Enum.TryParse(type, out MultiProjectTypeEnum known) && Enum.IsDefined(known))
                return Of(known);
            if (ContentFiles.Find(PathOf(type) + ".json") is not null)
                return new MultiProjectTypeConfig { page = type };   // a game that no code knows
            EngineLog.Error($"{configName}: there is no game \"{type}\"");
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            EngineLog.Error($"{configName}: expected {{ \"{nameof(projectType)}\": \"Alvenor\" }} or the like: {e.Message}");
        }
        return new MultiProjectTypeConfig();
    }

    static MultiProjectTypeConfig Of(MultiProjectTypeEnum type) => new() { projectType = type, page = $"{type}" };

    static string PathOf(string page) => "games/" + page;

    /// <summary>What stands on the game's page; null if it has none.</summary>
    internal GameRules? ReadRules() => ContentFiles.Find(PathOf(page) + ".json") is null ? null : Resources.Load<GameRules>(PathOf(page));

    internal static void Use(MultiProjectTypeEnum type)
    {
        GameRules.Reset();
        instance = Of(type);
    }

    internal static void Reset()
    {
        GameRules.Reset();
        instance = null;
    }
}
