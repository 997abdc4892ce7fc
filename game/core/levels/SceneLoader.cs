namespace GameCore.Utils;

/// <summary>Loads one scene beside "Main", and tells whoever asked what came of it. Survives the reloads of "Main".</summary>
public sealed class SceneLoader : Component
{
    static SceneLoader? instance;

    Action<IReadOnlyList<SceneObject>>? actionOnSuccess;
    Action? actionOnFail;
    SceneOperation? load;
    Routine? check;

    /// <summary>The scene that was last asked for; empty if there was nothing in it.</summary>
    public string LoadedScene { get; private set; } = "";

    public static SceneLoader Instance
    {
        get
        {
            if (Alive(instance))
                return instance;
            instance = Find.First<SceneLoader>();
            if (instance is null)
            {
                var home = new SceneObject("SceneLoader");
                home.Persist();
                instance = home.Add<SceneLoader>();
            }
            return instance;
        }
    }

    /// <summary>The answer comes a frame after the scene's objects exist. Who asks before that for another scene is answered for that one alone.</summary>
    public void LoadScene(string name, Action<IReadOnlyList<SceneObject>>? onSuccess, Action? onFail, bool additive = false)
    {
        LoadedScene = name;
        actionOnSuccess = onSuccess;
        actionOnFail = onFail;
        check?.Stop();
        load = Scenes.Load(name, additive);
        check = Run(CheckSceneCorutine(load));
    }

    /// <summary>Takes the present scene away, also if it is still being loaded.</summary>
    public void UnloadCurrentScene()
    {
        if (load is { IsDone: false })
            load.Cancel();
        else if (load?.Scene is { } scene)
            Scenes.Unload(scene);
    }

    /// <summary>Loads the active scene anew, in place of all that are open.</summary>
    public static void ReloadApplication()
    {
        if (Scenes.Active.Name.Length > 0)
            Scenes.Load(Scenes.Active.Name);
    }

    IEnumerator CheckSceneCorutine(SceneOperation operation)
    {
        yield return operation;
        if (operation.Scene is { Roots.Count: > 0 } scene)
        {
            actionOnSuccess?.Invoke(scene.Roots);
            yield break;
        }
        LoadedScene = "";
        actionOnFail?.Invoke();
    }
}
