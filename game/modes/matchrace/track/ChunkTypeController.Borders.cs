namespace Hurtle.Modes.MatchRace;

/// <summary>Which border a form is close to, and which form is right there.</summary>
public sealed partial class ChunkTypeController
{
    /// <summary>The tolerance on this level: half as much again for beginners, less from level to level.</summary>
    public float PerfectTolerance
    {
        get
        {
            const float Beginners = 1.5f;
            const int LastEasy = 4, Levels = 5;
            return perfectTolerance * Ease.Mix(Beginners, 1, (currentLevel - LastEasy) / (float)Levels);
        }
    }

    /// <summary>The position is close to the end of the terrain.</summary>
    public bool IsCloseEnough(ChunkType? chunk, Vector3 position) => IsWithin(PerfectTolerance, chunk, position);

    /// <summary>The finish forgives more, on all levels alike.</summary>
    public bool IsCloseEnoughFinish(ChunkType? chunk, Vector3 position) => IsWithin(perfectTolerance * 1.75f, chunk, position);

    static bool IsWithin(float tolerance, ChunkType? chunk, Vector3 position) =>
        Alive(chunk) && MathF.Abs(chunk.EndPosition.X - position.X) <= tolerance;

    /// <summary>The form is at a border, and that terrain is to be driven on next; none at the finish.</summary>
    public bool CheckPerfectPosition(CarType car, bool forOpponent, out ChunkType? chunk)
    {
        var (previous, current, next) = forOpponent ? (OpponentPreviousChunk, OpponentCurrentChunk, OpponentNextChunk) : (PreviousChunk, CurrentChunk, NextChunk);
        var position = car.WorldPosition;
        chunk = null;
        if (next is null && IsCloseEnoughFinish(current, position))
            return true;
        chunk = IsCloseEnough(next, position) ? next
            : IsCloseEnough(previous, position) ? current   // it has only just come here
            : IsCloseEnough(current, position) ? next
            : null;
        return chunk is not null;
    }

    /// <summary>Whether the form has switched at a border, to the one that is right behind it.</summary>
    public bool CheckPerfectSwitch(CarType car, bool forOpponent) =>
        CheckPerfectPosition(car, forOpponent, out var chunk)
        && (chunk is null || car.MyCarType == (forOpponent ? chunk.RandomBestCarType : chunk.BestCarType));

    /// <summary>The best form where that side was last seen, shortly before a border that of the next terrain.</summary>
    public CarTypeEnum GetCurrentBestCar(bool forOpponent)
    {
        var (previous, current, next, position) = forOpponent
            ? (OpponentPreviousChunk, OpponentCurrentChunk, OpponentNextChunk, opponentCurrentPosition)
            : (PreviousChunk, CurrentChunk, NextChunk, currentPosition);
        bool isNextMeant = next is not null
            && (IsCloseEnough(next, position) || IsCloseEnough(current, position) && !IsCloseEnough(previous, position));
        var chunk = isNextMeant ? next! : current!;
        return forOpponent ? chunk.RandomBestCarType : chunk.BestCarType;
    }
}
