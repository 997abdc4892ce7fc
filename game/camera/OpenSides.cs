using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>From which sides little stands before who lies there: a wall at the eye would fill half of the picture, though it doesn't hide him.</summary>
sealed class OpenSides
{
    /// <summary>Degrees from one side to the next.</summary>
    public const int Step = 20;

    /// <summary>Places round him that one should see: metres to the right and up.</summary>
    static readonly Vector2[] places = [new(0, 0.3f), new(-0.7f, 0.3f), new(0.7f, 0.3f), new(-1.4f, 0.6f), new(1.4f, 0.6f), new(0, 1.2f), new(-0.9f, 1.2f), new(0.9f, 1.2f)];

    /// <summary>Metres before those places from which on something is before them.</summary>
    const float Before = 0.4f;

    readonly float[] covered = new float[360 / Step];
    readonly List<RayHit> hits = [];

    /// <summary>The share of those places that something covers, from that side.</summary>
    public float Covered(int turn) => covered[turn / Step];

    /// <param name="offset">From the rig to the camera, along the axes of the rig, and how the rig is turned at 0 degrees.</param>
    public void Look(Vector3 middle, Vector3 offset, Vector3 turned)
    {
        for (int i = 0; i < covered.Length; i++)
        {
            var toEye = Vector3.Transform(offset, Angles.ToTurn(turned + new Vector3(0, i * Step, 0)));
            var right = Vectors.Unit(Vector3.Cross(Vector3.UnitY, toEye));
            int count = 0;
            foreach (var place in places)
                count += IsCovered(middle + place.X * right + place.Y * Vector3.UnitY, middle + toEye) ? 1 : 0;
            covered[i] = (float)count / places.Length;
        }
    }

    bool IsCovered(Vector3 place, Vector3 eye)
    {
        var way = eye - place;
        var start = Before * Vectors.Unit(way);
        hits.Clear();
        PhysicsWorld.RaycastAll(place + start, way - start, hits, (way - start).Length(), triggersToo: false);
        return hits.Exists(static hit => RagdollController.Ins?.Owns(hit.Object) != true);
    }
}
