using System.Numerics;
using System.Runtime.InteropServices;
using Tumble.Maths;

namespace Tumble.Drawing;

/// <summary>
/// One corner of a triangle: 24 bytes as the graphics card gets them. Colour and surface stand in the vertex, so that any two things
/// can share a draw.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    /// <summary>Added to the number of a slot that holds the thing's own colour, the one that changes when it is repainted.</summary>
    public const int PaintSlot = 32;

    const int SlotMask = 31;

    public Vector3 Position;

    /// <summary>Four signed bytes: x, y, z, and the number of the material slot, 0 to 31.</summary>
    public uint Normal;

    /// <summary>Red first, as shown on the screen. Triangles that aren't opaque are drawn last, as glass.</summary>
    public uint Colour;

    /// <summary>Four bytes: gloss, metal, glow, and openness (255 in the open, less in corners).</summary>
    public uint Surface;

    public Vertex(Vector3 position, Vector3 normal, Colour colour, float gloss = 0.2f, float metal = 0, float glow = 0, float open = 1, int slot = 0)
    {
        Position = position;
        Normal = PackNormal(normal, slot);
        Colour = colour.ToRgba();
        Surface = new Colour(gloss, metal, glow, open).ToRgba();
    }

    public static uint PackNormal(Vector3 n, int slot) => Signed(n.X) | Signed(n.Y) << 8 | Signed(n.Z) << 16 | (uint)slot << 24;

    public readonly Vector3 NormalVector => new((sbyte)Normal / 127f, (sbyte)(Normal >> 8) / 127f, (sbyte)(Normal >> 16) / 127f);
    public readonly int Slot => (int)(Normal >> 24 & SlotMask);
    internal readonly bool IsGlass => Colour >> 24 < 255;
    internal readonly bool Shines => (byte)Surface > 127;

    /// <summary>It looks the other way.</summary>
    internal readonly Vertex TurnedOver => this with { Normal = PackNormal(-NormalVector, 0) | Normal & 0xFF000000 };

    public void SetNormal(Vector3 n) => Normal = PackNormal(n, 0) | Normal & 0xFF000000;

    public void SetOpen(float open) => Open = (byte)(Math.Clamp(open, 0, 1) * 255 + 0.5f);

    /// <summary>Openness as it is stored.</summary>
    internal byte Open { readonly get => (byte)(Surface >> 24); set => Surface = Surface & 0xFFFFFF | (uint)value << 24; }

    static uint Signed(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
}
