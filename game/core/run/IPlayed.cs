using Tumble.Physics;
using Tumble.Physics2D;

namespace Hurtle;

/// <summary>
/// What the player plays: a vehicle, a hero on his feet, a ball. Goals, hazards, props and screens ask it, whatever it is. It tells
/// <see cref="Played"/> of itself once it stands in its level.
/// </summary>
public interface IPlayed
{
    SceneObject Object { get; }

    /// <summary>What hits things; null where nothing does.</summary>
    Body? Body { get; }

    /// <summary>Where the player is: in his vehicle, or wherever it threw him.</summary>
    Vector3 Position { get; }

    /// <summary>The joint of his head, for what must not lie over his face; null for what has none.</summary>
    Transform? Head => null;

    /// <summary>That of who rides along, if there is somebody whose face counts as much.</summary>
    Transform? FriendsHead => null;

    /// <summary>m/s</summary>
    Vector3 Velocity => Body.OrNull()?.Velocity ?? default;

    /// <summary>Metres that the run has brought so far.</summary>
    int Distance { get; }

    /// <summary>Metres to its goal, for the bar: 0 if the level says it, below 0 for a bar without an end, null while the bar stands still.</summary>
    int? Way => 0;

    /// <summary>From 0, where there is no catalogue of levels to ask.</summary>
    int? Level => null;

    /// <summary>A driver sits in it, or was thrown out of it. Then only he can fall into water, and it goes under alone.</summary>
    bool HasDriver => false;

    /// <summary>Nothing carries it.</summary>
    bool IsInAir => false;

    /// <summary>It sits in a sling, and waits for the player: he has all the time that he wants.</summary>
    bool Waits => false;

    /// <summary>
    /// Ends the run. False for a win if the run was lost before. Who doesn't write an end of his own gets the result after a moment.
    /// </summary>
    bool End(RunEnding how) => GameRun.Now.End(how, Distance);
}

/// <summary>What is played at present, and whether something is part of it.</summary>
public static class Played
{
    static readonly PerRun<IPlayed?> current = new(null);

    /// <summary>Null before it has come, and once it is gone.</summary>
    public static IPlayed? Current => current.Value is { } played && played.Object.OrNull() is not null ? played : null;

    /// <summary>Tells that something to be played stands in the level; from now on it is asked.</summary>
    public static void Come(IPlayed played) => current.Value = played;

    /// <summary>What is played, if the collider belongs to it. A driver who has left his vehicle doesn't.</summary>
    public static IPlayed? Of(Collider collider) => collider.Object.InParents<IPlayed>();

    /// <inheritdoc cref="Of(Collider)"/>
    public static IPlayedFlat? Of(Collider2D collider) => collider.Object.InParents<IPlayedFlat>();
}
