using Talvori.Metadata;

namespace Quillfen.HyperCasual;

/// <summary>What the SDK asks of the machine. The desktop program and tests put in their own.</summary>
public class DeviceFacts
{
    public static DeviceFacts Current { get; set; } = new();

    /// <summary>The version of the game, which says it before it starts the SDK.</summary>
    public string GameVersion { get; set; } = "";

    /// <summary>In pixels, and how many of them make an inch; null if nobody knows.</summary>
    public virtual DeviceScreen? Screen => null;

    /// <summary>The picture that the game draws is upright, in every window: what is to be shown in it must be so too.</summary>
    public virtual (int Width, int Height) Canvas => (1080, 1920);

    /// <summary>What kind of machine it is. Nobody needs to know more.</summary>
    public virtual string Model => "PC";

    /// <summary>The player's country, in three letters.</summary>
    public virtual string Country => SystemLocaleProvider.RegionInfo.ThreeLetterISORegionName;
}

public readonly record struct DeviceScreen(int Width, int Height, float DotsPerInchAcross, float DotsPerInchDown);
