using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>What the quality levels mean for the drawing.</summary>
/// <param name="ShadowTaps">1, 4 or 25 readings of the shadow map for each pixel.</param>
/// <param name="Samples">Samples a pixel; with 0, edges are softened afterwards.</param>
sealed record Preset(int ShadowSize, int ShadowTaps, float ShadowRange, int Samples, bool HasRim, Fineness Fineness)
{
    public static readonly Preset
        Low = new(2048, 4, 45, 0, HasRim: false, new(0.0085f, 0.12f)),
        Medium = new(2048, 4, 70, 0, HasRim: true, new(0.005f, 0.07f)),
        High = new(2048, 25, 70, 4, HasRim: true, new(0.003f, 0.04f));

    /// <summary>High is for graphics cards: without one, the best is what still runs.</summary>
    public static Preset Current => Quality.Level == 0 ? Low : Quality.HasGraphicsCard ? High : Medium;
}
