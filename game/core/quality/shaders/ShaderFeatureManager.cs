using Tumble.Drawing;

namespace Hurtle;

public static partial class UniversalShaderUtility
{
    /// <summary>
    /// Fits a material's features to what it may cost: the least valuable ones go first, and dear light is replaced by cheaper light. Reading
    /// and fitting change nothing on the material, <see cref="SetAllKeywords"/> does.
    /// </summary>
    public sealed partial class ShaderFeatureManager
    {
        public sealed class ShaderFeature(string shaderKeyword, int lodImpact, int qualityImpact, FeatureName fallbackFeature = FeatureName.None)
        {
            public readonly string shaderKeyword = shaderKeyword;

            /// <summary>What it costs, and what it brings; below 0 it is never left out.</summary>
            public readonly int lodImpact = lodImpact, qualityImpact = qualityImpact;
            public readonly FeatureName fallbackFeature = fallbackFeature;

            /// <summary>Whether the material asks for a feature, and whether it gets it.</summary>
            public bool isEnabled, isUsed;
        }

        public readonly Dictionary<FeatureName, ShaderFeature> shaderFeatures = new()
        {
            [FeatureName.LightingUnlit] = new("LIGHTING_UNLIT", 100, -1),
            [FeatureName.LightingVertexLit] = new("LIGHTING_VERTEXLIT", 110, -1),
            [FeatureName.LightingLambert] = new("LIGHTING_LAMBERT", 120, -1),
            [FeatureName.LightingBlinnPhong] = new("LIGHTING_BLINNPHONG", 130, 70, FeatureName.LightingLambert),
            [FeatureName.LightingOrenNayar] = new("LIGHTING_ORENNAYAR", 140, 70, FeatureName.LightingLambert),
            [FeatureName.Color] = new("USE_COLOR", 10, -2),
            [FeatureName.VertexColor] = new("USE_VC", 10, -2),
            [FeatureName.ColorAndVertexColor] = new("USE_COLOR_AND_VC", 10, -2),
            [FeatureName.MainTexture] = new("USE_TEXTURE", 50, -3),
            [FeatureName.NormalMap] = new("USE_BUMPMAP", 100, 50),
            [FeatureName.CubemapReflection] = new("USE_REFLECTIONS", 50, 30),
            [FeatureName.SkyboxReflection] = new("USE_SKYBOX", 40, 30),
            [FeatureName.Fog] = new("DISABLE_FOG", 10, -1),
        };

        public FeatureFlags featureFlags;
        public BlendMode blendMode;
        public Material? currentMaterial;

        /// <summary>What all that the material asks for would cost.</summary>
        public int MaxCurrentLod => shaderFeatures.Values.Where(static f => f.isEnabled).Sum(static f => f.lodImpact);

        public void UpdateMaterialInstance(Material material)
        {
            currentMaterial = material;
            ReadFeatures();
            OptimizeToLod(Whole(material, "_LodLimit"));
        }

        /// <summary>Reads what a material asks for. Without one, the material that was dealt with last counts.</summary>
        public void ReadFeatures(Material? material = null)
        {
            if ((material ?? currentMaterial) is not { } read)
                return;
            featureFlags = (FeatureFlags)Whole(read, "_FeatureMask");
            blendMode = (BlendMode)Whole(read, "_BlendMode");
            var light = (LightingMode)Whole(read, "_LightMode");
            for (var mode = LightingMode.Unlit; mode <= LightingMode.OrenNayar; mode++)
                SetFeatureEnabled(FeatureName.LightingUnlit + (int)mode, light == mode);

            var colour = (ColorMode)Whole(read, "_ColorMode");
            bool wantsColour = Wants(FeatureFlags.Color);
            SetFeatureEnabled(FeatureName.Color, colour == ColorMode.Custom && wantsColour && read.colour != Colour.White);
            SetFeatureEnabled(FeatureName.VertexColor, colour == ColorMode.Vertex && wantsColour);
            SetFeatureEnabled(FeatureName.ColorAndVertexColor, colour == ColorMode.CustomAndVertex && wantsColour);

            SetFeatureEnabled(FeatureName.MainTexture, HasPicture(read, "_MainTex") && Wants(FeatureFlags.MainTexture));
            SetFeatureEnabled(FeatureName.NormalMap,
                HasPicture(read, "_BumpMap") && Wants(FeatureFlags.NormalMap) && light is not (LightingMode.Unlit or LightingMode.VertexLit));

            var reflection = (ReflectionSource)Whole(read, "_ReflMode");
            bool reflects = Wants(FeatureFlags.CubeReflection);
            SetFeatureEnabled(FeatureName.CubemapReflection, reflection == ReflectionSource.Cubemap && reflects && HasPicture(read, "_Cube"));
            SetFeatureEnabled(FeatureName.SkyboxReflection, reflection == ReflectionSource.Skybox && reflects);
            SetFeatureEnabled(FeatureName.Fog, Whole(read, "_FogDisabled") != 0);
        }

        bool Wants(FeatureFlags flag) => (featureFlags & flag) != 0;

        static bool HasPicture(Material material, string slot) => material.textures.GetValueOrDefault(slot).OrNull() is not null;

        public void SetFeatureEnabled(FeatureName feature, bool state) => shaderFeatures[feature].isEnabled = shaderFeatures[feature].isUsed = state;

        /// <summary>Leaves out the least valuable features until the rest fits, or nothing can be left out.</summary>
        public void OptimizeToLod(int maximum)
        {
            int cost = MaxCurrentLod;
            // First all are used: a cheaper light that takes a dear one's place must not be forgotten again.
            var wanted = shaderFeatures.Values.Where(static f => f.isEnabled).OrderBy(static f => f.qualityImpact).ToList();
            foreach (var feature in wanted)
                feature.isUsed = true;
            foreach (var feature in wanted)
            {
                if (cost <= maximum)
                    return;
                if (feature.qualityImpact < 0)
                    continue;
                feature.isUsed = false;
                cost -= feature.lodImpact;
                if (feature.fallbackFeature == FeatureName.None)
                    continue;
                var fallback = shaderFeatures[feature.fallbackFeature];
                fallback.isUsed = true;
                cost += fallback.lodImpact;
            }
        }
    }
}
