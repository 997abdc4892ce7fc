using Hurtle.Levels;
using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>How he tumbles.</summary>
public sealed partial class RagdollController
{
    /// <summary>Real seconds for which he is kept from flying through thin walls.</summary>
    const float GuardedTime = 0.5f;

    /// <summary>Seconds of game time after which a run at a moving target is lost.</summary>
    const float MissedTargetTime = 3;

    /// <summary>He tumbles from the pose in which his limbs were authored.</summary>
    public bool noCopyPosToRagdoll;

    /// <summary>Lets him tumble from now on.</summary>
    public void EnablePhysicRagdoll()
    {
        if (physicRagdollEnabled)
            return;
        HandBackVehiclePart();
        Object.SetParent(null);
        eyes.Close();
        if (GameRules.Now.HeroAlone && !eyes.AreUsed && anim is not null)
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
        effects.LeaveTrails();
        rearWheelDrive.OrNull()?.EnableBraking();
        physicRagdollEnabled = true;
        limbs.TakeOver();
        if (!GameRules.Now.CameraStaysWithVehicle)
            LetCameraFollow(ragdollMainRigid);
        rigid.IsKinematic = true;
        if (!GameRules.Now.HeroIsAlwaysLimp)
            Run(EndSwitch());
    }

    IEnumerator EndSwitch()
    {
        yield return Wait.RealSeconds(GuardedTime);
        limbs.EndGuard();
        if (!GameRules.Now.HeroAlone || LevelSelectController.Instance is not { MovingTarget: true })
            yield break;
        yield return Wait.Seconds(MissedTargetTime);
        NewCarCounterManager.Instance?.CarScript?.SoftResetGameplay(false);
    }

    /// <summary>Throws him as a whole, as trampolines do.</summary>
    public void SetWholeRagdollVelocity(Vector3 velocity)
    {
        if (physicRagdollEnabled)
            limbs.Throw(velocity);
        else if (ragdollEnabled)
            rigid.Velocity = velocity;
    }

    /// <summary>Only with a cut to him: from its first picture on one sees his face, if there is room for him to lie on his back.</summary>
    public void TurnOver()
    {
        if (HasLost && !limbs.LayOnBack(ragdollMainRigid!))
            ShowFace();
    }

    bool HasLost => !GameManager.win && physicRagdollEnabled && ragdollMainRigid is not null;

    /// <summary>Who has lost and lies on his face rolls over, so that one sees it beside the result.</summary>
    /// <returns>Whether he had to.</returns>
    public bool ShowFace() => HasLost && limbs.RollOver(ragdollMainRigid!);

    /// <summary>Slows his limbs: he falls into water.</summary>
    public void EnableWaterVelocity()
    {
        eyes.Close();
        if (!ragdollEnabled)
            return;
        EnablePhysicRagdoll();   // who has hit nothing yet is stiff, and would sink
        limbs.SlowInWater();
    }
}

/// <summary>The body of limbs: it hides until he tumbles, then takes the pose of the one that clips move.</summary>
sealed class Limbs(RagdollController driver)
{
    readonly List<Transform> bones = [], clipBones = [];
    readonly List<Body> bodies = [];
    DontGoThroughThings guard = null!;
    Transform? head, clipHead;

    public Transform? Head => (driver.physicRagdollEnabled || clipHead is null ? head : clipHead).OrNull();

