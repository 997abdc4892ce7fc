/*
 * Answers the questions and commands of IPlayed and IVehicle from the vehicle's own state, so that
 * callers needn't know its parts. Nullable answers are null where the driver, riders or gauge are
 * absent. Commands go on to the run's end, the soft reset or carDamageController.
 */
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>The vehicle as that what is played, and as levels know it.</summary>
public sealed partial class RearWheelDrive : IRosterVehicle, IVehicle
{
    Body? IPlayed.Body => rigid;
    Vector3 IPlayed.Position => HeroPosition;
    /// <summary>
    /// Without an alive ragdollController the head is taken from riders, and is null if they have
    /// none.
    /// </summary>
    Transform? IPlayed.Head => Alive(ragdollController) ? ragdollController.Head : riders.OrNull()?.head.OrNull();
    Transform? IPlayed.FriendsHead => riders.OrNull()?.otherHead.OrNull();
    int IPlayed.Distance => currentDistance;
    int? IPlayed.Way => gauge?.Way;
    bool IPlayed.HasDriver => Alive(ragdollController);
    bool IPlayed.IsInAir => flying;
    bool IPlayed.Waits => waitsForShot;

    /// <summary>
    /// Only a win can be refused: SceneWin's answer is passed on, while the other endings give true
    /// whatever their calls did.
    /// </summary>
    bool IPlayed.End(RunEnding how)
    {
        switch (how)
        {
            case RunEnding.Won:
                return SceneWin();
            case RunEnding.Arrived:
                DoEndGame(withFlag: false);
                break;
            case RunEnding.Lost:
                SoftResetGameplay(destroyCar: false);
                break;
            default:
                TrySoftResetGameplay();
                break;
        }
        return true;
    }

    RagdollController? IVehicle.Driver => ragdollController.OrNull();
    SceneObject? IVehicle.EndScene => happyEndingObject.OrNull();
    bool IVehicle.IsStanding => IsMinVelocityReached;
    void IVehicle.StayWhole() => carDamageController.OrNull()?.DisableCollislions();
    void IVehicle.FallApart(Vector3 from) => carDamageController.OrNull()?.DetachAllParts(from);

    void IVehicle.HandOver()
    {
        Enabled = false;
        if (carDamageController.OrNull() is { } damage)
        {
            damage.Enabled = false;
            // GameplayStart turns these colliders into triggers when there is no driver; here they
            // become solid again.
            damage.EnableColliders();
        }
        SetFlyingAnimation(false);
    }
}
