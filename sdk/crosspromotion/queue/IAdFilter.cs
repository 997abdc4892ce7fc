namespace Talvori.CrossPromo;

/// <summary>A game that may be shown.</summary>
public readonly record struct AdFilterArgs(string bundleId, string numericId, string advertisingIdentifier = "", string idfv = "", string name = "");

/// <summary>Keeps games that the player has already from being shown.</summary>
public interface IAdFilter
{
    void Initialize();
    void Deinitialize();
    bool CanShowAd(AdFilterArgs args);
    string? GetIosSchema(AdFilterArgs args);
    bool IsTargetAppNotInstalled(AdFilterArgs args);
}

/// <summary>
/// Lets every game pass: ours come together, so the player has them all, and an installed one says nothing about whether he knows it.
/// </summary>
public sealed class LocalAdFilter : IAdFilter
{
    public void Initialize() { }
    public void Deinitialize() { }
    public bool CanShowAd(AdFilterArgs args) => IsTargetAppNotInstalled(args);
    public string? GetIosSchema(AdFilterArgs args) => null;
    public bool IsTargetAppNotInstalled(AdFilterArgs args) => true;
}
