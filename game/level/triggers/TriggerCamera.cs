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

    static readonly PerRun<bool> waits = new(false);

    /// <summary>Something is to be seen from nearer: until then no such camera shows.</summary>
    public static bool AllWait { get => waits.Value; set => waits.Value = value; }

    bool cameraEnabled;
    Transform? playerMainRigidTrans;

    public void OnTriggerEntered(Collider other)
    {
        if (!GameManager.inGameplay)
            return;
        playerMainRigidTrans ??= RagdollController.Ins?.ragdollMainRigid.OrNull()?.Transform ?? Played.Current?.Object.Transform;
        if (!cameraEnabled && IsPlayer(other))
            Show(true);
    }

    public void OnTriggerLeft(Collider other)
    {
        if (GameManager.inGameplay && cameraEnabled && IsPlayer(other))
            Show(false);
    }

    /// <summary>His own limb or vehicle, not one that hangs on it. A vehicle's hull is in pieces, which belong to its body.</summary>
    bool IsPlayer(Collider other) => (other.Body.OrNull()?.Transform ?? other.Transform) == playerMainRigidTrans;

    void Show(bool shown)
    {
        cameraEnabled = shown;
        cameraTrans.OrNull()?.Object.SetActive(shown && !AllWait);
    }

    protected override void OnLateFrame()
    {
        if (!cameraEnabled)
            return;
        if (!GameManager.inGameplay)
            Show(false);   // the result has a view of its own, also of a run that ended in here
        else if (Alive(cameraTrans) && Alive(playerMainRigidTrans))
        {
            cameraTrans.Object.SetActive(!AllWait);
            cameraTrans.Rotation = Angles.Look(playerMainRigidTrans.Position - cameraTrans.Position) * Angles.ToTurn(-lookUp, 0, 0);
        }
    }
}
