using System.Numerics;
using System.Runtime.CompilerServices;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>Draws the groups of a list: one draw each.</summary>
sealed unsafe class ThingPass(GpuMeshes meshes)
{
    readonly GpuBuffer instances = new(GL.ArrayBuffer);
    readonly SlotTable slots = new();

    /// <summary>Puts the list's instances on the card. All draws until the next call take theirs from it.</summary>
    public void Load(DrawList list)
    {
        instances.Set(list.Instances);
        slots.Load(list.Slots);
    }

    /// <summary>Draws the opaque triangles of a group, or its glass.</summary>
    public void Draw(in DrawGroup group, bool glass = false)
    {
        int first = glass ? group.Mesh.OpaqueIndices : 0;
        int count = (glass ? group.Mesh.Indices.Length : group.Mesh.OpaqueIndices) - first;
        if (count == 0)
            return;
        if (group.Shading is Shading.WithMaterials or Shading.Faded)
            slots.Bind();
        meshes.Bind(group.Mesh);
        instances.Bind();
        int stride = Unsafe.SizeOf<Instance>();
        for (uint row = 0; row < 4; row++)
            VertexArray.Input(4 + row, 4, GL.Float, stride, group.First * stride + (int)row * sizeof(Vector4), perInstance: true);
        GL.DrawElementsInstanced(GL.Triangles, count, GL.UnsignedInt, first * sizeof(int), group.Count);
    }
}
