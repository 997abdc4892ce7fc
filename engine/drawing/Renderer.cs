using Tumble.Objects;

namespace Tumble.Drawing;

/// <summary>Something that can be seen while it is on.</summary>
public abstract class Renderer : Component
{
    [Stored] Material?[] materials = [];
    bool[] isOwn = [];

    /// <summary>The box in the world that holds it, also while it isn't shown.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>How many materials it can have.</summary>
    public virtual int SlotCount => 1;

    internal ReadOnlySpan<Material?> MaterialsInUse => materials;

    /// <summary>The materials as they are, by slot; null where the mesh looks as it was made. Assign the whole list to change it.</summary>
    public Material?[] SharedMaterials
    {
        get
        {
            var copy = new Material?[SlotCount];
            materials.AsSpan(0, Math.Min(materials.Length, copy.Length)).CopyTo(copy);
            return copy;
        }
        set
        {
            materials = [.. value];
            isOwn = new bool[value.Length];
        }
    }

    /// <summary>The materials as this renderer's own: the first reading makes copies. What is assigned counts as own, also if others hold it too.</summary>
    public Material[] Materials
    {
        get
        {
            var own = new Material[SlotCount];
            for (int slot = 0; slot < own.Length; slot++)
                own[slot] = OwnMaterial(slot);
            return own;
        }
        set
        {
            materials = [.. value];
            isOwn = new bool[value.Length];
            Array.Fill(isOwn, true);
        }
    }

    /// <summary>The material of the first slot, see <see cref="Materials"/>.</summary>
    public Material Material
    {
        get => OwnMaterial(0);
        set
        {
            MakeRoom(1);
            materials[0] = value;
            isOwn[0] = true;
        }
    }

    /// <summary>This renderer's own material for a slot, see <see cref="Materials"/>.</summary>
    public Material OwnMaterial(int slot)
    {
        MakeRoom(slot + 1);
        if (isOwn[slot] && materials[slot] is { } own)
            return own;
        isOwn[slot] = true;
        return materials[slot] = materials[slot]?.Copy() ?? new Material();
    }

    void MakeRoom(int slots)
    {
        if (materials.Length < slots)
            Array.Resize(ref materials, slots);
        if (isOwn.Length < materials.Length)
            Array.Resize(ref isOwn, materials.Length);
    }
}
