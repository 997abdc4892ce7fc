namespace Hurtle;

/// <summary>
/// The page that tells what a run has brought, and pays it. The wallet asks it from the moment on in which the run is decided, long before it shows, and
/// in each frame: to answer changes nothing, and costs next to nothing while nothing has changed.
/// </summary>
public interface IRunPage
{
    /// <summary>The board with which it comes.</summary>
    BoardManager.Board Board { get; }

    /// <summary>Coins for the run as it stands; later what the page says, or so many times as much once its needle has stopped.</summary>
    long Worth { get; }

    Opening Opens => Opening.Nothing;

    /// <summary>Metres that it holds against the player's record; 0 where it tells of none.</summary>
    int Metres => 0;
}
