using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>What levels ask of the player's vehicle, beyond what they ask of whatever is played.</summary>
public interface IVehicle : IPlayed
{
    /// <summary>In his seat, or thrown out of it; null for a vehicle that carries nobody.</summary>
    RagdollController? Driver { get; }

    /// <summary>Figures that celebrate where its run ended, if it brings some along.</summary>
    SceneObject? EndScene { get; }

    /// <summary>The vehicle touched something after the jump, and brakes.</summary>
    bool IsBreakingEnabled { get; }

    /// <summary>The vehicle hardly moves any more.</summary>
    bool IsStanding { get; }

    /// <summary>Lets all of it, its driver too, pass through these, or meet them again.</summary>
    void SetCollisions(bool ignoreCollision, IReadOnlyList<Collider>? colliders);

    /// <summary>From now on it is pushed aside as long as the screen is held, or no more.</summary>
    /// <param name="newConstantForceZ">How hard it rolls.</param>
    void SetInputConstantForceState(bool state, float newConstantForceZ);

    /// <summary>From now on nothing bends or breaks the vehicle.</summary>
    void StayWhole();

    /// <summary>Lets all that can come off the vehicle fly off, away from that place.</summary>
    void FallApart(Vector3 from);

    /// <summary>Somebody else moves the vehicle from now on: it neither drives nor dents any more.</summary>
    void HandOver();

    /// <summary>Makes the vehicle ready for a shredder, which swallows it.</summary>
    void PrepareForShredd(Vector3 shredderPos, Quaternion shredderRot);

    /// <summary>Ends the run as lost.</summary>
    /// <param name="destroyCar">It blows up.</param>
    void SoftResetGameplay(bool destroyCar);
}
