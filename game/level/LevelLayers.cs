using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Which layers of a level don't meet.</summary>
static class LevelLayers
{
    static readonly string[] RiderLayers = ["Ragdoll0", "Ragdoll1"];

    /// <summary>Vehicles sink into what lies on "ignoreCarCollisions"; for drivers and all else it is solid.</summary>
    public static void Separate()
    {
        PhysicsWorld.BounceThreshold = 1;   // a contraption of the last level may have changed it
        PhysicsWorld.LayersCollide(Player.VehicleLayer, Layers.Named("ignoreCarCollisions"), false);
        foreach (string riders in RiderLayers)   // who still sat on his vehicle as the last run ended left them apart
            PhysicsWorld.LayersCollide(Layers.Named(riders), Layers.Named("Car"), true);
    }
}
