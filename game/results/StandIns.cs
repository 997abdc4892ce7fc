namespace Hurtle;

// Of these the result asks only this much; their own files take their place.

public sealed class SceneTarget : Component
{
    public static SceneTarget? Ins { get; private set; }
    public Vector3 EndPos => Transform.Position;
    protected override void OnCreated() => Ins = this;
}

public sealed class FinishTarget : Component
{
    public static bool IsDone { get; set; }
    public static bool IsShredding { get; set; }
}

public sealed class FinishTrigger : Component
{
    public static bool IsDone { get; set; }
    public Vector3 EndPos => Transform.Position;
}

public sealed class MoveObject : Component
{
    public void Stop(float factor) => Enabled = false;
}

public sealed class Rotate : Component;

public sealed class GameElementHelper : Component
{
    public void SceneObjectCollide() { }
}

public sealed class BallController : Component
{
    [NotStored] public float cameraDistanceFactor = 1;
}

public sealed class CameraController : SceneSingleton<CameraController>
{
    public void ShowEventMode(float duration, float cameraDistanceFactor) { }
}
