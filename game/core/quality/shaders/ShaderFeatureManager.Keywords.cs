using Tumble.Drawing;

namespace Hurtle;

public static partial class UniversalShaderUtility
{
    /// <summary>What is written back to a material, and questions to the table.</summary>
    public sealed partial class ShaderFeatureManager
    {
        /// <summary>How a blend mode is drawn: the factors of both colours, whether it covers what lies behind, and when its turn comes.</summary>
        readonly record struct Blending(string Tag, int Source, int Destination, int WritesDepth, string Keyword, int Queue);

        static readonly Blending[] blendings =
        [
            new("", 1, 0, 1, "", -1),
            new("TransparentCutout", 1, 0, 1, "_ALPHATEST_ON", 2450),
            new("Transparent", 5, 10, 0, "_ALPHABLEND_ON", 3000),
            new("Transparent", 1, 10, 0, "_ALPHAPREMULTIPLY_ON", 3000),
        ];

        /// <summary>Applies what was read and fitted. Without a material, to that which was dealt with last.</summary>
        public void SetAllKeywords(Material? material = null)
        {
            if ((material ?? currentMaterial) is not { } changed)
                return;
            SetupMaterialWithBlendMode(changed, blendMode);
            foreach (var feature in shaderFeatures.Keys)
                SetKeyword(changed, feature);
            changed.numbers["_FeatureMask"] = (int)featureFlags;
        }

        public void SetKeyword(Material material, FeatureName feature)
        {
            var record = shaderFeatures[feature];
            if (record.isUsed)
                material.keywords.Add(record.shaderKeyword);
            else
                material.keywords.Remove(record.shaderKeyword);
        }

        /// <summary>Modes that nobody knows change nothing.</summary>
        public void SetupMaterialWithBlendMode(Material material, BlendMode mode)
        {
            if ((uint)mode >= (uint)blendings.Length)
                return;
            var blending = blendings[(int)mode];
            material.tag = blending.Tag;
            material.numbers["_SrcBlend"] = blending.Source;
            material.numbers["_DstBlend"] = blending.Destination;
            material.numbers["_ZWrite"] = blending.WritesDepth;
            material.queue = blending.Queue;
            foreach (var other in blendings)
                material.keywords.Remove(other.Keyword);
            if (blending.Keyword.Length > 0)
                material.keywords.Add(blending.Keyword);
        }

        public bool IsFeatureEnabled(FeatureName feature) => shaderFeatures[feature].isEnabled;
        public bool IsFeatureUsed(FeatureName feature) => shaderFeatures[feature].isUsed;
        public int GetFeatureLodImpact(FeatureName feature) => shaderFeatures[feature].lodImpact;
        public int GetFeatureQualityImpact(FeatureName feature) => shaderFeatures[feature].qualityImpact;

        /// <summary>Sorts features by what is left out first: what is never left out comes before all else.</summary>
        public int GetFeatureQualitySortingValue(FeatureName feature) =>
            shaderFeatures[feature].qualityImpact is > 0 and var quality ? quality : -100 * shaderFeatures[feature].qualityImpact;

        /// <summary>What its cheaper stand-in saves.</summary>
        public int GetFallbackLodDifference(FeatureName feature) =>
            shaderFeatures[feature] is { fallbackFeature: not FeatureName.None } dear ? dear.lodImpact - shaderFeatures[dear.fallbackFeature].lodImpact : 0;

        public bool GetFeatureToggleValue(FeatureName feature) => (featureFlags & NameToFlag(feature)) != 0;

        /// <summary>Written to the present material at once.</summary>
        public void SetFeatureToggleValue(FeatureName feature, bool value)
        {
            featureFlags = value ? featureFlags | NameToFlag(feature) : featureFlags & ~NameToFlag(feature);
            if (currentMaterial is not null)
                currentMaterial.numbers["_FeatureMask"] = (int)featureFlags;
        }
    }
}
