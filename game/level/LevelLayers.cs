using Tumble.Physics;

namespace Hurtle;

/// <summary>Which layers of a level don't meet.</summary>
static class LevelLayers
{
    /// <summary>Vehicles sink into what lies on "ignoreCarCollisions"; for drivers and all else it is solid.</summary>
    public static void Separate() => PhysicsWorld.LayersCollide(RearWheelDrive.CarLayerValue, Layers.Named("ignoreCarCollisions"), false);
}
