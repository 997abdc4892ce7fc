using Tumble.Content.Reading;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Content;

/// <summary>Objects that are described in "templates/" and made when the game needs them.</summary>
public static class Templates
{
    static readonly Dictionary<string, (Plan Plan, SceneObject Object)> originals = [];
    static Scene shelf = new("Templates");

    static Templates() => Loop.WasReset += () =>
    {
        originals.Clear();
        shelf = new("Templates");
    };

    /// <summary>
    /// A new object from the template, alive when this returns: below the parent, or at the root of the active scene. Null with a log line
    /// if there is no such template.
    /// </summary>
    public static SceneObject? Instantiate(string path, SceneObject? parent = null)
    {
        if (Find(path) is not { } plan)
            return null;
        SceneObject? made = null;
        Birth.Hold();
        try
        {
            made = plan.Build(parent)[0];
        }
        finally
        {
            Birth.Release(made);
        }
        return made;
    }

    /// <summary>The template as an object that never lives: to be cloned, or asked for its values.</summary>
    internal static SceneObject? Original(string path)
    {
        if (Find(path) is not { } plan)
            return null;
        if (originals.TryGetValue(path, out var original) && original.Plan == plan)
            return original.Object;
        // Known before its values are set: a template may name itself.
        return BuildLifeless(() => plan.Build(created: o => originals[path] = (plan, o)))[0];
    }

    /// <summary>Makes objects that never live and that no search finds.</summary>
    internal static IReadOnlyList<SceneObject> BuildLifeless(Func<IReadOnlyList<SceneObject>> build)
    {
        var outer = Birth.Scene;
        Birth.Hold();
        Birth.Scene = shelf;
        try
        {
            return build();
        }
        finally
        {
            Birth.Scene = outer;
            Birth.Release(null);
        }
    }

    static Plan? Find(string path)
    {
        var plan = Plan.Get($"templates/{path}.json");
        if (plan is null)
            EngineLog.Error($"There is no template \"{path}\"");
        return plan;
    }
}
