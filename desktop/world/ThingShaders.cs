using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>
/// The shaders of one quality preset, each made when it is first needed. Without a card, each line of them costs time wherever it isn't needed:
/// so what neither shines nor stands in a lamp's light has shaders without both.
/// </summary>
sealed class ThingShaders(Preset preset)
{
    readonly Shader?[,,] byShading = new Shader?[Enum.GetValues<Shading>().Length, 2, 2];
    readonly Shader?[] glass = new Shader?[2];
    SeaSurface? sea;

    string ShadowTaps => $"SHADOW_TAPS {preset.ShadowTaps}";

    public SeaSurface Sea => sea ??= new SeaSurface(preset.ShadowTaps > 4 ? ShadowTaps : "SHADOW_TAPS 1");

    public void Use(Shading shading, bool shines = true, bool isLamplit = true) =>
        (Place(shading, shines, isLamplit) ??= Make(shading, shading == Shading.Faded ? "FADED" : "OPAQUE", shines, isLamplit)).Use();

    /// <summary>Whether that shader has been in use.</summary>
    public bool Has(Shading shading, bool shines, bool isLamplit) => Place(shading, shines, isLamplit) is not null;

    public void UseForGlass(Shading shading)
    {
        bool hasSlots = shading is Shading.WithMaterials or Shading.Faded;
        (glass[hasSlots ? 1 : 0] ??= Make(hasSlots ? Shading.WithMaterials : Shading.Thing, "GLASS", shines: true, isLamplit: true)).Use();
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
        shader.SetSampler("slots", 0);
        shader.SetSampler("shadows", 1);
        shader.SetSampler("pattern", 2);
        return shader;
    }
}
