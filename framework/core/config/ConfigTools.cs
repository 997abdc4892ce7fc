using System.Diagnostics.CodeAnalysis;
using System.IO.Compression;
using Talvori.Data.Config;
using Talvori.Serialization.Json;
using Talvori.Utility;
using Tumble.Storage;

namespace Talvori.Config;

/// <summary>Loads the build's configuration, and lays remote patches over it.</summary>
public static class ConfigTools
{
    public const string RelativeConfigPath = "Core/config.json";
    public const string RelativeCompressedConfigPath = "Core/compressed_config.bytes";
    public const string LastPatchFilename = "lastPatch.json";
    public const string LastCounterPatchFilename = "lastCounterPatch.json";
    public const string PatchedConfigHashKey = "Core_PatchedConfigHash";
    public const string LastPatchIdKey = "Core_LastPatchId";
    public const TargetDirectory ConfigTargetDirectory = TargetDirectory.PersistentDataPath;

    const string CorruptedFile = "Corrupted config file. Check config.json.";

    static Config? lastLoadedConfig;
    static string? lastReadText;

    /// <summary>Whether the text that was read last is the one that the build was made with. Found out when asked, as few ask.</summary>
    public static bool IsConfigFileUnchanged => lastReadText is not null && GetChecksum(lastReadText) == GetConfigHash();
    public static bool IsHashValid => IsConfigFileUnchanged;

    /// <summary>The configuration in use. The first call reads it.</summary>
    public static Config LoadConfig(bool forceReload = false)
    {
        if (lastLoadedConfig is null || forceReload)
            lastLoadedConfig = LoadConfigFromFile();
        return lastLoadedConfig;
    }

    /// <summary>One more copy, whatever is in use.</summary>
    public static Config LoadConfigFromFile() => LoadConfig(LoadConfigText());

    public static void ResetConfigCache() => lastLoadedConfig = null;

    /// <summary>The configuration of a text, with the kept patch if that was made for this build.</summary>
    public static Config LoadConfig(string? configText)
    {
        if (configText is null || !TryParse(configText, out var tree))
            return new Config();
        var config = new Config(tree);
        if (!KeptPatch.Exists)
            return config;
        if (KeptPatch.FitsBuild && TryParse(KeptPatch.Read(), out var patch))
        {
            Lifeline.Spare(patch);
            config.Update(patch);
        }
        else
            KeptPatch.Discard();
        return config;
    }

    /// <param name="checkStreamingAssets">Takes a file of that name among the streaming assets first, without comparing its hash.</param>
    public static string? LoadConfigText(bool checkStreamingAssets = false)
    {
        if (checkStreamingAssets && FileUtility.ReadTextFile(RelativeConfigPath, TargetDirectory.StreamingAssets) is { } shipped)
            return shipped;
        string? text = ContentFiles.Text(RelativeConfigPath);
        if (!string.IsNullOrEmpty(text))
            Log.Info("Loaded local config.");
        else if ((text = Decompress(ContentFiles.Bytes(RelativeCompressedConfigPath))) is not null)
            Log.Info("Loaded local config from compressed file.");
        else
            return null;
        return lastReadText = text;
    }

    /// <summary>Changes the configuration in use. The new patch takes the place of the last one: what that had changed returns first.</summary>
    /// <param name="permanent">Keeps the patch for the next starts.</param>
    public static void ApplyPatch(string patchText, bool permanent)
    {
        if (KeptPatch.Exists && KeptPatch.Id == GetChecksum(patchText))
        {
            Log.Info("New patch is identical to currently applied one");
            return;
        }
        try
        {
            Apply(patchText, Json.GetPropertyTreeFromJson(patchText), permanent);
        }
        catch (InvalidJsonFormatException e)
        {
            Log.ErrorFormat("Unable to apply patch. Invalid json format. Details in exception:\n{0}", e);
        }
    }

