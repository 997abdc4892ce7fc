using Tumble.Objects;
using Tumble.Time;

namespace Talvori;

/// <summary>Lets a routine wait for an operation of the engine, and tells how far it is.</summary>
public class OperationWait : WaitObject
{
    readonly SceneOperation? operation;
    float progress;

    public OperationWait(SceneOperation? operation)
    {
        this.operation = operation;
        if (operation is null)
            Log.Error("There is no operation to wait for");
    }

    /// <summary>Raised with the progress, from 0 to 1.</summary>
    public event Action<float>? ProgressChangedTo;

    public override bool KeepWaiting
    {
        get
        {
            if (operation is null)
            {
                Log.Error("A wait for no operation ends at once");
                return false;
            }
            if (MathF.Abs(operation.Progress - progress) > 1e-6f)
                ProgressChangedTo?.Invoke(progress = operation.Progress);
            return !operation.IsDone;
        }
    }
}

/// <summary>Loads a scene and waits for it.</summary>
public sealed class WaitForSceneLoad(string name, bool additive = false) : OperationWait(Scenes.Load(name, additive));

/// <summary>Unloads a scene and waits for its end.</summary>
public sealed class WaitForSceneUnload : OperationWait
{
    public WaitForSceneUnload(string name) : base(Scenes.Unload(name)) { }
    public WaitForSceneUnload(Scene scene) : base(Scenes.Unload(scene)) { }
}
