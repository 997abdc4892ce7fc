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
/// The player's values by key: whole numbers, real numbers and texts. A write is visible at once; <see cref="Save"/> brings all of them
/// to the disk together. The file of the save before lies beside the newest, and steps in should that be damaged. Main thread only.
/// </summary>
public static class Prefs
{
    static Dictionary<string, object> values = [];
    static string? path;
    static volatile bool changed;

    static readonly Lock gate = new();
    static (string File, Dictionary<string, object> Values)? waiting;
    static Task writing = Task.CompletedTask;
    static bool writes, isWholeOnDisk;
    static volatile SaveTrouble trouble;

    /// <summary>What is wrong at present, if anything.</summary>
    public static SaveTrouble Trouble => trouble;

    /// <summary>Starts with the values of a file, or with none. Without a file nothing is ever written.</summary>
    public static void Open(string? file)
    {
        Flush();
        path = file;
        changed = false;
        values = [];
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
    }

    /// <summary>Takes the values of a file that belongs to somebody else at present: nothing is written.</summary>
    public static void OpenToRead(string file)
    {
        Open(null);
        values = PrefsFile.ReadWhole(file) ?? [];
    }

    public static int GetInt(string key, int fallback = 0) => values.GetValueOrDefault(key) is int value ? value : fallback;
    public static float GetFloat(string key, float fallback = 0) => values.GetValueOrDefault(key) is float value ? value : fallback;
    public static string GetString(string key, string fallback = "") => values.GetValueOrDefault(key) as string ?? fallback;
    public static bool Has(string key) => values.ContainsKey(key);

    public static void SetInt(string key, int value) => Set(key, value);
    public static void SetFloat(string key, float value) => Set(key, value);
    public static void SetString(string key, string value) => Set(key, value ?? "");

    public static void Delete(string key) => changed |= values.Remove(key);

    public static void DeleteAll()
    {
        changed |= values.Count > 0;
        values.Clear();
    }

    /// <summary>Writes the values as they are now, on a worker. Of several saves that wait, only the newest is written.</summary>
    public static void Save()
    {
        if (path is null || !changed)
            return;
        changed = false;
        var snapshot = new Dictionary<string, object>(values);
        lock (gate)
        {
            waiting = (path, snapshot);
            if (writes)
                return;
            writes = true;
            writing = Task.Run(WriteAllWaiting);
        }
    }

    /// <summary>Saves, and returns once it is on the disk.</summary>
    public static void Flush()
    {
        Save();
        writing.Wait();
    }

    static void Set(string key, object value)
    {
        if (values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        values[key] = value;
        changed = true;
    }

    static void WriteAllWaiting()
    {
        while (true)
        {
            (string File, Dictionary<string, object> Values) next;
            lock (gate)
            {
                if (waiting is null)
                {
                    writes = false;
                    return;
                }
                next = waiting.Value;
                waiting = null;
            }
            Write(next.File, next.Values);
        }
    }

    static void Write(string file, Dictionary<string, object> snapshot)
    {
        try
        {
            AtomicFile.Write(file, PrefsFile.Write(snapshot), oldGoesTo: isWholeOnDisk ? Before(file) : null);
            isWholeOnDisk = true;
            if (trouble == SaveTrouble.NotSaved)
                trouble = SaveTrouble.None;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            changed = true;   // the next save tries again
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
        changed = true;
        Save();
    }
}
