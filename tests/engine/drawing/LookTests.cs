/*
 * Checks who shares a look: materials between renderers, and the air between scenes. Reading
 * Material gives a renderer its own copy, SharedMaterials leaves the common one in place, and
 * Atmosphere.Current follows the active scene.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Tests.Drawing;

public class LookTests : EngineTest
{
    [Fact]
    public void Own_materials_are_copies_and_shared_ones_change_together()
    {
        var common = new Material { colour = new Colour(1, 0, 0) };
        MeshRenderer a = new SceneObject().Add<MeshRenderer>(), b = new SceneObject().Add<MeshRenderer>();
        a.SharedMaterials = [common];
        b.SharedMaterials = [common];

        a.Material.colour = new Colour(0, 0, 1);
        Assert.Same(common, b.SharedMaterials[0]);
        Assert.Equal((1f, 1f), (common.colour.R, b.Material.colour.R));
        Assert.Same(a.Material, a.Material);

        // Assigning a material makes no copy, so from here both renderers read and write the same
        // one.
        b.Material = a.Material;   // one material for a group: one write fades them all
        b.Material.colour = Colour.Clear;
        Assert.Equal(0, a.Material.colour.A);
    }

    [Fact]
    public void The_air_of_the_active_scene_applies()
    {
        float usual = Atmosphere.Current.fogEnd;
        Atmosphere.Own.fogEnd = 100;
        Assert.Equal(100, Atmosphere.Current.fogEnd);

        Scenes.Active = Scenes.Create("Level");
        // The new scene starts with the usual air and not with the 100 set in the other.
        Assert.Equal(usual, Atmosphere.Current.fogEnd);
        Atmosphere.Own.fogEnd = 500;
        Assert.Equal(500, Atmosphere.Current.fogEnd);
    }
}
