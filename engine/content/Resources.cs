using Tumble.Audio;
using Tumble.Content.Reading;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI.Fonts;

namespace Tumble.Content;

/// <summary>
/// Content that code asks for by path, without an extension. What is missing reads as null, with one log line however often it is asked
/// for. Assets are loaded once and outlive their scenes.
/// </summary>
public static class Resources
{
    static readonly string[] textEndings = [".json", ".txt", ".xml", ".plist", ".csv"];
    static readonly string[] byteEndings = [".bytes", .. textEndings];

    static readonly Dictionary<Type, Func<string, object?>> loaders = [];
    static readonly Dictionary<(Type, string), object> loaded = [];
    static readonly HashSet<string> missed = [];

    static Resources()
    {
        Loop.WasReset += FreeAll;
        AddKind(static path => ContentFiles.Find($"models/{path}.glb") is null ? null : Models.Load(path));
        AddKind(static path => Picture.Exists(path) ? Picture.Load(path) : null);
        AddKind(static name => ContentFiles.Find($"fonts/{name}.ttf") is null ? null : Font.Load(name));
        AddKind(static path => AudioClips.Exists(path) ? AudioClips.Load(path) : null);
        AddKind(MeshOf);
    }

    /// <summary>Tells how assets of a type are loaded by path. Types without a way of their own are read as records from "PATH.json".</summary>
    public static void AddKind<T>(Func<string, T?> load) where T : class => loaders[typeof(T)] = load;

    public static string? Text(string path) => Find(path, textEndings) is { } file ? File.ReadAllText(file) : null;

    public static byte[]? Bytes(string path) => Find(path, byteEndings) is { } file ? File.ReadAllBytes(file) : null;

    /// <summary>The template's original: it never lives itself. Clone it, or use <see cref="Templates.Instantiate"/>.</summary>
    public static SceneObject? Template(string path) => Templates.Original(path);

    /// <summary>Reads an asset by its path. Each call returns the same object.</summary>
    public static T? Load<T>(string path) where T : class
    {
        if (typeof(T) == typeof(SceneObject))
            return Template(path) as T;
        if (Load(typeof(T), path, out string fault) is T asset)
            return asset;
        Miss($"{path}: {fault}");
        return null;
    }

    /// <summary>Loads on another thread what takes long, and has it ready a few frames later.</summary>
    public static ResourceRequest<T> Request<T>(string path) where T : class => new(path);

    /// <summary>Drops what was loaded. What is still in use stays with its users.</summary>
    public static void FreeAll()
    {
        lock (loaded)
            loaded.Clear();
        lock (missed)
            missed.Clear();
    }

    internal static object? Load(Type type, string path, out string fault)
    {
        fault = "";
        lock (loaded)
            if (loaded.TryGetValue((type, path), out object? known) && EngineObject.Alive(known))
                return known;
        object? asset = loaders.TryGetValue(type, out var load) ? load(path) : DataFile.Read(type, path, out fault);
        if (asset is null)
        {
            if (fault.Length == 0)
                fault = $"there is no {type.Name} \"{path}\"";
            return null;
        }
        lock (loaded)   // another thread may have been faster: all get the same
            return loaded.TryGetValue((type, path), out object? first) && EngineObject.Alive(first) ? first : loaded[(type, path)] = asset;
    }

    /// <summary>A part of a model, such as "small_car/Hull"; of a model with a single part the model's name will do.</summary>
    static Mesh? MeshOf(string path)
    {
        int slash = path.LastIndexOf('/');
        var parts = (Load(typeof(Model), path, out _) as Model)?.Parts;
        return parts is not null ? parts.FirstOrDefault(p => p.Mesh is not null)?.Mesh
            : slash < 0 ? null
            : (Load(typeof(Model), path[..slash], out _) as Model)?.Parts.FirstOrDefault(p => p.Name == path[(slash + 1)..])?.Mesh;
    }

    static string? Find(string path, string[] endings)
    {
        foreach (string ending in endings)
            if (ContentFiles.Find(path + ending) is { } file)
                return file;
        Miss($"There is no resource \"{path}\"");
        return null;
    }

    static void Miss(string line)
    {
        lock (missed)
            if (missed.Add(line))
                EngineLog.Warning(line);
    }
}

/// <summary>An asset on its way. A routine can wait for it.</summary>
public sealed class ResourceRequest<T> : WaitObject where T : class
{
    internal ResourceRequest(string path) => Background.Run(() => WarmUp(path), _ =>
    {
        Asset = Resources.Load<T>(path);
        IsDone = true;
    });

    public bool IsDone { get; private set; }
    public float Progress => IsDone ? 1 : 0;

    /// <summary>Null until it is done, and after that if there is none.</summary>
    public T? Asset { get; private set; }

    public override bool KeepWaiting => !IsDone;

    /// <summary>Templates must be built on the main thread; only their files are read here.</summary>
    static bool WarmUp(string path) =>
        typeof(T) == typeof(SceneObject) ? SourceFiles.Read($"templates/{path}.json", null, out _) is not null
        : Resources.Load(typeof(T), path, out _) is not null;
}
