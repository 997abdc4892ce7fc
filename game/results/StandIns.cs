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
