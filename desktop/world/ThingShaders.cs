/*
 * Makes variants of one shader source by passing it different defines, and keeps each in a table
 * so that it is made only once. Drawing code calls Use or UseForGlass, which make a missing
 * variant on the spot and so may hold up that picture. To avoid this, the renderer calls the two
 * UseNew methods while idle: each makes at most one variant a call and returns its shading, for a
 * draw that readies it.
 */
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>
/// The shaders of one quality preset, each made when it is first needed. Without a card, each line of them costs time wherever it isn't needed:
/// so what neither shines nor stands in a lamp's light has shaders without both.
/// </summary>
sealed class ThingShaders(Preset preset)
{
    /// <summary>
    /// A pair missing here still works, but is made only when something is first drawn with it.
    /// </summary>
    static readonly (Shading Shading, bool Shines)[] opaque =
        [(Shading.Thing, false), (Shading.Thing, true), (Shading.Ground, false), (Shading.WithMaterials, false), (Shading.WithMaterials, true)];

    static readonly Shading[] seeThrough = [Shading.Faded, Shading.XRay, Shading.Bone];

    readonly Shader?[,,] byShading = new Shader?[Enum.GetValues<Shading>().Length, 2, 2];
    readonly Shader?[] glass = new Shader?[2];
    SeaSurface? sea;

    string ShadowTaps => $"SHADOW_TAPS {preset.ShadowTaps}";

    /// <summary>
    /// Presets with 4 taps or fewer give the sea a single one; 5 or more are passed on as they are.
    /// </summary>
    public SeaSurface Sea => sea ??= new SeaSurface(preset.ShadowTaps > 4 ? ShadowTaps : "SHADOW_TAPS 1");

    public void Use(Shading shading, bool shines = true, bool isLamplit = true) =>
        (Place(shading, shines, isLamplit) ??= Make(shading, shading == Shading.Faded ? "FADED" : "OPAQUE", shines, isLamplit)).Use();

    public void UseForGlass(Shading shading)
    {
        bool hasSlots = shading is Shading.WithMaterials or Shading.Faded;
        (glass[hasSlots ? 1 : 0] ??= Make(hasSlots ? Shading.WithMaterials : Shading.Thing, "GLASS", shines: true, isLamplit: true)).Use();
    }

    /// <summary>Uses one that opaque things will need and haven't needed yet; none if all are there.</summary>
    public Shading? UseNewOpaque()
    {
        // Lamplit variants are passed over until lamps may come on, so a later call can find work
        // after an earlier one returned null.
        foreach (var (shading, shines) in opaque)
            foreach (bool isLamplit in (ReadOnlySpan<bool>)[false, true])
                if (Place(shading, shines, isLamplit) is null && (Lamp.MayComeOn || !isLamplit))
                {
                    Use(shading, shines, isLamplit);
                    return shading;
                }
        return null;
    }

    /// <inheritdoc cref="UseNewOpaque"/>
    public Shading? UseNewSeeThrough()
    {
        foreach (var shading in seeThrough)
            if (Place(shading, true, true) is null)
            {
                Use(shading);
                return shading;
            }
        for (int i = 0; i < glass.Length; i++)
            if (glass[i] is null)
            {
                // Must match the index that UseForGlass picks, or the same empty place would be
                // found at every call.
                var shading = i == 0 ? Shading.Thing : Shading.WithMaterials;
                UseForGlass(shading);
                return shading;
            }
        return null;
    }

    ref Shader? Place(Shading shading, bool shines, bool isLamplit) => ref byShading[(int)shading, shines ? 1 : 0, isLamplit ? 1 : 0];

    Shader Make(Shading shading, string cover, bool shines, bool isLamplit)
    {
        string feature = shading switch
        {
            Shading.WithMaterials or Shading.Faded => "SLOTS",
            Shading.Ground => "GROUND",
            Shading.XRay => "XRAY",
            Shading.Bone => "BONE",
            _ => "THING",
        };
        var shader = new Shader("world/shaders/thing.glsl", ShadowTaps, feature, cover, preset.HasRim ? "RIM" : "NO_RIM", shines ? "GLOSS" : "CHALK", isLamplit ? "LAMPS" : "NO_LAMPS");
        shader.Share("Scene", SceneBlock.Binding);
        // These units must be the ones that SlotTable and WorldRenderer.Begin bind to.
        shader.SetSampler("slots", 0);
        shader.SetSampler("shadows", 1);
        shader.SetSampler("pattern", 2);
        return shader;
    }
}
