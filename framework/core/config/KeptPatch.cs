using Talvori.Serialization.Json;
using Talvori.Utility;
using Tumble.Storage;
using static Talvori.Config.ConfigTools;

namespace Talvori.Config;

/// <summary>
/// The remote patch that holds on the player's machine for the next starts, with the counter-patch: the values that it replaced. It exists
/// as long as the patch's file does; that comes last and goes first, so a crash never leaves a patch with another one's counter-patch.
/// </summary>
static class KeptPatch
{
    const string TrialFilename = "lastPatch.trial";

    public static bool Exists => FileUtility.FileExists(LastPatchFilename, ConfigTargetDirectory);

    /// <summary>Whether it was made for the configuration of this build.</summary>
    public static bool FitsBuild => Prefs.GetString(PatchedConfigHashKey) == GetConfigHash();

    /// <summary>The services start with it. Who finds the mark at the program's start knows that the last one didn't survive that.</summary>
    public static bool IsOnTrial
    {
        get => FileUtility.FileExists(TrialFilename, ConfigTargetDirectory);
        set => Try(() =>
        {
            if (value)
                FileUtility.WriteTextFile(TrialFilename, "", ConfigTargetDirectory);
            else
                FileUtility.DeleteFile(TrialFilename, ConfigTargetDirectory);
        });
    }

    /// <summary>The MD5 of its text.</summary>
    public static string Id => Prefs.GetString(LastPatchIdKey);

    /// <summary>The patch that was stored; null if somebody has changed its text.</summary>
    public static string? Read() => ReadFile(LastPatchFilename) is { } text && GetChecksum(text) == Id ? text : null;

    public static string? ReadCounterPatch() => ReadFile(LastCounterPatchFilename);

    public static void Store(string patch, PropertyTree counterPatch)
    {
        string counterText = Json.GetJsonFromPropertyTree(counterPatch);
        bool isStored = Try(() =>
        {
            FileUtility.DeleteFile(LastPatchFilename, ConfigTargetDirectory);
            FileUtility.WriteTextFile(LastCounterPatchFilename, counterText, ConfigTargetDirectory);
            if (ReadCounterPatch() == counterText)   // a full disk is told by nothing else
                FileUtility.WriteTextFile(LastPatchFilename, patch, ConfigTargetDirectory);
        });
        if (isStored && Exists)
        {
            Remember(GetChecksum(patch), GetConfigHash());
            return;
        }
        Log.Error("Could not save patch on the disk because of I/O Exception");
        Discard();
    }

    /// <summary>A file that can't be deleted counts for nothing from now on: its text isn't the one that was stored.</summary>
    public static void Discard()
    {
        Remember("", "");
        IsOnTrial = false;
        Try(() => FileUtility.DeleteFile(LastPatchFilename, ConfigTargetDirectory));
        Try(() => FileUtility.DeleteFile(LastCounterPatchFilename, ConfigTargetDirectory));
    }

    static string? ReadFile(string name)
    {
        string? text = null;
        Try(() => text = FileUtility.ReadTextFile(name, ConfigTargetDirectory));
        return text;
    }

    /// <summary>A disk that fails or forbids must not keep the game from starting.</summary>
    static bool Try(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info(e);
            return false;
        }
    }

    static void Remember(string id, string configHash)
    {
        Prefs.SetString(LastPatchIdKey, id);
        Prefs.SetString(PatchedConfigHashKey, configHash);
    }
}
