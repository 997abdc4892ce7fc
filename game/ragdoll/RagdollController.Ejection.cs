using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Out of the vehicle, and through the air in one piece.</summary>
public sealed partial class RagdollController
{
    /// <summary>m/s that the vehicle loses upwards as he leaves it.</summary>
    const float Recoil = 2.5f;

    /// <summary>Seconds of game time until others can touch him.</summary>
    const float TimeUntilSolid = 0.2f, HeroTimeUntilSolid = 0.5f;

    /// <summary>Metres from the ground to his middle, if he was below it when he became solid.</summary>
    const float HalfHeight = 0.7f;

    /// <summary>As he leaves the vehicle: looking up ahead.</summary>
    static readonly Quaternion ejectionTurn = Angles.ToTurn(-45, 0, 0);

    /// <summary>m/s that he gains upwards as he leaves the vehicle. Who sits in a cabin needs more, to clear the roof.</summary>
    public float ejectionSpeed = 2.5f;

    /// <summary>The same for whom a hit throws out limp. Without it he drives on under the roof for as long as the vehicle does.</summary>
    public float limpEjectionSpeed;

    /// <summary>The part of the vehicle's speed along the ground that he keeps when a hit throws him out. With less the vehicle drives on under him.</summary>
    public float speedKeptAtHit = 1;

    /// <summary>Radians a second, at most, at which he goes head over heels through the air once nothing pushes him any more.</summary>
    public float reelSpeed;

    bool reels;

    /// <summary>He flies in one piece, and nothing holds him upright any more.</summary>
    internal bool IsReeling => reels && reelSpeed > 0 && animatedRagdollEnabled && !physicRagdollEnabled;

    /// <summary>Called when he leaves his seat: what covers it may fly off.</summary>
    public AuthoredEvent LeavesSeatEvent = new();

    /// <summary>Throws him out; only the first call counts.</summary>
    /// <param name="enablePhysicRagdoll">He tumbles at once, in place of flying in one piece until he hits something.</param>
    public void EnableRagdoll(bool enablePhysicRagdoll)
    {
        if (ragdollEnabled)
            return;
        eyes.Close();
        ragdollEnabled = true;
        LeavesSeatEvent.Invoke();
        if (enablePhysicRagdoll || anim is null)
        {
            EnablePhysicRagdoll();
            limbs.Push(limpEjectionSpeed * Vector3.UnitY);
        }
        else
            Run(GameRules.Now.HeroAlone ? LeaveAsHero() : LeaveVehicle());
    }

    IEnumerator LeaveVehicle()
    {
        HandBackVehiclePart();
        if (!GameRules.Now.CameraStaysWithVehicle)
            LetCameraFollow(rigid);
        anim.SetRealSpeed("JetpackStart", 1);
        anim.SetRealSpeed("JetpackLoop", 1);
        anim!.Play("JetpackStart");
        anim.Queue("JetpackLoop");

        var seated = Transform.Rotation;
        for (float f = 0; f < 0.95f; f += 4 * Clock.Delta)
        {
            if (physicRagdollEnabled)
                yield break;
            Transform.Rotation = Ease.Mix(seated, ejectionTurn, f);
            yield return Wait.EndOfFrame;
        }
        yield return Wait.EndOfFrame;
        if (physicRagdollEnabled)
            yield break;

        LetCarrierGo();
        if (Alive(vehicleRigid))
        {
            float kept = RearWheelDrive.firstHitDone ? speedKeptAtHit : 1;
            rigid.Velocity = vehicleRigid.Velocity * new Vector3(kept, 1, kept) + new Vector3(0, ejectionSpeed, 0);
            vehicleRigid.Velocity -= new Vector3(0, Recoil, 0);
        }
        Reel();
        yield return BecomeSolid(TimeUntilSolid);
    }

    /// <summary>The boost is over, or a hit threw him out: so he comes down on any part of him.</summary>
    public void LoseHold()
    {
        reels = true;
        if (animatedRagdollEnabled)
            Reel();
    }

    void Reel()
    {
        if (reels && !physicRagdollEnabled && reelSpeed > 0)
            rigid.AngularVelocity = new Vector3(Dice.Real(-reelSpeed, reelSpeed), 0, Dice.Real(-reelSpeed, reelSpeed) / 3);
    }

    IEnumerator LeaveAsHero()
    {
        HandBackVehiclePart();
        LetCameraFollow(rigid);
        Object.SetParent(null);
        yield return Wait.Seconds(0.5f);
        if (physicRagdollEnabled)
            yield break;
        LetCarrierGo();
        yield return Wait.EndOfFrame;
        while (IsOnFeet)
            yield return null;   // solid, he would stumble over the road
        rigid.Velocity += new Vector3(0, 0.25f, 5);
        yield return BecomeSolid(HeroTimeUntilSolid);
    }

    // First free, then without a parent: so he passes through the vehicle until he is clear of it.
    void LetCarrierGo()
    {
        rigid.IsKinematic = false;
        Object.SetParent(null);
        rigid.IsContinuous = true;
        rigid.Interpolation = Interpolation.Interpolate;   // the vehicle has taken it from all that hangs on it, and he would stand still in every sixth picture
        animatedRagdollEnabled = true;
    }

    /// <summary>Until then he passes through everything: should he be below the ground by then, he comes back to it.</summary>
    IEnumerator BecomeSolid(float seconds)
    {
        var from = Transform.Position;
        yield return Wait.Seconds(seconds);
        if (physicRagdollEnabled || collider is null)
            yield break;
        ComeBackFromBelow(from);
        collider.IsTrigger = false;
    }

    void ComeBackFromBelow(Vector3 from)
    {
        if (Scenery.IsBetween(from, Transform.Position, out var hit))
            Transform.Position = hit.Point + hit.Normal * HalfHeight;
    }

    void HandBackVehiclePart()
    {
        if (Alive(vehicleTrans) && Alive(vehicleRigid))
            vehicleTrans.Object.SetParent(vehicleRigid.Object);
    }

    static void LetCameraFollow(Body? body)
    {
        if (CameraMove.Instance is { } rig)
            rig.targetRigid = body;
    }

    /// <summary>The vehicle's boost pushes him the way he looks, by so many m/s.</summary>
    public void SetVelocity(float boostFactor)
    {
        if (!GameRules.Now.HeroAlone)
            rigid.Velocity += Transform.Forward * boostFactor;
    }
}
