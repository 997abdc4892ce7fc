namespace Hurtle.Modes.MatchRace;

/// <summary>Two terrains that never share a track.</summary>
public sealed class ChunkPair
{
    public ChunkType? chunk1, chunk2;

    /// <summary>Equals either of its terrains.</summary>
    public override bool Equals(object? other) => other is ChunkType chunk && (ReferenceEquals(chunk, chunk1) || ReferenceEquals(chunk, chunk2));

    public override int GetHashCode() => chunk1?.GetHashCode() ?? 0;

    public ChunkType? GetPair(ChunkType chunk) => ReferenceEquals(chunk, chunk1) ? chunk2 : chunk1;
}
