using System.Text.Json;

namespace MultiProject;

/// <summary>Which sibling game this build is, from "MultiProjectTypeConfig.json" in the build's content.</summary>
public sealed class MultiProjectTypeConfig
{
    const string configName = "MultiProjectTypeConfig";

    static MultiProjectTypeConfig? instance;
    string? name;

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
                return new MultiProjectTypeConfig { projectType = known };
            EngineLog.Error($"{configName}: there is no game \"{type}\"");
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            EngineLog.Error($"{configName}: expected {{ \"{nameof(projectType)}\": \"Alvenor\" }} or the like: {e.Message}");
        }
        return new MultiProjectTypeConfig();
    }

    internal static void Use(MultiProjectTypeEnum type) => instance = new MultiProjectTypeConfig { projectType = type };
    internal static void Reset() => instance = null;
}
