using System.Numerics;
using Tumble.Animation;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Drawing;

/// <summary>How a thing's surface is shaded.</summary>
public enum Surface
{
    /// <summary>Shaded in the colours that the model or shape has.</summary>
    Thing,

    /// <summary>Land: mown stripes, patches, and rock where it is steep, in the colours of the atmosphere.</summary>
    Ground,

    /// <summary>A see-through body.</summary>
    XRay,

    /// <summary>Shows through the see-through body round it.</summary>
    Bone,
}

/// <summary>Shows a mesh where its object is.</summary>
public sealed class MeshRenderer : Renderer, IColoured
{
    /// <summary>Mixed into all its colours, as far as its opacity says: damage, flashes, fades to grey.</summary>
    public Colour tint = Colour.Clear;

    /// <summary>A colour that takes the place of the mesh's own one (its slot "paint"), as far as its opacity says.</summary>
    public Colour paint = Colour.Clear;

    public Surface surface;

    public bool castsShadow = true;

    Mesh? mesh;
    float[] weights = [];
    Mesh? bent;
    bool isBentAnew;
    internal int place = -1;

    [Stored]
    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            if (ReferenceEquals(mesh, value))
                return;
            mesh = value;
            bent = null;
            isBentAnew = Array.Exists(weights, w => w != 0);
            Stage.Refresh(this);
        }
    }

    Colour IColoured.Colour { get => tint; set => tint = value; }

    public override int SlotCount => Math.Max(1, mesh?.Slots.Length ?? 1);

    public override Bounds Bounds => Mesh is null ? new Bounds(Transform.Position, Transform.Position) : Mesh.Bounds.Through(Transform.World);

    /// <summary>What is drawn: the mesh, or this renderer's own copy while a morph is blended in.</summary>
    internal Mesh? Shown
    {
        get
        {
            if (isBentAnew && mesh is not null)
                Bend(mesh);
            return bent ?? mesh;
        }
    }

    /// <summary>How much of a morph is blended in. Weights may pass 1: a dent at 3 is a wreck.</summary>
    public float GetWeight(int morph) => morph < weights.Length ? weights[morph] : 0;

    public void SetWeight(int morph, float weight)
    {
        if (mesh is null || morph < 0 || morph >= mesh.Morphs.Length || GetWeight(morph) == weight)
            return;
        if (weights.Length <= morph)
            Array.Resize(ref weights, mesh.Morphs.Length);
        weights[morph] = weight;
        isBentAnew = true;
        Stage.Refresh(this);
    }

    /// <summary>By the morph's name; a mesh without it is left as it is.</summary>
    public void SetWeight(string morph, float weight) =>
        SetWeight(Array.FindIndex(mesh?.Morphs ?? [], m => m.Name == morph), weight);

    protected internal override void OnEnabled() => Stage.Add(this);
    protected internal override void OnDisabled() => Stage.Remove(this);

    void Bend(Mesh from)
    {
        isBentAnew = false;
        bent ??= new Mesh(from.Name, [.. from.Vertices], from.Indices) { Slots = from.Slots };
        MeshMorph.Blend(from, weights, bent.Vertices);
        bent.Changed();
    }
}
