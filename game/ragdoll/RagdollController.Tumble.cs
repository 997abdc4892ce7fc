using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Tumbling.</summary>
public sealed partial class RagdollController
{
    /// <summary>Real seconds for which he is kept from flying through thin walls.</summary>
    const float GuardedTime = 0.5f;

    /// <summary>Seconds of game time after which a run at a moving target is lost.</summary>
    const float MissedTargetTime = 3;

    /// <summary>Lets him tumble from now on.</summary>
    public void EnablePhysicRagdoll()
    {
        if (physicRagdollEnabled)
            return;
        HandBackVehiclePart();
        Object.SetParent(null);
        DisableCameraFPV();
        if (GameRules.Now.HeroAlone && !canUseCameraFPV && anim is not null)
            anim.Transform.LocalScale = Vector3.One;
        PointsManager.Instance?.StopAirTimePoints();
        if (collider is not null)
            collider.IsTrigger = true;
        SetRigidRagdoll();
    }

    /// <summary>The limbs take over from the body that clips move.</summary>
    public void SetRigidRagdoll()
    {
        if (physicRagdollEnabled || ragdollObject is null || ragdollMainRigid is null)
            return;
        if (AreTrailsShown)
            foreach (var trail in trails)
                trail.Object.SetParent(null);
        rearWheelDrive.OrNull()?.EnableBraking();
        physicRagdollEnabled = true;
        if (anim is not null)
        {
            if (!noCopyPosToRagdoll)
                CopyPose();
            if (!GameRules.Now.HeroIsAlwaysLimp)
                anim.Object.SetActive(false);
        }
        ragdollObject.SetParent(null);
        ragdollObject.SetActive(true);
        LetLimbsGo(rigid.IsKinematic || rigid.Velocity == default ? vehicleRigid.OrNull() ?? rigid : rigid);
        if (!GameRules.Now.CameraStaysWithVehicle)
            LetCameraFollow(ragdollMainRigid);
        rigid.IsKinematic = true;
        if (!GameRules.Now.HeroIsAlwaysLimp)
            Run(EndSwitch());
    }

    void CopyPose()
    {
        for (int i = 0; i < Math.Min(ragdollChilds.Count, animationChilds.Count); i++)
            ragdollChilds[i].Place(animationChilds[i].Position, animationChilds[i].Rotation);
    }

    /// <summary>With the motion of what took him along so far.</summary>
    void LetLimbsGo(Body from)
    {
        var (velocity, spin, centre) = (from.Velocity, from.AngularVelocity, from.WorldCentreOfMass);
        // Through the vehicle only from within it: who has left it may land on its roof.
        ragdollObject!.Get<Ragdoll>()?.LetGo(animatedRagdollEnabled ? null : vehicleRigid);
        foreach (var limb in ragdollChildsRigids)
        {
            limb.IsKinematic = false;
            limb.Interpolation = Interpolation.Interpolate;
            limb.Velocity = velocity + Vector3.Cross(spin, limb.WorldCentreOfMass - centre);
            limb.AngularVelocity = spin;
        }
    }

    IEnumerator EndSwitch()
    {
        yield return Wait.RealSeconds(GuardedTime);
        dontGoThroughThings.Enabled = false;
        if (!GameRules.Now.HeroAlone || LevelSelectController.Instance is not { MovingTarget: true })
            yield break;
        yield return Wait.Seconds(MissedTargetTime);
        NewCarCounterManager.Instance?.CarScript?.SoftResetGameplay(false);
    }

    /// <summary>Throws him as a whole, as trampolines do.</summary>
    public void SetWholeRagdollVelocity(Vector3 velocity)
    {
        if (physicRagdollEnabled)
            foreach (var limb in ragdollChildsRigids)
                limb.Velocity = velocity;
        else if (ragdollEnabled)
            rigid.Velocity = velocity;
    }

    /// <summary>He falls into water.</summary>
    public void EnableWaterVelocity()
    {
        DisableCameraFPV();
        if (!ragdollEnabled)
            return;
        EnablePhysicRagdoll();   // who has hit nothing yet is stiff, and would sink
        foreach (var limb in ragdollChildsRigids)
            SlowInWater(limb);
    }

    static void SlowInWater(Body body)
    {
        (body.Velocity, body.AngularVelocity) = (body.Velocity * 0.25f, body.AngularVelocity * 0.5f);
        (body.Drag, body.AngularDrag) = (2, 2);
    }
}
