namespace Hurtle.Results;

/// <summary>
/// Looks after each run, whatever is played: tells the bar how far it has come, and ends it if nothing moves any more. Most ways to play end
/// by themselves long before that.
/// </summary>
public sealed class RunWatch : Component
{
    /// <summary>Seconds of game time in which nothing moves any more; after as many again the result comes, whatever the player's vehicle says.</summary>
    public float patience = 12;

    /// <summary>Metres within which something trembles, and doesn't move.</summary>
    public float corner = 1;

    IPlayed? played;
    Vector3 place;
    float stoodFor;
    bool hasMoved, wasTold;

    protected override void OnFrame()
    {
        if (GameRun.Now is not { Stage: GameRun.Stages.On, IsAside: false })
            return;
        if (!ReferenceEquals(played, Played.Current))
            (played, place, stoodFor, hasMoved, wasTold) = (Played.Current, Played.Current?.Position ?? default, 0, false, false);
        if (played?.Way is { } way && DistanceManager.IsInstanceNotNull)
            DistanceManager.Instance!.SetDistance(MetresOf(played), way != 0 ? way : (int)RunProgress.Goal);
        if (played is { Waits: true })
            return;
        if (played is not null && Vector3.Distance(played.Position, place) > corner)
            (place, stoodFor, hasMoved, wasTold) = (played.Position, 0, true, false);
        if (hasMoved || played is null)   // who hasn't set off yet has all the time that he wants
            stoodFor += Clock.Delta;
        if (stoodFor >= 2 * patience)
            GameManager.Instance?.EndGameplay();
        else if (stoodFor >= patience && !wasTold)
        {
            wasTold = true;
            played?.End(RunEnding.Arrived);
        }
    }

    /// <summary>Once the run is decided, what its result will say, however far he still flies. Missions don't count them.</summary>
    static int MetresOf(IPlayed played) => GameRun.Now.IsDecided && !GameManager.liveOps ? GameRun.Now.Metres : played.Distance;
}
