namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>What a game says of itself when it asks for ads. All members are always sent, those that nobody fills as null.</summary>
public sealed class CrossPromoWaterfallQuery
{
    public string? productId;

    /// <summary>The player's advertising identifier; zeros unless he allows it.</summary>
    public string? idfa;

    public string? idfv;
    public string? gaid;

    /// <summary>The player's country, two letters, in both fields.</summary>
    public string? userCountry, userRegion;

    public CrossPromoScreenResolution resolution = new();
    public string? osType;
    public string? osVersion;
    public int deviceMemory;
    public string? userAgent;
    public List<string> supportedClickTargets = [];
    public List<string> adUnits = [];
    public string? deviceModel;
}

public sealed class CrossPromoScreenResolution
{
    public int width, height;
}
