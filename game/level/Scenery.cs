using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>What stands still in a level: ground, walls, houses.</summary>
static class Scenery
{
    /// <summary>Whether any of it lies on the straight way from one place to another, and where first.</summary>
    public static bool IsBetween(Vector3 from, Vector3 to, out RayHit first)
    {
        var hits = new List<RayHit>();
        PhysicsWorld.RaycastAll(from, to - from, hits, Vector3.Distance(from, to), triggersToo: false);
        int at = hits.FindIndex(static hit => hit.Body is null);
        first = at < 0 ? default : hits[at];
        return at >= 0;
    }
}
