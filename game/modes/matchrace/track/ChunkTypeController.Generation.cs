namespace Hurtle.Modes.MatchRace;

/// <summary>Draws a track: two or three terrains, and a row in which none follows itself.</summary>
public sealed partial class ChunkTypeController
{
    /// <summary>Draws before it takes the first that may stand there.</summary>
    const int Patience = 100;

    /// <summary>Behind the start, so that the racers stand on something.</summary>
    const float FirstChunkX = -15;

    List<ChunkType> chunks = [];

    /// <param name="useLegendary">The player gets the legendary form of each terrain that has one.</param>
    public void GenerateChunks(bool useLegendary)
    {
        currentLevel = CarTypeController.Instance!.CurrentLevel;
        foreach (var old in chunks)
            Destroy(old.Object);
        chunks = [];
        foreach (var template in chunksPool)
            template.ClearCachedValues(useLegendary);
        if (currentLevel == 0)
            LastUnlockedCarValue = CarTypeEnum.Mustang;
        AvailableChunks = DrawTerrains(out var featured);
        foreach (var chunk in AvailableChunks)   // now: the clones copy what is drawn here
            _ = (chunk.BestCarType, chunk.RandomBestCarType);
        LayRow(featured);
        chunkIndex = opponentChunkIndex = 0;
        PreviousChunk = OpponentPreviousChunk = null;
        CurrentChunk = OpponentCurrentChunk = chunks[0];
        NextChunk = OpponentNextChunk = ChunkAfter(0);
    }

    /// <summary>The terrains that never share a track with this one.</summary>
    public IEnumerable<ChunkType> IgnoredChunksFor(ChunkType chunk)
    {
        foreach (var pair in ignoreChunkPairs)
            if (pair.Equals(chunk) && pair.GetPair(chunk) is { } other)
                yield return other;
    }

    List<ChunkType> DrawTerrains(out ChunkType? featured)
    {
        var race = CarTypeController.Instance!;
        var left = chunksPool.FindAll(c => race.IsAnyCarUnlocked(c.BestCarTypes));
        int count = race.UniqueChunksPerLevel;
        if (left.Count < count)
        {
            EngineLog.Error("[TORVA] Trying get more chunk than we have unlocked...", this);
            count = left.Count;
        }
        featured = left.Find(static c => c.BestCarType == LastUnlockedCarValue);
        LastUnlockedCarValue = CarTypeEnum.None;
        var picked = new List<ChunkType>(count);
        while (picked.Count < count && left.Count > 0)
        {
            var pick = picked.Count == 0 && featured is { dontUseAsFirst: false } ? featured : Dice.Pick(left);
            if (picked.Count == 0 && pick.dontUseAsFirst)
                pick = Draw(left, static c => !c.dontUseAsFirst);
            picked.Add(pick);
            left.Remove(pick);
            foreach (var other in IgnoredChunksFor(pick))
                left.Remove(other);
        }
        if (featured is not null && (picked.Count == 0 || picked[0] != featured))
            featured = null;
        return picked;
    }

    void LayRow(ChunkType? featured)
    {
        int length = CarTypeController.Instance!.ChunksLengthPerLevel;
        var unused = new List<ChunkType>(AvailableChunks);
        var end = new Vector3(FirstChunkX, 0, 0);
        ChunkType? previous = null;
        for (int i = 0; i < length; i++)
        {
            var next = i == 0 && featured is not null ? featured
                : Draw(AvailableChunks, c => c != previous && (i > 0 || !c.dontUseAsFirst));
            if (i == length - 1 && unused.Count > 0)
                next = unused[0];   // each terrain comes at least once
            unused.Remove(next);
            previous = next;
            end = Lay(next, i, end);
        }
        if (!Alive(finishChunk))
            return;
        finishChunk.Transform.Position = end;
        finishChunk.Follow(previous!);
    }

    Vector3 Lay(ChunkType template, int place, Vector3 at)
    {
        var copy = template.Object.Clone(Object);
        copy.Name = $"{template.Name} - {place}";
        copy.Transform.Position = at;
        copy.SetActive(true);
        var chunk = copy.Get<ChunkType>()!;
        chunks.Add(chunk);
        return chunk.EndPosition;
    }

    /// <summary>Draws until one may be taken; if luck won't have it, the first that may, and else any.</summary>
    static ChunkType Draw(List<ChunkType> from, Predicate<ChunkType> isAllowed)
    {
        for (int i = 0; i < Patience; i++)
            if (Dice.Pick(from) is var drawn && isAllowed(drawn))
                return drawn;
        return from.Find(isAllowed) ?? from[0];
    }
}
