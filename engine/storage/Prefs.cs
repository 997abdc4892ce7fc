namespace Tumble.Storage;

/// <summary>What a player should know about his saved game.</summary>
public enum SaveTrouble
{
    None,

    /// <summary>The file was damaged: the save before it is back, or else what could be read.</summary>
    Damaged,

    /// <summary>What changes can't be written: the disk is full, or the folder read-only.</summary>
    NotSaved,
}

/// <summary>
/// The player's values by key: whole numbers, real numbers and texts. A change is visible at once, and on the disk within a second, with all
/// that changed in the same frame. The file of the save before lies beside the newest, and steps in should that be damaged. Any thread may
/// read and change values; only the main thread opens and saves.
/// </summary>
public static class Prefs
{
    /// <summary>Seconds from the first change to its save: what comes shortly after it goes with it.</summary>
    const double Delay = 0.5;

    /// <summary>Over the values and their changes: an answer from afar is worked out on a thread of its own, and may be remembered there.</summary>
    static readonly Lock gate = new();

    static Dictionary<string, object> values = [];
    static string? path;
    static double? dueAt;

    /// <summary>What the file doesn't know yet; null for what was deleted.</summary>
    static Dictionary<string, object?> changes = [];

    // These belong to the writer while it writes.
    static Task writing = Task.CompletedTask;
    static Dictionary<string, object?> news = [];
    static Dictionary<string, object> written = [];
    static bool isBehind, isWholeOnDisk;

    static volatile SaveTrouble trouble;

    /// <summary>What is wrong at present, if anything.</summary>
    public static SaveTrouble Trouble => trouble;

    /// <summary>Starts with the values of a file, or with none. Without a file nothing is ever written.</summary>
    public static void Open(string? file)
    {
        Flush();
        path = file;
        values = [];
        written = [];
        changes.Clear();
        isBehind = false;
        dueAt = null;
        trouble = SaveTrouble.None;
        isWholeOnDisk = true;
        if (file is null || !File.Exists(file) && !File.Exists(Before(file)))
            return;
        string? damage;
        try
        {
            values = PrefsFile.Read(File.ReadAllBytes(file), out damage);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            damage = e.Message;
        }
        if (damage is not null)
            Rescue(file, damage);
        written = new(values);
    }

    /// <summary>Takes the values of a file that belongs to somebody else at present: nothing is written.</summary>
    public static void OpenToRead(string file)
    {
        Open(null);
        values = PrefsFile.ReadWhole(file) ?? [];
    }

    public static int GetInt(string key, int fallback = 0) => Get(key) is int value ? value : fallback;
    public static float GetFloat(string key, float fallback = 0) => Get(key) is float value ? value : fallback;
    public static string GetString(string key, string fallback = "") => Get(key) as string ?? fallback;
    public static bool Has(string key) => Get(key) is not null;

    public static void SetInt(string key, int value) => Set(key, value);
    public static void SetFloat(string key, float value) => Set(key, value);
    public static void SetString(string key, string value) => Set(key, value ?? "");

    public static void Delete(string key)
    {
        lock (gate)
            if (values.Remove(key))
                changes[key] = null;
    }

    public static void DeleteAll()
    {
        lock (gate)
        {
            foreach (string key in values.Keys)
                changes[key] = null;
            values.Clear();
        }
    }

    /// <summary>Lets what has changed go to the disk with this frame's end, rather than a moment later.</summary>
    public static void Save() => dueAt = 0;

    /// <summary>Returns once all changes are on the disk.</summary>
    public static void Flush()
    {
        writing.Wait();
        BeginToWrite();
        writing.Wait();
    }

    /// <summary>Between two frames: so no file ever holds a half of what changed together.</summary>
    internal static void EndFrame(double now)
    {
        if (changes.Count == 0 && dueAt is null)
            return;
        dueAt ??= now + Delay;
        if (now >= dueAt && writing.IsCompleted)
            BeginToWrite();
    }

    static object? Get(string key)
    {
        lock (gate)
            return values.GetValueOrDefault(key);
    }

    static void Set(string key, object value)
    {
        lock (gate)
        {
            if (values.TryGetValue(key, out var old) && old.Equals(value))
                return;
            values[key] = value;
            changes[key] = value;
        }
    }

    static void BeginToWrite()
    {
        dueAt = null;
        if (path is null || changes.Count == 0 && !isBehind)
            return;
        lock (gate)
            (news, changes) = (changes, news);
        writing = Task.Run(Write);
    }

    static void Write()
    {
        foreach (var (key, value) in news)
        {
            if (value is null)
                written.Remove(key);
            else
                written[key] = value;
        }
        news.Clear();
        try
        {
            AtomicFile.Write(path!, PrefsFile.Write(written), oldGoesTo: isWholeOnDisk ? Before(path!) : null);
            isWholeOnDisk = true;
            isBehind = false;
            if (trouble == SaveTrouble.NotSaved)
                trouble = SaveTrouble.None;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            isBehind = true;   // the next save tries again
            if (trouble != SaveTrouble.NotSaved)
                EngineLog.Error($"Preferences could not be saved: {e.Message}");
            trouble = SaveTrouble.NotSaved;   // told once, until a save works again
        }
    }

    static string Before(string file) => file + ".before";

    /// <summary>Goes on with the save before, or else with what could be read, and keeps the damaged file for whoever can mend it.</summary>
    static void Rescue(string file, string damage)
    {
        trouble = SaveTrouble.Damaged;
        isWholeOnDisk = false;
        var before = PrefsFile.ReadWhole(Before(file));
        values = before ?? values;
        string goesOn = before is null ? $"the {values.Count} values that can be read" : "the save before it";
        if (!Path.Exists(file))
        {
            EngineLog.Error($"The preferences are missing; going on with {goesOn}");
            SaveAgain();
            return;
        }
        string kept = file + ".broken";
        for (int i = 2; File.Exists(kept); i++)
            kept = $"{file}.broken{i}";
        try
        {
            File.Copy(file, kept);
            EngineLog.Error($"The preferences are damaged ({damage}); kept as \"{Path.GetFileName(kept)}\", going on with {goesOn}");
            SaveAgain();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            path = null;   // what can't be kept aside must not be overwritten
            trouble = SaveTrouble.NotSaved;
            EngineLog.Error($"The preferences are damaged ({damage}) and can't be kept aside ({e.Message}); nothing will be saved this time");
        }
    }

    static void SaveAgain()
    {
        isBehind = true;
        Save();
    }
}
