namespace Talvori.CrossPromo;

/// <summary>Has the ads of one unit, by placement.</summary>
public interface IAdUnitController
{
    /// <summary>Whether it was given any, so far.</summary>
    bool IsAvailable { get; }

    void Initialize();
    void Deinitialize();

    /// <summary>Null if there is none now. Asked again before an impression, it gives the same one in a new object.</summary>
    IAd? GetAdForPlacement(string placement);

    /// <summary>Replaces all that it had.</summary>
    void SetWaterfallsData(List<WaterfallEntry> entries);

    bool IsAdAvailableForPlacement(string placement);

    /// <summary>One was seen: the next one's turn.</summary>
    void AdvanceQueue(string placement);
}

/// <summary>Has the page that lists our games.</summary>
public interface IMoreGamesController
{
    /// <param name="contentUrl">The page's address.</param>
    /// <param name="adInfos">The games on it, by their identifiers.</param>
    void SetMoreGamesData(string contentUrl, Dictionary<string, DisplayedAdInfo> adInfos);
}
