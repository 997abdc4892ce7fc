using System.Globalization;

namespace Talvori.Metadata;

/// <summary>The player's language and country, as the system tells them.</summary>
public static class SystemLocaleProvider
{
    public static CultureInfo CultureInfo { get; private set; } = CultureInfo.InvariantCulture;
    public static RegionInfo RegionInfo { get; private set; } = RegionInfo.CurrentRegion;

    /// <summary>
    /// The language was set for this run, by somebody who tries the game in it: it counts more than the one that the player chose, and isn't
    /// stored.
    /// </summary>
    public static bool IsForThisRun { get; private set; }

    /// <param name="cultureName">Such as "de-DE", in place of the system's.</param>
    public static void Read(string? cultureName = null, bool forThisRun = false)
    {
        var named = Find(cultureName);
        CultureInfo = named ?? CultureInfo.CurrentUICulture;
        IsForThisRun = forThisRun && named is not null;
        bool hasCountry = !CultureInfo.IsNeutralCulture && CultureInfo.Name.Length > 0;
        RegionInfo = hasCountry ? new RegionInfo(CultureInfo.Name) : RegionInfo.CurrentRegion;   // "ar" alone would be read as Argentina
    }

    static CultureInfo? Find(string? cultureName)
    {
        try
        {
            return string.IsNullOrEmpty(cultureName) ? null : CultureInfo.GetCultureInfo(cultureName);
        }
        catch (CultureNotFoundException)
        {
            Log.WarningFormat("There is no culture \"{0}\"; the system's own is taken", cultureName);
            return null;
        }
    }
}
