using System.Numerics;
using System.Runtime.InteropServices;
using Tumble.Maths;

namespace Tumble.Drawing;

/// <summary>One thing of a group: 64 bytes as the graphics card gets them.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Instance
{
    /// <summary>The pose: each row gives one coordinate of the world.</summary>
    public Vector4 Row0, Row1, Row2;

    /// <summary>
    /// A colour, and how far it takes the place of the mesh's: all over if positive, only on the thing's own paint if negative. In groups
    /// with materials, the first number is the row of its slots.
    /// </summary>
    public Vector4 Tint;
}

/// <summary>In which way a group is drawn.</summary>
public enum Shading
{
    Thing,

    /// <summary>With a row of <see cref="SlotLook"/> for each instance.</summary>
    WithMaterials,
    Ground,

    /// <summary>As <see cref="WithMaterials"/>, but one sees through it.</summary>
    Faded,
    XRay,
    Bone,
}

/// <summary>How a slot of an instance changes the mesh's colour c: to c * Scale + Add; the last numbers are opacity and glow.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct SlotLook(Vector4 Scale, Vector4 Add);

/// <summary>Instances that share a mesh and can be drawn at once: <paramref name="Count"/> of them from <paramref name="First"/> on.</summary>
/// <param name="Distance">Metres from the eye to the middle of the nearest one. Infinite without an eye, and for what one sees through.</param>
public readonly record struct DrawGroup(Mesh Mesh, Shading Shading, int First, int Count, float Distance = float.PositiveInfinity);

/// <summary>Which things are worth drawing, and how finely.</summary>
/// <param name="Smallest">Leaves out what is smaller, in parts of half the picture's height.</param>
/// <param name="PlainBelow">What is smaller is drawn as its plain twin.</param>
public readonly record struct Fineness(float Smallest, float PlainBelow)
{
    /// <summary>What is up to so many times larger than plain twins has forms with fewer triangles.</summary>
    public const float FormsBelow = 3;

    /// <summary>Draws more things as their plain twins, but leaves no more out: what a level has to offer is to be seen from afar.</summary>
    public Fineness PlainerBy(float factor) => this with { PlainBelow = PlainBelow * factor };
}

/// <summary>
/// The meshes that a view needs, grouped so that few draws are enough. Built anew for each picture; once its lists have grown, that
/// allocates nothing.
/// </summary>
public sealed class DrawList
{
    /// <summary>Slots that an instance with materials can tell apart.</summary>
    public const int SlotsInRow = 16;

    readonly Dictionary<(Mesh, Shading), int> groupOf = [];
    readonly List<DrawGroup> groups = [];
    readonly List<(int Group, Instance Instance)> found = [];
    readonly List<SlotLook> slots = [];
    Instance[] instances = new Instance[256];

    public ReadOnlySpan<DrawGroup> Groups => CollectionsMarshal.AsSpan(groups);
    public ReadOnlySpan<Instance> Instances => instances.AsSpan(0, found.Count);

    /// <summary>Rows of <see cref="SlotsInRow"/>, for the instances with materials.</summary>
    public ReadOnlySpan<SlotLook> Slots => CollectionsMarshal.AsSpan(slots);

    /// <summary>To be called once, before the lists of a picture are built: notices what has moved.</summary>
    public static void BeginPicture() => Stage.BeginPicture();

    /// <summary>Changes whenever something was added to the world.</summary>
    public static int Arrivals => Stage.Arrivals;

    /// <summary>
    /// Gathers all that a camera sees, the nearest groups first: what they hide needn't be coloured. Without a graphics card, that saves a
    /// quarter of the work.
    /// </summary>
    public void Build(in View view, Fineness fineness)
    {
        Clear();
        foreach (ref readonly var thing in Stage.Things)
        {
            if (thing.Mesh is not { } mesh || !view.Sees(thing.Centre, thing.Radius))
                continue;
            float distance = Vector3.Distance(thing.Centre, view.Eye), zoom = view.IsFlat ? view.Zoom : view.Zoom / distance;
            if (thing.Radius * zoom < fineness.Smallest)
                continue;
            Add(thing, Form(mesh, thing.WholeRadius * zoom, fineness));
            ref var group = ref CollectionsMarshal.AsSpan(groups)[found[^1].Group];
            if (group.Shading < Shading.Faded)
                group = group with { Distance = MathF.Min(group.Distance, distance) };
        }
        Arrange();
        groups.Sort(static (a, b) => a.Distance.CompareTo(b.Distance) is not 0 and var order ? order : a.First.CompareTo(b.First));   // limbs of an X-ray keep their order
    }

    static Mesh Form(Mesh mesh, float size, Fineness fineness)
    {
        bool isPlain = size < fineness.PlainBelow && mesh.Far is not null;
        var whole = isPlain ? mesh.Far! : mesh;
        float below = fineness.PlainBelow * (isPlain ? 1 : Fineness.FormsBelow);
        int forms = 0;
        for (; forms < whole.Plainer.Length && size < below; below /= 2)
            forms++;
        return forms == 0 ? whole : whole.Plainer[forms - 1];
    }

