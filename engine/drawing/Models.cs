using Tumble.Drawing.Import;
using Tumble.Storage;

namespace Tumble.Drawing;

/// <summary>The model files of the game, each loaded once for the process. May be asked from any thread.</summary>
public static class Models
{
    static readonly ReadOnce<Model> known = new(Read);

    /// <summary>The model of that name below "models/", with its plain twins; null, and one line in the log, if there is none.</summary>
    public static Model? Load(string name) => known[name];

    /// <summary>The names of all models, without their twins.</summary>
    public static IEnumerable<string> Names =>
        ContentFiles.All("models", "*.glb").Select(static f => f["models/".Length..^".glb".Length]).Where(static n => !IsTwin(n));

    /// <summary>Reads all models that there are, so that the cache has them and the game starts quickly.</summary>
    public static void KeepAll() =>
        Parallel.ForEach(Names, static name => Load(name));

    static bool IsTwin(string name) => name.EndsWith("_far", StringComparison.Ordinal);

    internal static void Forget() => known.Forget(static _ => true);

    static Model? Read(string name)
    {
        if (ContentFiles.Find($"models/{name}.glb") is not { } path)
        {
            EngineLog.Error($"There is no model \"{name}\"");
            return null;
        }
        // What has no twin is plain enough, or has small parts that count, as faces have.
        string? twinPath = ContentFiles.Find($"models/{name}_far.glb");
        var model = Read(name, path, twinPath is null ? Openness.Bake : static model => PlainerForms.AddTo(Openness.Bake(model)));
        if (model is not null && twinPath is not null && Read(name + "_far", twinPath, PlainerForms.TwinFrom) is { } twin)
            Join(model, twin);
        return model;
    }

    static Model? Read(string name, string path, Func<Model, Model> finish)
    {
        try
        {
            return KeptModel.Get(name, path, finish);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            EngineLog.Error($"The model \"{name}\" can't be read: {e.Message}");
            return null;
        }
    }

    /// <summary>Gives each part its twin of the same name. A part without one isn't worth drawing from afar.</summary>
    static void Join(Model model, Model twin)
    {
        float radius = model.GetBounds().Size.Length() / 2;
        foreach (var part in model.Parts)
        {
            if (part.Mesh is not { } mesh)
                continue;
            mesh.Far = twin.Parts.FirstOrDefault(p => p.Name == part.Name)?.Mesh ?? new Mesh(part.Name, [], []);
            mesh.WholeRadius = radius;
        }
    }
}
