namespace Talvori.CrossPromo;

/// <summary>The places in which a game shows others.</summary>
public enum AdUnit { EmbeddedSquare = 0, Banner = 1, Interstitial = 2, Rewarded = 3, MoreGames = 4, InteractiveIcon = 5 }
