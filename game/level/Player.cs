using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// Is this the player? Each thing in a level has its own idea of that, and content relies on the differences: so each test has a name here.
/// </summary>
static class Player
{
    /// <summary>The vehicle of this run, once it is there.</summary>
    public static IVehicle? Vehicle => NewCarCounterManager.Instance?.CarScript;

    /// <summary>The vehicle to which a collider belongs.</summary>
    public static IVehicle? VehicleOf(Collider collider) => collider.Object.InParents<IVehicle>();

    /// <summary>The driver to whom it belongs, in his seat or on his way.</summary>
    public static RagdollController? RiderOf(Collider collider) => collider.Object.InParents<RagdollController>();

    /// <summary>The body of what is played that hits with it: of a driver who has left his vehicle, his own.</summary>
    public static Body? BodyOf(Collider collider) =>
        Played.Of(collider) is { } played ? played.Body.OrNull() : RiderOf(collider)?.ragdollMainRigid.OrNull();

    /// <summary>The layer by which levels know the player's vehicle.</summary>
    public static int VehicleLayer => Layers.Named("Vehicle");

    /// <summary>The collider is on the layer of vehicles, as loose parts and cargo may be too.</summary>
    public static bool IsOnVehicleLayer(Collider collider) => collider.Object.Layer == VehicleLayer;

    /// <summary>The collider is the trigger round a vehicle, or round a hero without one, by which figures and many zones know the player.</summary>
    public static bool IsBumper(Collider collider) => collider.Object.Layer == Layers.Named("Car");

    /// <summary>Where the player is: a vehicle whose driver is still aboard, or which has none; and the driver, once he is out.</summary>
    public static bool IsHimself(Collider collider) =>
        VehicleOf(collider) is { } vehicle && vehicle.Driver is not { ragdollEnabled: true } || RiderOf(collider) is not null;

    /// <summary>A limb of the driver, also of one who lost it.</summary>
    public static bool IsLimb(Collider collider) => collider.Object.InParents<RagdollSoundController>() is not null;

    /// <summary>The collider's own object is marked as one that sets props off.</summary>
    public static bool IsMarked(Collider collider) => collider.Object.Get<AffectOnKinematicRigids>() is not null;
}
