using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>Finds the side from which nothing hides what came to rest: neither what one would run into, nor flags and arches, through which one drives.</summary>
static class FreeSide
{
    /// <summary>Degrees round it: the first are the best.</summary>
    static readonly float[] sides = [0, 20, -20, 40, -40, 65, -65, 90, -90, 130, -130, 180];

    /// <summary>Lines of sight, in radii from the middle one: right and up.</summary>
    static readonly Vector2[] lines = [new(0, 0), new(-1, 0), new(1, 0), new(-2, 0), new(2, 0), new(-1, 1), new(1, 1), new(0, 1), new(0, -1)];

    /// <summary>Where else nothing should stand before the eye: it would fill half the picture. Ahead and to the right, in parts of the way to it.</summary>
    static readonly Vector2[] beside = [new(0.4f, -0.4f), new(0.4f, -0.2f), new(0.4f, 0.2f), new(0.4f, 0.4f)];

    /// <summary>As many lines it is worth that nothing is near behind it.</summary>
    const int Backdrop = 2;

    /// <summary>Metres from its middle within which it lies among things.</summary>
    const float Among = 2;

    static readonly List<RayHit> inSight = [];
    static readonly List<MeshRenderer> things = [];

    /// <param name="subject">It and all its parts hide nothing.</param>
    /// <param name="at">Its middle.</param>
    /// <param name="toEye">From there to the camera, at 0 degrees.</param>
    /// <param name="radius">Metres that are kept clear round the line of sight.</param>
    /// <param name="behind">Metres behind it in which nothing solid should be: it stands out from what is further away.</param>
    /// <returns>Degrees by which to turn the way to the eye: to the first side without something solid on which least is before it; 0 if there is none.</returns>
    public static float Of(Body subject, Vector3 at, Vector3 toEye, float radius, float behind = 0)
    {
        FindThings(subject, at, toEye.Length() + radius);
        var (best, least) = (0f, int.MaxValue);
        foreach (float side in sides)
        {
            var way = Vector3.Transform(toEye, Angles.ToTurn(0, side, 0));
            if (!IsOpen(subject, at, way, radius))
                continue;
            int covered = CountCovered(at, way, radius);
            if (behind > 0 && !IsOpen(subject, at, -behind * Vectors.Unit(way.WithY(0)), radius))
                covered += Backdrop;
            if (covered >= least)
                continue;
            (best, least) = (side, covered);
            if (covered == 0)
                break;
        }
        things.Clear();
        return best;
    }

    static bool IsOpen(Body subject, Vector3 at, Vector3 way, float radius)
    {
        inSight.Clear();
        PhysicsWorld.SphereCastAll(at, radius, way, inSight, way.Length() + radius, triggersToo: false);
        return inSight.TrueForAll(hit => hit.Object.IsBelow(subject.Object));
    }

    /// <summary>How many of the lines end before the eye.</summary>
    static int CountCovered(Vector3 at, Vector3 way, float radius)
    {
        int covered = 0;
        var ahead = Vector3.Normalize(way);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ahead));
        foreach (var line in lines)
        {
            var aside = (line.X * right + line.Y * Vector3.UnitY) * radius;
            covered += IsCovered(at + aside + ahead * Among, at + aside + way);
        }
        foreach (var line in beside)
            covered += IsCovered(at + way * (1 - line.X) + right * (line.Y * way.Length()), at + way);
        return covered;
    }

    static int IsCovered(Vector3 from, Vector3 eye)
    {
        foreach (var thing in things)
            if (thing.Covers(from, eye))
                return 1;
        return 0;
    }

    /// <summary>All that is drawn near by, but for the ground, which is solid.</summary>
    static void FindThings(Body subject, Vector3 at, float reach)
    {
        var near = new Bounds(at - new Vector3(reach), at + new Vector3(reach));
        foreach (var thing in Find.All<MeshRenderer>())
            if (thing is { IsOn: true, surface: Surface.Thing } && thing.Bounds.Meets(near) && !thing.Object.IsBelow(subject.Object))
                things.Add(thing);
    }
}
