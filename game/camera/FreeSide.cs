using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>Finds the side from which nothing hides what came to rest.</summary>
static class FreeSide
{
    /// <summary>Degrees round it: the first are the best.</summary>
    static readonly float[] sides = [0, 20, -20, 40, -40, 65, -65, 90, -90, 130, -130, 180];

    static readonly List<RayHit> inSight = [];

    /// <param name="subject">It and all its parts hide nothing.</param>
    /// <param name="at">Its middle.</param>
    /// <param name="toEye">From there to the camera, at 0 degrees.</param>
    /// <param name="radius">Metres that are kept clear round the line of sight.</param>
    /// <returns>Degrees by which to turn the way to the eye; 0 if all sides are blocked.</returns>
    public static float Of(Body subject, Vector3 at, Vector3 toEye, float radius)
    {
        foreach (float side in sides)
        {
            inSight.Clear();
            var way = Vector3.Transform(toEye, Angles.ToTurn(0, side, 0));
            PhysicsWorld.SphereCastAll(at, radius, way, inSight, way.Length() + radius, triggersToo: false);
            if (inSight.TrueForAll(hit => hit.Object.IsBelow(subject.Object)))
                return side;
        }
        return 0;
    }
}
