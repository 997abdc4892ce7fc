namespace Talvori.CrossPromo;

public enum AdUnit { EmbeddedSquare = 0, Banner = 1, Interstitial = 2, Rewarded = 3, MoreGames = 4, InteractiveIcon = 5 }

/// <summary>Shows one of our other games, once.</summary>
public interface IAd
{
    event Action? Shown, Hidden, ShowFailed, Clicked;

    void Show();
    void Click();
    void Hide();

    /// <summary>It won't be shown again.</summary>
    void Destroy();

    void Impress();
}
