namespace Hurtle.Vehicles;

/// <summary>On a vehicle's end scene: several in place of one. Where a run ends waits one that fits how it went, and never the one before again.</summary>
public sealed class EndScenes : Component
{
    /// <summary>Templates. What has an <see cref="Ending"/> fits only some runs.</summary>
    public List<SceneObject> scenes = [];

    readonly List<string> notes = [];

    /// <summary>For events: what happened in this run, in a word that an <see cref="Ending"/> asks for.</summary>
    public void Note(string what) => notes.Add(what);

    /// <returns>Null if none fits.</returns>
    internal SceneObject? MakeNext() =>
        Rota.Next(scenes, static scene => scene.Name, scene => scene.Get<Ending>()?.Fits(notes) != false)?.Clone();
}
