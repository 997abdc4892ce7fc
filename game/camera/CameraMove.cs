using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle;

/// <summary>The rig of the main camera.</summary>
public sealed class CameraMove : Component
{
    public enum State
    {
        start = 0, downhill = 1, beforeJump = 2, jump = 3, flying = 4, landing = 5, finish = 6, startLiveOps = 7, closeToTarget = 8, afterClick = 9,
    }

    public const string MainCameraTag = "MainCamera";

    static CameraMove? instance;

    /// <summary>While set, a drag doesn't turn the camera round the vehicle on the menu.</summary>
    public static bool BlockRotateInput { get; set; }

    /// <summary>Factors on the camera's distance in flight.</summary>
    public static float ZoomIn { get; set; } = 1;
    public static float ZoomOut { get; set; } = 1;

    /// <summary>How fast the camera swings back behind the vehicle in flight.</summary>
    public static float AutoRotationSpeed { get; set; } = 1;

    /// <summary>From the vehicle to the camera at full speed, seen in the rig's turn.</summary>
    public Vector3 deltaVector1 = new(0, 4, -12);

    /// <summary>The rig's turn from the jump to the landing, in degrees.</summary>
    public Vector3 flyingAndLandingTargetRotationEuler = new(-60, 75, 0);

    /// <summary>Swings back behind the vehicle in flight.</summary>
    public bool disableAutoRotation;

    /// <summary>Looks at what it follows from where it stands.</summary>
    public bool lookAtTarget;

    /// <summary>What it follows, and the body whose speed tells how far off.</summary>
    [NotStored] public Transform? target;
    [NotStored] public Body? targetRigid;

    /// <summary>Whether the rig goes along and turns; who clears them lets the camera stay behind.</summary>
    [NotStored] public bool updatePos = true, updateRot = true;

    public static CameraMove? Instance => Alive(instance) ? instance : instance = Find.First<CameraMove>();

    public State cameraState { get; private set; }

    /// <summary>Trembles with the boost.</summary>
    public bool Shake { get; set; }

    /// <summary>Switched off while another camera shows the game.</summary>
    public Camera? Cam => Object.InChildren<Camera>();

    public void SetState(State state) => cameraState = state;

    /// <param name="immediately">Without easing there.</param>
    /// <param name="blackScreenTime">Real seconds of black picture, which hide the cut.</param>
    public void ForceCameraFOV(float newFOV, bool immediately, float blackScreenTime) { }

    public void SetBlackScreen(bool shown) { }

    /// <summary>The place that the camera shows at the end of the run.</summary>
    public void SetFinishTargetCameraPos(Vector3 pos) { }

    /// <summary>From where it shows it.</summary>
    public void SetFinishTargetCameraRot(Quaternion rotation) { }

    /// <summary>Starts what is to move with the camera in flight, or ends it: with its round, or at once.</summary>
    public void SetAdditionalCameraAnims(bool state, bool disableLoop) { }

    protected override void OnLateFrame()
    {
        if (Alive(target))
            Transform.Position = target.Position + deltaVector1;
    }
}
