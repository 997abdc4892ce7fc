using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>What others ask of the vehicle of the present scene, without knowing it.</summary>
public sealed partial class RearWheelDrive
{
    /// <summary>m/s at which it counts as standing.</summary>
    public const float minVelocityMagnitude = 0.5f;

    static readonly PerRun<RearWheelDrive?> instance = new(null);

    static readonly PerRun<bool> hasStopped = new(false);

    /// <summary>The vehicle's brakes have held for half a second.</summary>
    public static bool carStopped { get => hasStopped.Value; internal set => hasStopped.Value = value; }

    static readonly PerRun<bool> wasHit = new(false);

    /// <summary>The vehicle hit something after the jump, with the driver still in it.</summary>
    public static bool firstHitDone { get => wasHit.Value; internal set => wasHit.Value = value; }

    /// <summary>Raised when a boost has run out.</summary>
    public static event Action? OnBoostEndEvent;

    public static int DefaultLayerValue => Layers.Named("Default");

    /// <summary>The layer by which levels know the player's vehicle.</summary>
    public static int CarLayerValue => Layers.Named("Vehicle");
    public static int Ragdoll0LayerValue => Layers.Named("Ragdoll0");
    public static int Ragdoll1LayerValue => Layers.Named("Ragdoll1");
    public static int WaterLayerValue => Layers.Named("Water");
    public static int WaterAndDefaultLayerMask => Layers.Mask("Water", "Default");

    public static Vector3 Velocity => Current?.Velocity ?? default;
    public static Vector3 AngularVelocity => Current?.AngularVelocity ?? default;
    public static Vector3 WorldPos => Current?.Transform.Position ?? default;
    public static bool IsMinVelocityReached => Velocity.Length() <= minVelocityMagnitude;
    public static bool IsMinVelocityTwiceReached => Velocity.Length() <= 2 * minVelocityMagnitude;

    /// <summary>How much boost is left, 0 to 1.</summary>
    public static float AvailableBoostTimeNormalized => instance.Value.OrNull()?.boostTimeNormalized ?? 1;

    /// <summary>Between which pitches a boost starts.</summary>
    public static Vector2 BoostStartSoundPitch => instance.Value.OrNull()?.boostStartSoundPitch ?? new Vector2(0.95f, 1.05f);

    internal static void RaiseBoostEnd() => Events.Raise(OnBoostEndEvent);

    static Body? Current => instance.Value.OrNull()?.rigid.OrNull();

    internal static void Reset()
    {
        OnBoostEndEvent = null;
        AdditionalEvents.Reset();
    }
}
