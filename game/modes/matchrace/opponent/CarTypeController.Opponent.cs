namespace Hurtle.Modes.MatchRace;

/// <summary>The opponent's head: he waits a while, switches, and waits again. Behind the player he takes the best form, ahead of him he dawdles.</summary>
public sealed partial class CarTypeController
{
    /// <summary>His habits, by level: the last ones that have begun count, and the first ones begin at 0.</summary>
    public List<RivalHabits> rivalHabits =
    [
        new() { start = new(1.25f, 2.5f), reaction = new(0.7f, 1.875f), afterBest = new(0.5f, 1.5f), afterOther = new(1.5f, 3), believes = 0 },
        new() { fromLevel = 2 },
        new() { fromLevel = 10, start = new(3.125f, 6.25f), reaction = new(0.2625f, 0.9375f), afterBest = new(4.375f, 7.5f), afterOther = new(0.5625f, 1.875f), believes = 0 },
    ];

    Routine? opponentRoutine;

    RivalHabits Rival => rivalHabits.FindLast(habits => habits.fromLevel <= CurrentLevel)!;

    /// <param name="itsNewChunk">He has just come to another terrain.</param>
    public IEnumerator OpponentCorutine(bool itsNewChunk)
    {
        if (!IsGame)
            yield break;
        yield return Wait.Seconds(Draw(itsNewChunk ? Rival.reaction : Rival.start));
        while (true)
        {
            float wait = Decide();
            yield return Wait.Seconds(wait);
            if (!IsGame)
                yield break;
        }
    }

    /// <summary>Switches, or doesn't, and says for how many seconds that will do.</summary>
    float Decide()
    {
        var best = Track.GetCurrentBestCar(forOpponent: true);
        bool isBehind = OpponentCurrentCar!.WorldPosition.X + Handicap() < CurrentCar!.WorldPosition.X;
        if (!isBehind && OpponentAvailableCarTypes is [var first, var second])
        {
            ChangeOpponentCar(first == OpponentCurrentCarType ? second : first, force: false);   // of two he takes turns
            return Draw(Rival.afterOther);
        }
        var form = GetRandomOpponentCarType(isBehind ? 1 : Rival.bestWhileAhead, best);
        ChangeOpponentCar(form, force: false);
        return Draw(form == best ? Rival.afterBest : Rival.afterOther);
    }

    static float Draw(Vector2 between) => Dice.Real(between.X, between.Y);

    /// <summary>Metres that he believes to be further ahead.</summary>
    float Handicap()
    {
        const float FadesBy = 1.33f;
        return Rival.believes * (1 - Math.Clamp(FadesBy * Track.GetLevelPercentage(forOpponent: false), 0, 1));
    }

    CarTypeEnum GetRandomOpponentCarType(float chanceToBest_0_1, CarTypeEnum bestTypeEnum)
    {
        if (chanceToBest_0_1 >= 1 || Dice.Chance(chanceToBest_0_1))
            return bestTypeEnum;
        int others = OpponentAvailableCarTypes.Count(form => form != bestTypeEnum);
        if (others == 0)
            return bestTypeEnum;
        int drawn = Dice.Whole(0, others);
        return OpponentAvailableCarTypes.Where(form => form != bestTypeEnum).ElementAt(drawn);
    }

    void TakeOpponentTerrain(ChunkType? chunk, ChunkType? previous, ChunkType? next)
    {
        OpponentCurrentCar?.RefreshChunkParameters(chunk, previous, next);
        opponentRoutine?.Stop();
        opponentRoutine = Run(OpponentCorutine(itsNewChunk: true));
    }
}
