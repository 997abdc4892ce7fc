namespace Hurtle.Results;

/// <summary>
/// Looks after each run, whatever is played: tells the bar how far it has come, and ends it if nothing gets anywhere any more. Most ways to play
/// end by themselves long before that.
/// </summary>
public sealed class RunWatch : Component
{
    /// <summary>Seconds of game time in which it gets nowhere; after as many again the result comes, whatever the player's vehicle says.</summary>
    public float patience = 12;

    /// <summary>Metres within which something trembles, and hasn't set off.</summary>
    public float corner = 1;

    /// <summary>Metres that it must come on in that time. More than the corner where taps let one creep along for minutes.</summary>
    public float headway = 1;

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
        if (played?.Way is { } goal && DistanceManager.IsInstanceNotNull)
            DistanceManager.Instance!.SetDistance(MetresOf(played), goal != 0 ? goal : (int)RunProgress.Goal);
        if (played is { Waits: true })
            return;
        float way = played is null ? 0 : Vector3.Distance(played.Position, place);
        hasMoved |= way > corner;
        if (way > headway)
            (place, stoodFor, wasTold) = (played!.Position, 0, false);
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
