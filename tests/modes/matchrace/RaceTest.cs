using System.Numerics;
using Hurtle.Modes.MatchRace;
using Tumble.Storage;

namespace Hurtle.Tests.Modes.MatchRace;

/// <summary>The match race with its own content, on a level of one's choice.</summary>
public abstract class RaceTest : GameTest
{
    protected override string Build => "Lunavar";

    protected static CarTypeController Race => CarTypeController.Instance!;
    protected static ChunkTypeController Track => ChunkTypeController.Instance!;

    /// <param name="level">From 0.</param>
    protected static void Load(int level = 0)
    {
        Prefs.SetInt("cpl", level);
        LoadMain();
    }

    protected static void Start(int level = 0)
    {
        Load(level);
        GameManager.Instance!.StartGameplay();
    }

    /// <summary>Puts the player's form so many metres before the end of his terrain.</summary>
    protected static void PutBeforeBorder(float metres)
    {
        var car = Race.CurrentCar!;
        car.WorldPosition = car.WorldPosition with { X = Track.CurrentChunk!.EndPosition.X - metres };
    }
}
