namespace Talvori.Utility;

/// <summary>Short identifiers that can be counted up: 0 ... 9, A ... Z, a ... z, 00 and so on.</summary>
public static class SimpleGuid
{
    const string Chars = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

    public static string FirstGuid(int length) => new(Chars[0], length);

    /// <param name="maximumLength">An identifier that can't be counted up within it is refused; 0 sets no limit.</param>
    /// <exception cref="InvalidOperationException">There is no next one within the length.</exception>
    public static string NextGuid(string? previous, int maximumLength = 0)
    {
        if (string.IsNullOrEmpty(previous))
            return FirstGuid(1);
        int last = previous.AsSpan().LastIndexOfAnyExcept(Chars[^1]);
        if (last >= 0)
            return previous[..last] + Chars[Chars.IndexOf(previous[last]) + 1] + FirstGuid(previous.Length - last - 1);
        if (maximumLength > 0 && previous.Length >= maximumLength)
            throw new InvalidOperationException("Unable to create next guid within provided length.");
        return FirstGuid(previous.Length + 1);
    }

    public static string NextGuidOfLength(string? previous, int length) =>
        previous is null || previous.Length < length ? FirstGuid(length) : NextGuid(previous, length);

    /// <summary>Drawn by chance; it is no secret.</summary>
    public static string NewGuid(int length) => string.Create(length, new Random(), static (text, random) => random.GetItems(Chars, text));
}
