namespace Talvori.CrossPromo;

/// <summary>Leads the player to a game that he chose.</summary>
public interface IClickTarget
{
    int Priority { get; }
    void Initialize();
    void Deinitialize();

    /// <returns>Whether it opened something itself.</returns>
    Task<bool> ExecuteClick(AdUnit adUnit, DisplayedAdInfo adInfo);
}
