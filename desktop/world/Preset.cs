using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>What the quality levels mean for the drawing.</summary>
/// <param name="ShadowTaps">1, 4 or 25 readings of the shadow map for each pixel.</param>
/// <param name="Samples">Samples a pixel; with 0, edges are softened afterwards.</param>
sealed record Preset(int ShadowTaps, int Samples, bool HasRim, Fineness Fineness)
{
    /// <summary>Half the width of the square that has shadows, in parts of the distance up to which they are seen.</summary>
    const float Range = 0.6f;

    public static readonly Preset
        Low = new(1, 0, HasRim: false, new(0.0085f, 0.12f)),
        Medium = new(4, 0, HasRim: true, new(0.005f, 0.07f)),
        High = new(25, 4, HasRim: true, new(0.003f, 0.04f));

    /// <summary>High is for graphics cards: without one, the best is what still runs.</summary>
    public static Preset Current => Quality.Level == 0 ? Low : Quality.HasGraphicsCard ? High : Medium;

    /// <summary>Metres from the middle of the shadows to their edge.</summary>
    public float ShadowRange => this == Low ? 45 : Math.Clamp(Quality.ShadowDistance * Range, 30, this == High ? 120 : 70);

    /// <summary>Texels from a place to the farthest that its shadow is read from.</summary>
    public float ShadowReach => ShadowTaps > 4 ? 4 : 2.5f;

    /// <summary>Texels of the shadow map, each way.</summary>
    public int ShadowSize => this == High ? 512 << Math.Clamp(Quality.ShadowResolution, 1, 3) : 2048;
}
