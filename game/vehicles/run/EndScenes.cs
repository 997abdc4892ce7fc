namespace Hurtle.Vehicles;

/// <summary>On a vehicle's end scene: several in place of one. Where a run ends waits one that fits how it went, and never the one before again.</summary>
public sealed class EndScenes : Component
{
    /// <summary>Templates. What has an <see cref="Ending"/> fits only some runs.</summary>
    public List<SceneObject> scenes = [];

    /// <summary>The latest is the last.</summary>
    static readonly List<SceneObject> shown = [];

    readonly List<string> notes = [];

    /// <summary>For events: what happened in this run, in a word that an <see cref="Ending"/> asks for.</summary>
    public void Note(string what) => notes.Add(what);

    /// <returns>Null if none fits.</returns>
    internal SceneObject? MakeNext()
    {
        var fitting = scenes.FindAll(scene => scene.Get<Ending>()?.Fits(notes) != false);
        if (fitting.Count == 0)
            return null;
        int waiting = fitting.Count / 2;   // the half that was seen last
        for (int i = shown.Count - 1; i >= 0 && waiting > 0; i--)
            waiting -= fitting.Remove(shown[i]) ? 1 : 0;
        var next = Dice.Looks.Pick(fitting);
        shown.Remove(next);
        shown.Add(next);
        return next.Clone();
    }

    internal static void Reset() => shown.Clear();
}
