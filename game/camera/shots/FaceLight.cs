using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>Who has won looks back at the camera: as it cuts to him, the sun comes round to shine on his face, over a shoulder of whoever looks at him.</summary>
static class FaceLight
{
    /// <summary>Degrees from the way in which one looks to the light's; the first counts on which he stands in no shadow.</summary>
    static readonly float[] asides = [35, -35, 65, -65];

    /// <summary>Seconds of his flight after which he may come to stand; metres up to his face, and to whatever throws a shadow.</summary>
    static readonly float[] later = [0, 0.3f, 0.6f];
    const float Face = 1, Sky = 60;

    static readonly List<RayHit> hits = [];

    public static void Shine(float heading, Vector3 at, Vector3 speed = default)
    {
        var (best, most) = (asides[0], -1);
        foreach (float aside in asides)
        {
            Sun.ShineAlong(heading + aside);
            int lit = later.Count(after => IsLit(at + after * speed with { Y = 0 }));
            if (lit > most)
                (best, most) = (aside, lit);
        }
        Sun.ShineAlong(heading + best);
    }

    static bool IsLit(Vector3 place)
    {
        hits.Clear();
        PhysicsWorld.RaycastAll(place + Face * Vector3.UnitY, -Sun.Current.Way, hits, Sky, triggersToo: false);
        return !hits.Exists(static hit => hit.Body is null);
    }
}
