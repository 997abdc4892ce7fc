namespace Talvori.Web;

/// <param name="Text">The body; empty after a failure of the connection.</param>
/// <param name="Message">What went wrong, else the status in words.</param>
/// <param name="Code">The HTTP status; 0 if no server answered.</param>
public sealed record WebResponse(string Text, string Message, int Code, bool IsSuccessful)
{
    /// <summary>By name, in any letters.</summary>
    internal IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();
}
