/*
 * Holds small components and flags through which the vehicle, the props and the game share state.
 * Static values such as IsPlaying, length and AllowSendEvents belong to the whole program and
 * outlive a scene, while instance fields go with their component.
 */
namespace Hurtle;

// Of these the vehicle and the levels' props ask only this much; their own files take their place.

public sealed class CutscenesController : Component
{
    public static CutscenesController? Ins { get; private set; }
    /// <summary>
    /// A destroyed controller counts as absent, even while Ins still refers to it.
    /// </summary>
    public static bool IsAvailable => Alive(Ins);
    public static bool IsAllowed => GameManager.win;
    public static bool IsPlaying { get; set; }
    public void PlayCutscene() { }
    protected override void OnCreated() => Ins = this;
}

public sealed class LiveOpsManager : SceneSingleton<LiveOpsManager>
{
    /// <summary>
    /// Needs both flags: without liveOps it is false, whatever win says.
    /// </summary>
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
    /// <summary>
    /// RearWheelDrive.Init turns this off as it puts a vehicle on its pad; it then stays off until
    /// something sets it again.
    /// </summary>
    public static bool AllowSendEvents { get; set; }
}

public sealed class CarWheelsSteering : Component
{
    public bool EnableSteering { get; set; }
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
