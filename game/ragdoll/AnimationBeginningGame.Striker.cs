using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>A body that drives at the hero, and where the camera looks until he flies.</summary>
public sealed partial class AnimationBeginningGame
{
    /// <summary>This object's own body is what hits him. It is let go, with a speed in m/s, once it has come so far along z.</summary>
    public bool isRigidVehicle;
    public float ZPos = -1, velocityMgn = 25;

    /// <summary>The striker is let go at the hero's own mark, not at a fixed place: a <see cref="GOTarget"/> named "AnimBeginPelvis".</summary>
    public bool checkPlayerAnimationPos;

    /// <summary>What hits the player passes through him, from this mean upgrade level on.</summary>
    public bool ignoreCollision = true;
    public float ignoreCollisionFromAvgLvl;

    /// <summary>Where the camera looks, until so many seconds after the tap.</summary>
    public Transform? startCameraTarget;
    public float startCameraTargetDelay;

    Body? vehicleRigid;
    Transform? playerAnimationTransform;
    Vector3 dir;
    float velocity;

    public void CheckPlayerAnimationPos()
    {
        playerAnimationTransform = GOTarget.FindTarget("AnimBeginPelvis");
        if (playerAnimationTransform is not null)
            ZPos = playerAnimationTransform.Position.Z;
    }

    void SendStriker()
    {
        if (!Alive(vehicleRigid))
            return;
        vehicleRigid.IsKinematic = true;
        dir = Transform.Forward;
        if (ignoreCollision && ignoreCollisionFromAvgLvl <= (CarParameterManager.Instance?.AvgUpgradesLvl ?? 0))
            IgnoreCollision(vehicleRigid.Object);
        if (actionTime > 0)
            velocity = vehicleRigid.Transform.Position.Length() / actionTime;
        else
            LetStrikerGo(vehicleRigid);
    }

    void DriveStriker(Body striker)
    {
        if (Alive(playerAnimationTransform))
            ZPos = playerAnimationTransform.Position.Z;
        if (striker.Transform.Position.Z >= ZPos)
            LetStrikerGo(striker);
        else
            striker.MovePosition(striker.Transform.Position + dir * velocity * Clock.Delta);
    }

    void LetStrikerGo(Body striker)
    {
        striker.IsKinematic = false;
        striker.Velocity = velocityMgn * dir;
        vehicleRigid = null;
        isDuring = false;
    }

    public static void IgnoreCollision(SceneObject? striker)
    {
        if (Alive(striker))
            RearWheelDrive.SetCollisionsIgnore(true, striker.AllInChildren<Collider>(inactiveToo: true));
    }

    void AimCamera()
    {
        if (Alive(startCameraTarget) && CameraMove.Instance is { } rig)
            rig.target = startCameraTarget;
    }

    IEnumerator HandCameraOver()
    {
        yield return Wait.Seconds(startCameraTargetDelay);
        startCameraTarget = null;
        if (NewCarCounterManager.Instance?.CarScript is not { } hero)
            yield break;
        if (CameraMove.Instance is { } rig && hero.ragdollController.OrNull()?.ragdollMainRigid.OrNull() is { } pelvis)
            rig.target = pelvis.Transform;
        if (hero.happyEndingObject.OrNull() is { } party)
            party.Transform.Rotation = Quaternion.Identity;
    }
}
