using System.Numerics;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>
/// All meshes that are switched on, side by side in memory, with what drawing needs to know of each. Once a picture it looks which of
/// them have moved.
/// </summary>
static class Stage
{
    /// <summary>Pictures after which a thing that doesn't move counts as standing.</summary>
    const int UntilItStands = 30;

    /// <summary>A mesh as it stands in the world.</summary>
    public struct Thing
    {
        public MeshRenderer Renderer;
        public Transform Transform;
        public Mesh? Mesh;
        public Vector3 Centre;
        public float Radius;

        /// <summary>The radius of the whole model to which the mesh belongs.</summary>
        public float WholeRadius;

        public Vector4 Row0, Row1, Row2;
        public int PoseVersion;
        public int MovedAt;

        /// <summary>The shadow maps that keep its shadow, a bit each.</summary>
        public byte KeptShadows;
    }

    static Thing[] things = new Thing[256];
    static int count, picture;

    static Stage() => Loop.WasReset += Reset;

    public static Span<Thing> Things => things.AsSpan(0, count);

    /// <summary>Counts the things that came.</summary>
    public static int Arrivals { get; private set; }

    /// <summary>The shadow maps that keep the shadow of something that has moved or gone since, a bit each.</summary>
    public static byte WrongShadows { get; set; }

    public static void Add(MeshRenderer renderer)
    {
        if (renderer.place >= 0)
            return;
        if (count == things.Length)
            Array.Resize(ref things, count * 2);
        Arrivals++;
        renderer.place = count;
        things[count++] = new Thing { Renderer = renderer, Transform = renderer.Transform, PoseVersion = -1, MovedAt = picture - UntilItStands };
    }

    public static void Remove(MeshRenderer renderer)
    {
        int place = renderer.place;
        if (place < 0)
            return;
        renderer.place = -1;
        WrongShadows |= things[place].KeptShadows;
        if (place != --count)
        {
            things[place] = things[count];
            things[place].Renderer.place = place;
        }
        things[count] = default;
    }

    /// <summary>The renderer shows another mesh.</summary>
    public static void Refresh(MeshRenderer renderer)
    {
        if (renderer.place >= 0)
            things[renderer.place].PoseVersion = -1;
    }

    /// <summary>Brings all poses up to date.</summary>
    public static void BeginPicture()
    {
        picture++;
        foreach (ref var thing in Things)
        {
            int version = thing.Transform.Version;
            if (version != thing.PoseVersion)
                Move(ref thing, version);
        }
    }

    public static bool Stands(in Thing thing) => picture - thing.MovedAt >= UntilItStands;

    static void Move(ref Thing thing, int version)
    {
        if (thing.PoseVersion >= 0)
            thing.MovedAt = picture;
        WrongShadows |= thing.KeptShadows;
        thing.PoseVersion = version;
        thing.Mesh = thing.Renderer.Shown;
        if (thing.Mesh is not { } mesh)
            return;
        var m = thing.Transform.World;
        if (m.GetDeterminant() < 0)
            thing.Mesh = mesh.TurnedOver;
        thing.Row0 = new(m.M11, m.M21, m.M31, m.M41);
        thing.Row1 = new(m.M12, m.M22, m.M32, m.M42);
        thing.Row2 = new(m.M13, m.M23, m.M33, m.M43);
        thing.Centre = Vector3.Transform(mesh.Bounds.Centre, m);
        float scale = LargestScale(m);
        thing.Radius = mesh.Bounds.Size.Length() / 2 * scale;
        thing.WholeRadius = mesh.WholeRadius * scale;
    }

    static float LargestScale(in Matrix4x4 m) => MathF.Sqrt(MathF.Max(new Vector3(m.M11, m.M12, m.M13).LengthSquared(),
        MathF.Max(new Vector3(m.M21, m.M22, m.M23).LengthSquared(), new Vector3(m.M31, m.M32, m.M33).LengthSquared())));

    static void Reset()
    {
        Array.Clear(things, 0, count);
        count = picture = 0;
        WrongShadows = byte.MaxValue;
    }
}
