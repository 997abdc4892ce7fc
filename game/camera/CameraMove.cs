using Tumble.Physics;

namespace Hurtle;

/// <summary>The rig of the main camera: keeps its distance from the vehicle, until the real one takes its place.</summary>
public sealed class CameraMove : Component
{
    public enum State
    {
        start = 0, downhill = 1, beforeJump = 2, jump = 3, flying = 4, landing = 5, finish = 6, startLiveOps = 7, closeToTarget = 8, afterClick = 9,
    }

    static CameraMove? instance;

    /// <summary>From the vehicle to the camera.</summary>
    public Vector3 deltaVector1 = new(0, 4, -12);

    /// <summary>What it follows.</summary>
    [NotStored] public Transform? target;
    [NotStored] public Body? targetRigid;

    public static CameraMove? Instance => Alive(instance) ? instance : instance = Find.First<CameraMove>();

    public State CurrentState { get; private set; }

    public void SetState(State state) => CurrentState = state;

    protected override void OnLateFrame()
    {
        if (Alive(target))
            Transform.Position = target.Position + deltaVector1;
    }
}
