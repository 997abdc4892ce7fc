namespace Talvori.Data;

/// <summary>What a container found in its store.</summary>
/// <param name="IsComplete">Whether everything that is stored could be read; nothing stored is complete too.</param>
/// <param name="Unreadable">The texts that make no sense, with the reason.</param>
public sealed record LoadResult(OrderedDictionary<string, PropertyData> Entries, bool IsComplete, IReadOnlyList<(string Text, Exception Reason)> Unreadable);
