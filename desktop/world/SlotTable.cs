using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>What materials make of the slots of meshes, where the shaders look it up: a row for each instance that has any.</summary>
sealed unsafe class SlotTable
{
    const uint Unit = 0;

    Texture? rows;

    public void Load(ReadOnlySpan<SlotLook> slots)
    {
        int count = slots.Length / DrawList.SlotsInRow;
        if (count == 0 && rows is not null)
            return;
        GL.ActiveTexture(GL.Texture0 + Unit);   // a new texture comes up in the active unit, which may be somebody else's
        if (rows is null || rows.Height < count)
        {
            rows?.Dispose();
            rows = new Texture(DrawList.SlotsInRow * 2, (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(1, count)), TextureFormat.RgbaFloat, isSmooth: false);
        }
        rows.Bind((int)Unit);
        if (count > 0)
            rows.Set(0, 0, rows.Width, count, slots);
    }

    public void Bind() => rows?.Bind((int)Unit);
}
