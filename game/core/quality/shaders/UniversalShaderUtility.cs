using Tumble.Drawing;

namespace Hurtle;

/// <summary>What materials of the one configurable surface say of themselves: the features that they want, and what they may cost.</summary>
public static partial class UniversalShaderUtility
{
    public const string ShaderName = "CustomMobile/Universal";

    public enum FeatureName
    {
        None = 0, LightingUnlit = 1, LightingVertexLit = 2, LightingLambert = 3, LightingBlinnPhong = 4, LightingOrenNayar = 5, Color = 6, VertexColor = 7,
        ColorAndVertexColor = 8, MainTexture = 9, NormalMap = 10, CubemapReflection = 11, SkyboxReflection = 12,

        /// <summary>The variant of a shader without fog.</summary>
        Fog = 13,
    }

    /// <summary>What the author has switched on, whether or not it can be afforded.</summary>
    [Flags]
    public enum FeatureFlags { None = 0, Color = 1, MainTexture = 2, NormalMap = 4, CubeReflection = 8 }

    public enum BlendMode { Opaque = 0, Cutout = 1, Fade = 2, Transparent = 3 }
    public enum LightingMode { Unlit = 0, VertexLit = 1, Lambert = 2, BlinnPhong = 3, OrenNayar = 4 }
    public enum ColorMode { Custom = 0, Vertex = 1, CustomAndVertex = 2 }
    public enum FogMode { Enabled = 0, Disabled = 1 }
    public enum ReflectionSource { Cubemap = 0, Skybox = 1 }

    static ShaderFeatureManager? manager;

    /// <summary>One for all: it deals with one material at a time.</summary>
    public static ShaderFeatureManager FeatureManager => manager ??= new();

    public static FeatureFlags NameToFlag(FeatureName feature) => feature switch
    {
        FeatureName.Color or FeatureName.VertexColor or FeatureName.ColorAndVertexColor => FeatureFlags.Color,
        FeatureName.MainTexture => FeatureFlags.MainTexture,
        FeatureName.NormalMap => FeatureFlags.NormalMap,
        FeatureName.CubemapReflection or FeatureName.SkyboxReflection => FeatureFlags.CubeReflection,
        _ => FeatureFlags.None,
    };

    public static bool IsUsingMobileUniversalShader(Material material) => material.shader == ShaderName;

    /// <summary>Whether the author has switched on any of these.</summary>
    public static bool IsFeatureEnabled(Material material, FeatureFlags flags)
    {
        if (IsUsingMobileUniversalShader(material))
            return ((FeatureFlags)Whole(material, "_FeatureMask") & flags) != 0;
        EngineLog.Error("This material doesn't use mobile universal shader!");
        return false;
    }

    /// <summary>The first materials of all renderers that use this surface; one that several renderers share comes as often.</summary>
    public static List<Material> FindAllValidMaterials()
    {
        var found = new List<Material>();
        foreach (var renderer in Find.All<Renderer>())
            if (renderer.SharedMaterials is [{ } first, ..] && IsUsingMobileUniversalShader(first))
                found.Add(first);
        return found;
    }

    static int Whole(Material material, string property) => (int)material.numbers.GetValueOrDefault(property);

    internal static void Reset() => manager = null;
}
