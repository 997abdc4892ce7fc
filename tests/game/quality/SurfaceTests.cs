/*
 * Checks which keywords the universal shader gets from a material's numbers, textures, colour and
 * cost limit, and how blend modes set its tag, depth writing and queue. Two further tests cover
 * the search for standard materials in a tree of objects and the choice of a form by its height in
 * the picture. Materials are built in memory, and results are compared as sorted text, so the
 * order of keywords doesn't matter.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using static Hurtle.UniversalShaderUtility;

namespace Hurtle.Tests.Qualities;

/// <summary>What materials want, what they may cost, and who uses them.</summary>
public class SurfaceTests : GameTest
{
    /// <summary>
    /// The defaults ask for everything with a limit of 1000, so a case names only what it wants to
    /// take away.
    /// </summary>
    static Material Universal(int mask = 15, int light = 3, int colours = 0, int reflections = 0, float noFog = 0, int limit = 1000, bool textured = true)
    {
        var picture = new Picture("p", 1, 1, new byte[4]);
        return new Material
        {
            shader = ShaderName,
            textures = textured ? new() { ["_MainTex"] = picture, ["_BumpMap"] = picture, ["_Cube"] = picture } : [],
            numbers = new()
            {
                ["_FeatureMask"] = mask, ["_LightMode"] = light, ["_ColorMode"] = colours, ["_ReflMode"] = reflections, ["_FogDisabled"] = noFog, ["_LodLimit"] = limit,
            },
        };
    }

    static string KeywordsOf(Material material)
    {
        // The material has to be handed over first, because SetAllKeywords takes no argument and
        // works on the one the manager holds.
        FeatureManager.UpdateMaterialInstance(material);
        FeatureManager.SetAllKeywords();
        return string.Join(' ', material.keywords.Order());
    }

    /// <summary>
    /// From 330 to 250 the normal map and reflections go, at 150 the finer light becomes Lambert.
    /// Texture and Lambert remain even at a limit of 0, so the limit can be exceeded.
    /// </summary>
    [Theory]
    [InlineData(330, "LIGHTING_BLINNPHONG USE_BUMPMAP USE_REFLECTIONS USE_TEXTURE")]   // as much as it may cost
    [InlineData(250, "LIGHTING_BLINNPHONG USE_TEXTURE")]
    [InlineData(150, "LIGHTING_LAMBERT USE_TEXTURE")]
    [InlineData(0, "LIGHTING_LAMBERT USE_TEXTURE")]
    public void The_least_valuable_features_go_first(int limit, string keywords) => Assert.Equal(keywords, KeywordsOf(Universal(limit: limit)));

    /// <summary>
    /// No mask here contains the bit 2, and no row gets USE_TEXTURE although the pictures are
    /// there. The last row shows values that select nothing: colour mode 7 adds no keyword, and 0.5
    /// is not enough to disable fog.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, 0, 0, "LIGHTING_VERTEXLIT")]
    [InlineData(5, 1, 1, 0, 0, "LIGHTING_VERTEXLIT USE_VC")]          // no normal map without finer light
    [InlineData(9, 0, 2, 1, 1, "DISABLE_FOG LIGHTING_UNLIT USE_COLOR_AND_VC USE_SKYBOX")]
    [InlineData(8, 2, 7, 2, 0.5f, "LIGHTING_LAMBERT")]
    public void It_gets_what_it_asks_for(int mask, int light, int colours, int reflections, float noFog, string keywords) =>
        Assert.Equal(keywords, KeywordsOf(Universal(mask, light, colours, reflections, noFog)));

    [Fact]
    public void White_is_no_colour_but_clear_white_is()
    {
        var glass = Universal(1, 0);
        // Only the alpha differs from plain white, and that alone must bring USE_COLOR.
        glass.colour = Colour.White.WithAlpha(0.5f);
        Assert.Equal("LIGHTING_UNLIT USE_COLOR", KeywordsOf(glass));
    }

    [Theory]
    [InlineData(0, "", 1, -1, "")]
    [InlineData(1, "TransparentCutout", 1, 2450, "_ALPHATEST_ON")]
    [InlineData(2, "Transparent", 0, 3000, "_ALPHABLEND_ON")]
    [InlineData(7, "before", 5, 12, "_ALPHATEST_ON")]
    public void Blending_follows_the_mode_and_unknown_modes_change_nothing(int mode, string tag, int writesDepth, int queue, string keyword)
    {
        // Begins with values that no known mode sets, so the row for mode 7 can show that all of
        // them survive. The keyword is there from the start too: mode 0 has to clear it and mode 2
        // to exchange it.
        var material = new Material { tag = "before", queue = 12, numbers = new() { ["_ZWrite"] = 5 }, keywords = ["_ALPHATEST_ON"] };
        FeatureManager.SetupMaterialWithBlendMode(material, (BlendMode)mode);
        Assert.Equal((tag, writesDepth, queue, keyword), (material.tag, (int)material.numbers["_ZWrite"], material.queue, string.Join(' ', material.keywords)));
    }

    [Fact]
    public void An_author_finds_standard_surfaces_and_replaces_them_all()
    {
        var standard = new Material { Name = "Old", shader = "Mobile/STANDARD" };
        var top = New<MeshRenderer>(r => r.SharedMaterials = [standard]).Object;
        var hidden = New<MeshRenderer>(r => r.SharedMaterials = [standard]).Object;
        var bare = New<MeshRenderer>().Object;
        hidden.SetParent(top);
        bare.SetParent(top);
        hidden.SetActive(false);
        var finder = New<MaterialFinder>(on: top);
        finder.CollectMaterials(top, first: true);
        // The inactive renderer counts here, hence two users of the standard shader, while the
        // visible list below has one. The renderer without a material is listed as "none".
        Assert.Equal(["[2] Mobile/STANDARD", "[1] none"], finder.shaderParams.Select(static p => p.displayName));
        Assert.Equal("[1] Mobile/STANDARD", Assert.Single(finder.visibleStandardShaderParams).displayName);
        Assert.Equal("NULL", finder.missingMaterialParams[0].materials[0].matName);

        finder.replaceStandardMaterial = new Material { shader = ShaderName };
        finder.ReplaceStandards();
        Assert.Empty(finder.standardShaderParams);
        // FindAllValidMaterials is expected to pass over the inactive renderer, so 1 is added for
        // it: 1 found and 1 hidden make 2.
        Assert.Equal(2, FindAllValidMaterials().Count + (hidden.ActiveInTree ? 0 : 1));
    }

    /// <summary>
    /// Seen from 10 away, a size of 2 fills 0.173 of the height, and the bias multiplies that.
    /// 0.173 lies between 0.2 and 0.05 and gives level 2; 0.346 lies between 0.5 and 0.2 and gives
    /// level 1. 0.0173 is below the last limit and still gets the last level.
    /// </summary>
    [Theory]
    [InlineData(1, 0.173f, 2)]
    [InlineData(2, 0.346f, 1)]
    [InlineData(0.1f, 0.0173f, 2)]   // smaller than all want
    public void The_form_follows_the_height_in_the_picture(float bias, float height, int level)
    {
        var camera = New<Camera>(static c => c.Transform.Position = new(0, 0, -10));
        var group = New<LevelOfDetail>(static g => (g.size, g.levels) = (2, [new() { height = 0.5f }, new() { height = 0.2f }, new() { height = 0.05f }]));
        LevelOfDetail.Bias = bias;
        Assert.Equal(height, LODGroupExt.GetRelativeHeight(group, camera), 0.001f);
        Assert.Equal((level, 2), (LODGroupExt.GetVisibleLOD(group), LODGroupExt.GetMaxLOD(group)));
        // The bias is static, so it's set back for the tests that follow.
        LevelOfDetail.Bias = 1;
    }
}
