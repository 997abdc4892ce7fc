using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>The page that lists our games, once.</summary>
public sealed class MoreGames : IAd
{
    bool isDestroyed;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    /// <summary>By which the page tells of it.</summary>
    public string Uid { get; } = Guid.NewGuid().ToString();

    public bool IsDestroyed => isDestroyed;

    public void Show()
    {
        if (isDestroyed)
            throw new InvalidOperationException("Ad is already destroyed, cannot reuse");
        MoreGamesController.Current?.ShowMoreGames();
    }

    public void Click() => Events.Raise(Clicked);

    /// <summary>Does nothing: the player closes the list.</summary>
    public void Hide() { }

    public void Destroy() => isDestroyed = true;

    /// <summary>Each game on it counts by itself.</summary>
    public void Impress() { }

    internal void TellShown(bool success) => Events.Raise(success ? Shown : ShowFailed);

    internal void End()
    {
        Events.Raise(Hidden);
        Destroy();
    }
}
