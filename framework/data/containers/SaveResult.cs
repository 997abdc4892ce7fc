namespace Talvori.Data;

/// <param name="Error">Null if all went well.</param>
public readonly record struct SaveResult(string? Error = null)
{
    public bool IsSuccess => Error is null;
}
