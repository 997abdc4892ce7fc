using System.Numerics;
using Tumble.Maths;

namespace Tumble.Drawing.Import;

/// <summary>
/// How open each vertex is to the sky: short rays against the triangles round it, and the ground below. It makes plain shapes look rich.
/// </summary>
static class Openness
{
    const int Rays = 48;

    /// <summary>What a far twin gets all over: nobody sees its corners.</summary>
    const float OfTwins = 0.86f;

    /// <summary>What lies in the closest corner may come off one day, and then it is seen.</summary>
    const float Darkest = 0.35f;

    static readonly Vector3[] directions = MakeDirections();

    /// <summary>
    /// Parts that stay in place darken each other; those that turn or bend (wheels, limbs) only themselves. A model that stands on the
    /// ground is darkened by it.
    /// </summary>
    public static Model Bake(Model model)
    {
        var poses = model.GetPoses();
        bool isLimbed = model.Parts.Any(p => p.Parent >= 0);
        var still = Enumerable.Range(0, poses.Length).Where(i => model.Parts[i].Mesh is not null && !isLimbed && !Turns(model.Parts[i])).ToList();
        var bounds = model.GetBounds();
        if (bounds.IsEmpty)
            return model;
        bool standsOnGround = !isLimbed && bounds.Min.Y is > -0.05f and < 0.3f;
        float reach = Math.Clamp(bounds.Size.Y * 0.3f, 0.2f, 1.6f);
        if (still.Count > 0)
            Bake([.. still.Select(i => (model.Parts[i].Mesh!, poses[i]))], reach, standsOnGround);
        for (int i = 0; i < poses.Length; i++)
            if (model.Parts[i].Mesh is { } mesh && !still.Contains(i))
                Bake([(mesh, Matrix4x4.Identity)], reach, isOnGround: false);
        return model;
    }

    public static Model SetForTwin(Model model)
    {
        foreach (var part in model.Parts)
            foreach (ref var vertex in (part.Mesh?.Vertices ?? []).AsSpan())
                vertex.SetOpen(OfTwins);
        return model;
    }

    static bool Turns(ModelPart part) => part.Name.StartsWith("Wheel", StringComparison.Ordinal);

    static void Bake((Mesh Mesh, Matrix4x4 Pose)[] parts, float reach, bool isOnGround)
    {
        var triangles = new TriangleTree(parts);
        foreach (var (mesh, pose) in parts)
        {
            Parallel.For(0, mesh.Vertices.Length, i =>
            {
                ref var vertex = ref mesh.Vertices[i];
                var normal = Vectors.Unit(Vector3.TransformNormal(vertex.NormalVector, pose));
                vertex.SetOpen(Measure(triangles, Vector3.Transform(vertex.Position, pose) + normal * 0.012f, normal, reach, isOnGround));
            });
        }
    }

    static float Measure(TriangleTree triangles, Vector3 from, Vector3 normal, float reach, bool isOnGround)
    {
        var side = Vectors.Unit(Vector3.Cross(MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, normal));
        var other = Vector3.Cross(normal, side);
        float open = 0;
        foreach (var d in directions)
        {
            var way = side * d.X + other * d.Y + normal * d.Z;
            float free = triangles.Hit(from, way, reach);
            if (isOnGround && way.Y < -1e-4f)
                free = MathF.Min(free, MathF.Max(0, -from.Y / way.Y));
            open += MathF.Min(1, free / reach);
        }
        return MathF.Max(Darkest, MathF.Pow(open / Rays, 0.9f));
    }

    /// <summary>Spread over the half ball above a surface as light falls in: more from straight above.</summary>
    static Vector3[] MakeDirections()
    {
        var made = new Vector3[Rays];
        for (int i = 0; i < Rays; i++)
        {
            float u = (i + 0.5f) / Rays, r = MathF.Sqrt(u), a = i * 2.399963f;   // the golden angle
            made[i] = new Vector3(r * MathF.Cos(a), r * MathF.Sin(a), MathF.Sqrt(1 - u));
        }
        return made;
    }
}
