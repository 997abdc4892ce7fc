using Tumble.Physics;

namespace Hurtle;

/// <summary>
/// After the landing the camera is low and near, where walls and wrecks stand about. It rises over the player until nothing hides him, and
/// comes close while the game nearly stands still for a break.
/// </summary>
public sealed partial class CameraMove
{
    /// <summary>After the landing and at the end it rises just as far as it must, in place of giving way to whatever the rig touches.</summary>
    public bool seeksClearView;

    /// <summary>The part of its distance that is left in slow motion after the landing.</summary>
    public float slowMotionCloseness = 1;

    /// <summary>Degrees that it tries, from low to high.</summary>
    static readonly float[] lifts = [0, 8, 16, 26, 38, 52];

    /// <summary>Real seconds between two looks, and the share of the way that it rises in one.</summary>
    const float LookInterval = 0.15f, LiftRate = 2.5f;

    /// <summary>Metres that the line of sight needs round it, and from the player's middle up to where it ends: he may lie on the ground.</summary>
    const float SightRadius = 0.2f, AboveGround = 0.45f;

    /// <summary>Below this time scale a break is on show.</summary>
    const float SlowMotion = 0.5f;

    readonly List<RayHit> inSight = [];
    float neededLift, currentLift, nextLook;

    /// <summary>What the rig's turn gets on top, so that the player is seen.</summary>
    Vector3 TurnForClearView(Vector3 player, Vector3 offset)
    {
        if (!seeksClearView)
            return triggerRotateAdd;
        if (Clock.Real >= nextLook)
        {
            nextLook = Clock.Real + LookInterval;
            neededLift = FindLift(player, offset);
        }
        currentLift = Ease.Mix(currentLift, neededLift, LiftRate * Clock.UnscaledDelta);
        return new Vector3(currentLift, 0, 0);
    }

    float FindLift(Vector3 player, Vector3 offset)
    {
        foreach (float lift in lifts)
            if (IsClear(player, player + Vector3.Transform(offset, Angles.ToTurn(currentRotationEuler + new Vector3(lift, 0, 0)))))
                return lift;
        return lifts[^1];
    }

    bool IsClear(Vector3 player, Vector3 eye)
    {
        player.Y += AboveGround;
        var way = eye - player;
        inSight.Clear();
        PhysicsWorld.SphereCastAll(player, SightRadius, way, inSight, way.Length(), triggersToo: false);
        foreach (var hit in inSight)
            if (hit.Body is null || !IsPlayer(hit.Body))
                return false;
        return true;
    }

    bool IsPlayer(Body body) =>
        body == targetRigid || RagdollController.Ins is { } driver && (body.Object.IsBelow(driver.Object) || driver.ragdollObject is { } limbs && body.Object.IsBelow(limbs));

    /// <summary>Close to a break, and back.</summary>
    void ComeClose(Vector3 offset)
    {
        if (slowMotionCloseness < 1 && Clock.Scale < SlowMotion)
            ShiftCamera(offset * slowMotionCloseness, 5 * Clock.UnscaledDelta);
    }
}
