namespace Talvori.CrossPromo;

/// <summary>Hears which ads were seen. All classes of the program that implement it are asked, the highest priority first, until one has told somebody.</summary>
public interface IImpressionTarget
{
    int Priority { get; }
    void Initialize();
    void Deinitialize();

    /// <returns>Whether it was delivered.</returns>
    Task<bool> ExecuteImpression(AdUnit adUnit, DisplayedAdInfo adInfo);
}
