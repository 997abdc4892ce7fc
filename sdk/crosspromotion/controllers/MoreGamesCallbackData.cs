namespace Talvori.CrossPromo;

/// <summary>What the page sends as a game is pressed.</summary>
public sealed class MoreGamesClickCallbackData
{
    public string type = "", platformId = "";
}

/// <summary>What the page sends as games come into view.</summary>
public sealed class MoreGamesImpressionCallbackData
{
    public string type = "";
    public List<string> platformIds = [];
}
