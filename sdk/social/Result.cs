namespace Talvori.Facebook;

/// <summary>What the social network answered.</summary>
public abstract record Result
{
    /// <summary>Null if all went well.</summary>
    public string? Error { get; init; }

    public bool Cancelled { get; init; }
    public IReadOnlyDictionary<string, object?>? ResultDictionary { get; init; }
    public string? RawResult { get; init; }
}

public sealed record LoginResult : Result;
public sealed record GraphApiResult : Result;
public sealed record ShareResult : Result;
public sealed record InviteResult : Result;
