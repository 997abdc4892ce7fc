namespace Hurtle;

// Of these, the vehicle and the result ask only this much; their own files take their place.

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
    public Transform? endPosTrans;
    public Vector3 EndPos => Transform.Position;
}

public sealed class TriggerReset : Component;

public sealed class FlagMarker : SceneSingleton<FlagMarker>
{
    public void Show(Vector3 point, Transform parent) => Transform.Position = point;
}

public sealed class CutscenesController : Component
{
    public static CutscenesController? Ins { get; private set; }
    public static bool IsAvailable => Alive(Ins);
    public static bool IsAllowed => GameManager.win;
    public static bool IsPlaying { get; set; }
    public void PlayCutscene() { }
    protected override void OnCreated() => Ins = this;
}

public sealed class LiveOpsManager : SceneSingleton<LiveOpsManager>
{
    public bool IsLiveOpsFail => GameManager.liveOps && !GameManager.win;
}

public sealed class MathMultiplierController : SceneSingleton<MathMultiplierController>
{
    public static float MinMaxPosDiffX { get; set; }
}

public sealed class RampSlingshotController : SceneSingleton<RampSlingshotController>
{
    [NotStored] public RearWheelDrive? carOnSlingshot;
}

public sealed class RouteLength : Component
{
    public static float length;
}

public sealed class RigidEventSender : Component
{
    public static bool AllowSendEvents { get; set; }
}

public sealed class CarWheelsSteering : Component
{
    public bool EnableSteering { get; set; }
}
