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

    /// <summary>It touched something after the jump, and brakes.</summary>
    bool IsBreakingEnabled { get; }

    /// <summary>It hardly moves any more.</summary>
    bool IsStanding { get; }

    /// <summary>Lets all of it, its driver too, pass through these, or meet them again.</summary>
    void SetCollisions(bool ignoreCollision, IReadOnlyList<Collider>? colliders);

    /// <summary>From now on it is pushed aside as long as the screen is held, or no more.</summary>
    /// <param name="newConstantForceZ">How hard it rolls.</param>
    void SetInputConstantForceState(bool state, float newConstantForceZ);

    /// <summary>Nothing bends or breaks it any more.</summary>
    void StayWhole();

    /// <summary>All that can come off flies off, away from that place.</summary>
    void FallApart(Vector3 from);

    /// <summary>It neither drives nor dents any more: somebody else moves it.</summary>
    void HandOver();

    /// <summary>A shredder swallows it.</summary>
    void PrepareForShredd(Vector3 shredderPos, Quaternion shredderRot);

    /// <summary>The run is lost.</summary>
    /// <param name="destroyCar">It blows up.</param>
    void SoftResetGameplay(bool destroyCar);
}
