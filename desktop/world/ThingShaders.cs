using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>The shaders of one quality preset, each made when it is first needed.</summary>
sealed class ThingShaders(Preset preset)
{
    readonly Shader?[] byShading = new Shader?[Enum.GetValues<Shading>().Length], glass = new Shader?[2];
    SeaSurface? sea;

    string ShadowTaps => $"SHADOW_TAPS {preset.ShadowTaps}";

    public SeaSurface Sea => sea ??= new SeaSurface(preset.ShadowTaps > 4 ? ShadowTaps : "SHADOW_TAPS 1");

    public void Use(Shading shading) => (byShading[(int)shading] ??= Make(shading, shading == Shading.Faded ? "FADED" : "OPAQUE")).Use();

    public void UseForGlass(Shading shading)
    {
        bool hasSlots = shading is Shading.WithMaterials or Shading.Faded;
        (glass[hasSlots ? 1 : 0] ??= Make(hasSlots ? Shading.WithMaterials : Shading.Thing, "GLASS")).Use();
    }

    Shader Make(Shading shading, string cover)
    {
        string feature = shading switch
        {
            Shading.WithMaterials or Shading.Faded => "SLOTS",
            Shading.Ground => "GROUND",
            Shading.XRay => "XRAY",
            Shading.Bone => "BONE",
            _ => "THING",
        };
        var shader = new Shader("world/shaders/thing.glsl", ShadowTaps, feature, cover, preset.HasRim ? "RIM" : "NO_RIM");
        shader.Share("Scene", SceneBlock.Binding);
        shader.SetSampler("slots", 0);
        shader.SetSampler("shadows", 1);
        shader.SetSampler("pattern", 2);
        return shader;
    }
}
