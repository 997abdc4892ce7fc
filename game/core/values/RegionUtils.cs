using Hurtle;
using Quillfen.HyperCasual;
using Talvori.Metadata;

namespace Utils;

/// <summary>Where the player is, as the publisher's SDK tells it. The first answer is kept for the process.</summary>
public static class RegionUtils
{
    const string ChineseRegionSigns = "CN";

    static readonly string[] ChineseLanguageNames = ["Chinese", "ChineseSimplified", "ChineseTraditional"];
    static string usedRegion = "";

    /// <summary>Two capital letters; empty until the remote values are there, or if nobody knows.</summary>
    public static string UsedRegion
    {
        get
        {
            if (usedRegion.Length == 0 && PomkPluginsBinding.IsReady)
                usedRegion = POMKIT.GetDeviceRegion().ToUpperInvariant();
            return usedRegion;
        }
    }

    /// <summary>By the system's language, the region, or the language that the player chose.</summary>
    public static bool IsChineseRegion =>
        SystemLocaleProvider.CultureInfo.TwoLetterISOLanguageName == "zh" || UsedRegion == ChineseRegionSigns
        || ChineseLanguageNames.Contains(Core.Localization?.ActiveLanguage?.Name);

    internal static void Reset() => usedRegion = "";
}
