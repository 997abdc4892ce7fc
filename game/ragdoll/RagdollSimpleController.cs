using Tumble.Physics;

namespace Hurtle;

/// <summary>A lighter rider: his bodies ride along and fall free at their first touch after the jump.</summary>
public sealed class RagdollSimpleController : Component
{
    /// <summary>The vehicle's body, whose speed he takes along.</summary>
    public Body? myVehicleRigid;

    /// <summary>His pelvis.</summary>
    public Body? mainRigid;

    /// <summary>The camera follows him, his fall comes in slow motion, and he counts at the goal.</summary>
    public bool canTriggerWin;

    /// <summary>Lets him fall free, or ride along.</summary>
    public void SetRigidbodyPhysic(bool enable) { }

    /// <summary>One of his limbs touches something.</summary>
    public void HandleTriggerEnter() { }

    /// <summary>The shredder at the goal takes him.</summary>
    public void PrepareForShredd(Vector3 shredderPos, Quaternion shredderRot, bool endGame) { }
}
