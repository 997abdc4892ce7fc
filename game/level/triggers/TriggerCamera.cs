using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A camera beside the way: it shows the player as long as he is inside.</summary>
public sealed class TriggerCamera : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>An object with a camera, switched off at first.</summary>
    public Transform? cameraTrans;

    /// <summary>Degrees by which it looks past him, up: in a high picture there is much road below him.</summary>
    public float lookUp;

    /// <summary>Real seconds for which it shows at least: who leaps along the edge comes in and out several times.</summary>
    public float leastSeen;

    /// <summary>Real seconds for which one sees the road after something nearer: he is past this place by then, and else one of the two would only flash up.</summary>
    const double RoadSeen = 2;

    static readonly PerRun<bool> waits = new(false);
    static readonly PerRun<double> waitedUntil = new(double.NegativeInfinity);

    /// <summary>Something is to be seen from nearer: no such camera shows, nor does one that did show again.</summary>
    public static bool AllWait
    {
        get => waits.Value;
        set
        {
            if (waits.Value && !value)
                waitedUntil.Value = Clock.RealTime;
            waits.Value = value;
        }
    }

    bool cameraEnabled, hasLeft;
    double shownAt;
    Transform? playerMainRigidTrans;

    public void OnTriggerEntered(Collider other)
    {
        if (!GameManager.inGameplay)
            return;
        playerMainRigidTrans ??= RagdollController.Ins?.ragdollMainRigid.OrNull()?.Transform ?? Played.Current?.Object.Transform;
        if (!IsPlayer(other))
            return;
        hasLeft = false;
        if (cameraEnabled)
            return;
        if (AllWait || Clock.RealTime - waitedUntil.Value < RoadSeen)
            waitedUntil.Value = Clock.RealTime;   // nor does it show for what of him comes in later
        else
            Show(true);
    }

    public void OnTriggerLeft(Collider other) => hasLeft |= IsPlayer(other);

    /// <summary>His own limb or vehicle, not one that hangs on it. A vehicle's hull is in pieces, which belong to its body.</summary>
    bool IsPlayer(Collider other) => (other.Body.OrNull()?.Transform ?? other.Transform) == playerMainRigidTrans;

    void Show(bool shown)
    {
        (cameraEnabled, shownAt) = (shown, Clock.RealTime);
        cameraTrans.OrNull()?.Object.SetActive(shown);
    }

    protected override void OnLateFrame()
    {
        if (!cameraEnabled)
            return;
        if (!GameManager.inGameplay || AllWait || hasLeft && Clock.RealSince(shownAt) >= leastSeen)
            Show(false);   // the result has a view of its own, also of a run that ended in here
        else if (Alive(cameraTrans) && Alive(playerMainRigidTrans))
            cameraTrans.Rotation = Angles.Look(playerMainRigidTrans.Position - cameraTrans.Position) * Angles.ToTurn(-lookUp, 0, 0);
    }
}