    /// <summary>Gathers all that stands in the water.</summary>
    /// <param name="view">Straight down on the water.</param>
    /// <param name="isLoose">What may be elsewhere in a moment, though it hasn't moved since it came.</param>
    public void BuildWaterline(in View view, float height, Predicate<MeshRenderer> isLoose)
    {
        Clear();
        foreach (ref readonly var thing in Stage.Things)
            if (thing.Mesh is { } mesh && MathF.Abs(thing.Centre.Y - height) < thing.Radius && view.Sees(thing.Centre, thing.Radius) && Stage.Stands(thing) && !isLoose(thing.Renderer))
                Add(thing, mesh, Shading.Thing, Vector4.Zero);
        Arrange();
    }

    void Add(in Stage.Thing thing, Mesh mesh)
    {
        var renderer = thing.Renderer;
        if (renderer.surface != Surface.Thing)
            Add(thing, mesh, ShadingOf(renderer.surface), Tint(renderer));
        else if (renderer.MaterialsInUse.Length > 0 && AddSlots(renderer, out bool isFaded))
            Add(thing, mesh, isFaded ? Shading.Faded : Shading.WithMaterials, new Vector4(slots.Count / SlotsInRow - 1, 0, 0, 0));
        else
            Add(thing, mesh, Shading.Thing, Tint(renderer));
    }

    internal void Add(in Stage.Thing thing, Mesh mesh, Shading shading, Vector4 tint)
    {
        ref int place = ref CollectionsMarshal.GetValueRefOrAddDefault(groupOf, (mesh, shading), out bool isKnown);
        if (!isKnown)
        {
            place = groups.Count;
            groups.Add(new DrawGroup(mesh, shading, 0, 0));
        }
        groups[place] = groups[place] with { Count = groups[place].Count + 1 };
        found.Add((place, new Instance { Row0 = thing.Row0, Row1 = thing.Row1, Row2 = thing.Row2, Tint = tint }));
    }

    static Shading ShadingOf(Surface surface) => surface switch
    {
        Surface.Ground => Shading.Ground,
        Surface.XRay => Shading.XRay,
        Surface.Bone => Shading.Bone,
        _ => Shading.Thing,
    };

    static Vector4 Tint(MeshRenderer renderer) => renderer.tint.A > 0 ? renderer.tint.ToVector()
        : renderer.paint.A > 0 ? renderer.paint.WithAlpha(-renderer.paint.A).ToVector() : default;

    /// <summary>Writes a row for the renderer's slots, if any of its materials changes the look.</summary>
    bool AddSlots(MeshRenderer renderer, out bool isFaded)
    {
        isFaded = false;
        bool isPlain = true;
        foreach (var material in renderer.MaterialsInUse)
        {
            isPlain &= material is null || material.IsPlain;
            isFaded |= material is { colour.A: < 1 };
        }
        if (isPlain)
            return false;
        for (int slot = 0; slot < SlotsInRow; slot++)
            slots.Add(Look(renderer, slot < renderer.MaterialsInUse.Length ? renderer.MaterialsInUse[slot] : null, slot));
        return true;
    }

    static SlotLook Look(MeshRenderer renderer, Material? material, int slot)
    {
        var scale = Vector3.One;
        var add = Vector3.Zero;
        if (renderer.paint.A > 0 && renderer.Mesh!.PaintSlot == slot)
            Mix(renderer.paint);
        if (material is not null)
        {
            Mix(material.paint);
            var colour = new Vector3(material.colour.R, material.colour.G, material.colour.B);
            scale *= colour;
            add *= colour;
        }
        Mix(renderer.tint);
        return new SlotLook(new Vector4(scale, material?.colour.A ?? 1), new Vector4(add, material?.glow ?? 0));

        void Mix(Colour other)
        {
            scale *= 1 - other.A;
            add = Vector3.Lerp(add, new Vector3(other.R, other.G, other.B), other.A);
        }
    }

    internal void Clear()
    {
        groupOf.Clear();
        groups.Clear();
        found.Clear();
        slots.Clear();
    }

    /// <summary>Puts the instances of each group side by side.</summary>
    internal void Arrange()
    {
        if (instances.Length < found.Count)
            instances = new Instance[found.Count * 2];
        var groups = CollectionsMarshal.AsSpan(this.groups);
        int first = 0;
        foreach (ref var group in groups)
        {
            int count = group.Count;
            group = group with { First = first, Count = 0 };
            first += count;
        }
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(found))
        {
            ref var group = ref groups[item.Group];
            instances[group.First + group.Count] = item.Instance;
            group = group with { Count = group.Count + 1 };
        }
    }
}