    /// <summary>
    /// For a start that failed: the patch may be why, and no better one arrives as long as nothing starts. True if there was one; from now on
    /// the configuration is read without it.
    /// </summary>
    /// <param name="ifDeadly">Only if the last process ended, or was ended, before its services had started.</param>
    internal static bool DropKeptPatch(bool ifDeadly = false)
    {
        if (!KeptPatch.Exists || ifDeadly && !KeptPatch.IsOnTrial)
            return false;
        Log.Warning("The services did not start with the kept remote patch. Another try does without it.");
        KeptPatch.Discard();
        ResetConfigCache();
        return true;
    }

    static void Apply(string patchText, PropertyTree patch, bool permanent)
    {
        Lifeline.Spare(patch);
        var config = LoadConfig();
        if (!KeptPatch.Exists || !KeptPatch.FitsBuild)
        {
            if (permanent)
                KeptPatch.Store(patchText, ThreeWayMerge(patch, config, config));
            config.Update(patch);
            return;
        }
        if (KeptPatch.ReadCounterPatch() is not { Length: > 0 } counterText)
        {
            Log.Error("Can't load last patch's counter-patch. To prevent data corruption, merge won't happen!");
            return;
        }
        var counterPatch = Json.GetPropertyTreeFromJson(counterText);
        if (LoadConfigText() is { } text && TryParse(text, out var build))
            WithdrawnProperty.TakeBack(counterPatch, build);
        if (permanent)
            KeptPatch.Store(patchText, ThreeWayMerge(patch, counterPatch, config));
        WithdrawnProperty.Mark(counterPatch, patch, config);
        counterPatch.Update(patch);
        config.Update(counterPatch);
    }

    /// <summary>
    /// The values that <paramref name="source"/>'s keys have in the first of two trees that knows them, and null where neither does: merged
    /// later, they undo what source changes.
    /// </summary>
    public static PropertyTree ThreeWayMerge(PropertyTree source, PropertyTree? firstCheck, PropertyTree? secondCheck)
    {
        var result = new PropertyTree();
        foreach (var (key, child) in source.PropertyTrees)
        {
            var first = firstCheck?.PropertyTrees.GetValueOrDefault(key);
            var second = secondCheck?.PropertyTrees.GetValueOrDefault(key);
            // Where the first knows that there was nothing, the second only holds what an earlier patch brought.
            bool wasNothing = firstCheck?.Properties.GetValueOrDefault(key) is JsonProperty { ObjectType: JsonObjectType.Null };
            if (wasNothing || first is null && second is null)
                result.Properties.Add(key, Nothing());
            else
                result.PropertyTrees.Add(key, ThreeWayMerge(child, first, second));
        }
        foreach (var (key, _) in source.Properties)
            result.Properties.Add(key, firstCheck?.Properties.GetValueOrDefault(key) ?? secondCheck?.Properties.GetValueOrDefault(key) ?? Nothing());
        return result;

        static JsonProperty Nothing() => new("null", JsonObjectType.Null);
    }

    static bool TryParse(string? text, [NotNullWhen(true)] out PropertyTree? tree)
    {
        try
        {
            tree = text is null ? null : Json.GetPropertyTreeFromJson(text);
        }
        catch (InvalidJsonFormatException)
        {
            tree = null;
        }
        if (tree is null)
            Log.Error(CorruptedFile);
        return tree is not null;
    }

    public static string GetConfigHash() => ConfigHash.HashValue;
    public static string GetChecksum(string data) => CryptographyUtility.MD5(data);

    static string? Decompress(byte[]? bytes)
    {
        if (bytes is null or [])
        {
            Log.Warning(bytes is null ? "Local config not found" : "Local config is empty");
            return null;
        }
        try
        {
            using var reader = new StreamReader(new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress));
            return reader.ReadToEnd();
        }
        catch (InvalidDataException)
        {
            Log.Error(CorruptedFile);
            return null;
        }
    }
}
