namespace Hurtle;

// Of these the result asks only this much; their own files take their place.

public sealed class SceneTarget : Component
{
    /// <summary>It was hit, and the level is won; sends what hit it.</summary>
    public static event Action<SceneObject>? sceneWinEventStaticEvent;

    public static SceneTarget? Ins { get; private set; }
    public void Win(SceneObject by) => Events.Raise(sceneWinEventStaticEvent, by);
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