    /// <summary>Gives his limbs what makes them heard and felt.</summary>
    public void SetUp()
    {
        if (driver.ragdollObject is not { } figure || driver.ragdollMainRigid is not { } pelvis)
            return;
        RagdollController.CollectChildren(bones, figure.Transform);
        if (driver.anim is { } shown)
            RagdollController.CollectChildren(clipBones, shown.Transform);
        foreach (var bone in bones)
            if (bone.Object.Get<Body>() is { } limb)
                bodies.Add(limb);
        head = Faces.HeadOf(figure.Transform);
        clipHead = clipBones.ElementAtOrDefault(bones.IndexOf(head));
        foreach (var limb in bodies)
            limb.IsKinematic = true;
        if (!GameRules.Now.HeroIsAlwaysLimp)
            figure.SetActive(false);
        if (!GameRules.Now.KeepsAuthoredTurn && driver.vehicleRigid.OrNull() is { } vehicle)
            pelvis.Transform.Rotation = vehicle.Transform.Rotation;
        pelvis.IsContinuous = true;
        PushWhatStands(pelvis.Object);
        var sound = pelvis.Object.Add<RagdollSoundController>();
        (sound.MyRagdollController, sound.addHitPoints) = (driver, GameRules.Now.PaysForHits);
        guard = pelvis.Object.Add<DontGoThroughThings>();
        guard.passesThrough = driver.vehicleRigid;
        if (GameRules.Now.HeroPassesCars)
            guard.layerMask = ~Layers.Mask("Car");
    }

    void PushWhatStands(SceneObject pelvis)
    {
        if (pelvis.Get<AffectOnKinematicRigids>() is not null)
            return;
        pelvis.Add<AffectOnKinematicRigids>();
        if (!GameRules.Now.HeroTumbles)
            return;
        foreach (var bone in bones)
            if (bone.Object != pelvis)
                bone.Object.Add<AffectOnKinematicRigids>();
    }

    public void TakeOver()
    {
        if (driver.anim is { } shown)
        {
            if (!driver.noCopyPosToRagdoll)
                CopyPose();
            if (!GameRules.Now.HeroIsAlwaysLimp)
                shown.Object.SetActive(false);
        }
        driver.ragdollObject!.SetParent(null);
        driver.ragdollObject.SetActive(true);
        var carrier = driver.rigid;
        LetGo(carrier.IsKinematic || carrier.Velocity == default ? driver.vehicleRigid.OrNull() ?? carrier : carrier);
    }

    void CopyPose()
    {
        for (int i = 0; i < Math.Min(bones.Count, clipBones.Count); i++)
            bones[i].Place(clipBones[i].Position, clipBones[i].Rotation);
    }

    /// <summary>With the motion of what took him along so far.</summary>
    void LetGo(Body from)
    {
        var (velocity, spin, centre) = (from.Velocity, from.AngularVelocity, from.WorldCentreOfMass);
        // Through the vehicle only from within it: who has left it may land on its roof.
        driver.ragdollObject!.Get<Ragdoll>()?.LetGo(driver.animatedRagdollEnabled ? null : driver.vehicleRigid);
        foreach (var limb in bodies)
        {
            limb.IsKinematic = false;
            limb.Interpolation = Interpolation.Interpolate;
            limb.Velocity = velocity + Vector3.Cross(spin, limb.WorldCentreOfMass - centre);
            limb.AngularVelocity = spin;
        }
    }

    /// <summary>From now on only the physics keeps him out of thin walls.</summary>
    public void EndGuard() => guard.Enabled = false;

    public void Throw(Vector3 velocity)
    {
        foreach (var limb in bodies)
            limb.Velocity = velocity;
    }

    public void Push(Vector3 change)
    {
        foreach (var limb in bodies)
            limb.Velocity += change;
    }

    public void SlowInWater()
    {
        foreach (var limb in bodies)
        {
            (limb.Velocity, limb.AngularVelocity) = (limb.Velocity * 0.25f, limb.AngularVelocity * 0.5f);
            (limb.Drag, limb.AngularDrag) = (2, 2);
        }
    }

    /// <inheritdoc cref="FaceUp.Roll"/>
    public bool RollOver(Body middle) => FaceUp.Roll(bodies, middle);

    /// <inheritdoc cref="FaceUp.Lay"/>
    public bool LayOnBack(Body middle) => FaceUp.Lay(bodies, middle);
}
