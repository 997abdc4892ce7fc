using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>What moves in real time while the game runs slowly hits too hard, so movers ask whether anything can run into them.</summary>
static class Solid
{
    /// <summary>There is a solid collider on the thing or below it.</summary>
    public static bool Has(SceneObject thing) => thing.AllInChildren<Collider>().Exists(static c => !c.IsTrigger);
}
