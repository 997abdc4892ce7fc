namespace Hurtle.Modes.MatchRace;

/// <summary>
/// The opponent's head: he waits a while, switches, and waits again. Behind the player he takes the best form, ahead of him he dawdles; up to
/// the tenth level he believes to be further ahead than he is, less so towards the end.
/// </summary>
public sealed partial class CarTypeController
{
    const int FirstLevels = 1, LastEasyLevel = 9;

    Routine? opponentRoutine;

    bool IsHard => CurrentLevel > LastEasyLevel;

    /// <param name="itsNewChunk">He has just come to another terrain.</param>
    public IEnumerator OpponentCorutine(bool itsNewChunk)
    {
        if (!IsGame)
            yield break;
        yield return Wait.Seconds(itsNewChunk ? ReactionTime() : StartTime());
        while (true)
        {
            float wait = Decide();
            yield return Wait.Seconds(wait);
            if (!IsGame)
                yield break;
        }
    }

    float ReactionTime() => CurrentLevel <= FirstLevels ? Dice.Real(0.7f, 1.875f) : Dice.Real(0.35f, 1.25f) * (IsHard ? 0.75f : 1);
    float StartTime() => Dice.Real(2.5f, 5) * (CurrentLevel <= FirstLevels ? 0.5f : IsHard ? 1.25f : 1);

    /// <summary>Switches, or doesn't, and says for how many seconds that will do.</summary>
    float Decide()
    {
        var best = Track.GetCurrentBestCar(forOpponent: true);
        return OpponentAvailableCarTypes.Count == 2 ? DecideOfTwo(best) : DecideOfMany(best);
    }

    float DecideOfTwo(CarTypeEnum best)
    {
        if (OpponentCurrentCar!.WorldPosition.X < CurrentCar!.WorldPosition.X)
        {
            ChangeOpponentCar(best, force: false);
            return Dice.Real(0.5f, 1.5f);
        }
        ChangeOpponentCar(OpponentAvailableCarTypes[OpponentAvailableCarTypes[0] == OpponentCurrentCarType ? 1 : 0], force: false);
        return Dice.Real(1.5f, 3);
    }

    float DecideOfMany(CarTypeEnum best)
    {
        const float ChanceAhead = 0.25f;
        bool isBehind = OpponentCurrentCar!.WorldPosition.X + Handicap() < CurrentCar!.WorldPosition.X;
        var form = GetRandomOpponentCarType(isBehind ? 1 : ChanceAhead, best);
        ChangeOpponentCar(form, force: false);
        return form == best ? Dice.Real(3.5f, 6) * (IsHard ? 1.25f : 1) : Dice.Real(0.75f, 2.5f) * (IsHard ? 0.75f : 1);
    }

    /// <summary>Metres that he believes to be further ahead.</summary>
    float Handicap()
    {
        const float AtStart = 3.5f, FadesBy = 1.33f;
        return IsHard ? 0 : AtStart * (1 - Math.Clamp(FadesBy * Track.GetLevelPercentage(forOpponent: false), 0, 1));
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
