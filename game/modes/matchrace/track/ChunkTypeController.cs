namespace Hurtle.Modes.MatchRace;

/// <summary>
/// The track. Its children are the terrains' templates, of which it lays a row for each race. It knows on which terrain each side is, and
/// whether a switch came close enough to a border to be perfect.
/// </summary>
public sealed partial class ChunkTypeController : SceneSingleton<ChunkTypeController>
{
    /// <summary>Metres from a border within which a switch is perfect; more on the first levels.</summary>
    public float perfectTolerance = 5;

    /// <summary>Stands behind the last terrain.</summary>
    public ChunkFinish? finishChunk;

    /// <summary>Terrains that never come on the same track.</summary>
    public List<ChunkPair> ignoreChunkPairs = [];

    readonly List<ChunkType> chunksPool = [];
    int currentLevel, chunkIndex, opponentChunkIndex;
    Vector3 startLevelPos, endLevelPos, currentPosition, opponentCurrentPosition;

    /// <summary>The player has come to another terrain: this one, the one before, the next.</summary>
    public static event Action<ChunkType?, ChunkType?, ChunkType?>? ChunkTypeChangedEvent;

    /// <inheritdoc cref="ChunkTypeChangedEvent"/>
    public static event Action<ChunkType?, ChunkType?, ChunkType?>? OpponentChunkTypeChangedEvent;

    /// <summary>The form that the next track starts with, if a terrain suits it. Survives reloads.</summary>
    public static CarTypeEnum LastUnlockedCarValue { get; set; } = CarTypeEnum.None;

    /// <summary>The terrains from which tracks are made.</summary>
    public IReadOnlyList<ChunkType> ChunksPool => chunksPool;

    /// <summary>The terrains of this track, each once.</summary>
    public List<ChunkType> AvailableChunks { get; set; } = [];

    public ChunkType? CurrentChunk { get; set; }
    public ChunkType? PreviousChunk { get; set; }
    public ChunkType? NextChunk { get; set; }
    public ChunkType? OpponentCurrentChunk { get; set; }
    public ChunkType? OpponentPreviousChunk { get; set; }
    public ChunkType? OpponentNextChunk { get; set; }

    /// <summary>The row, as it is driven.</summary>
    public IReadOnlyList<ChunkType> Chunks => chunks;

    public Vector3 StartLevelPos => startLevelPos;
    public Vector3 EndLevelPos => endLevelPos;
    public int MaxLevelDistance { get; private set; }

    protected override void SetUp()
    {
        foreach (var template in Object.AllInChildren<ChunkType>())
        {
            if (template.BestCarTypes.Count > 0)
                chunksPool.Add(template);
            else
                EngineLog.Warning($"No form is listed for the terrain {template.Name}; no track gets it", template);
            template.Object.SetActive(false);
        }
    }

    /// <summary>How much of the way is done, 0 to 1.</summary>
    public float GetLevelPercentage(bool forOpponent) =>
        ((forOpponent ? opponentCurrentPosition : currentPosition).X - startLevelPos.X) / (endLevelPos.X - startLevelPos.X);

    /// <summary>Measures the way, marks its borders on the bar, and begins the first terrain.</summary>
    public void StartChunkAndSetPositions(CarType startCar)
    {
        startLevelPos = chunks[0].StartPosition with { X = startCar.WorldPosition.X };
        endLevelPos = chunks[^1].EndPosition;
        currentPosition = opponentCurrentPosition = startLevelPos;
        MaxLevelDistance = Rounding.ToInt(endLevelPos.X - startLevelPos.X);
        DistanceManager.Instance?.SetMarkers([.. chunks.SkipLast(1).Select(static c => c.EndPosition.X)], MaxLevelDistance);
        CurrentChunk!.StartChunk(startCar);
    }

    /// <summary>Where the player's form is now. False once it has passed the end.</summary>
    public bool CheckPosition(CarType car)
    {
        currentPosition = car.WorldPosition;
        if (NextChunk is null)
        {
            if (CurrentChunk!.ItsBehind(currentPosition))
            {
                CurrentChunk.StopChunk();
                return false;
            }
        }
        else if (NextChunk.ItsOn(currentPosition))
        {
            CurrentChunk!.StopChunk();
            (PreviousChunk, CurrentChunk, NextChunk) = (CurrentChunk, NextChunk, ChunkAfter(++chunkIndex));
            CurrentChunk.StartChunk(car);
            Events.Each(ChunkTypeChangedEvent, h => h(CurrentChunk, PreviousChunk, NextChunk));
        }
        CurrentChunk!.UpdateParticles(car);
        return true;
    }

    /// <summary>Looks on which terrain the opponent is. A terrain's spray belongs to the player alone.</summary>
    public bool CheckOpponentPosition(CarType car)
    {
        opponentCurrentPosition = car.WorldPosition;
        if (DistanceManager.IsInstanceNotNull)
            DistanceManager.Instance!.SetOpponentDistance(Rounding.ToInt(opponentCurrentPosition.X - startLevelPos.X), MaxLevelDistance);
        if (OpponentNextChunk is null)
        {
            if (!OpponentCurrentChunk!.ItsBehind(opponentCurrentPosition))
                return true;
            CurrentChunk!.StopChunk();
            return false;
        }
        if (OpponentNextChunk.ItsOn(opponentCurrentPosition))
        {
            (OpponentPreviousChunk, OpponentCurrentChunk, OpponentNextChunk) = (OpponentCurrentChunk, OpponentNextChunk, ChunkAfter(++opponentChunkIndex));
            Events.Each(OpponentChunkTypeChangedEvent, h => h(OpponentCurrentChunk, OpponentPreviousChunk, OpponentNextChunk));
        }
        return true;
    }

    ChunkType? ChunkAfter(int index) => index + 1 < chunks.Count ? chunks[index + 1] : null;

    internal static void Reset()
    {
        LastUnlockedCarValue = CarTypeEnum.None;
        ChunkTypeChangedEvent = OpponentChunkTypeChangedEvent = null;
    }
}
