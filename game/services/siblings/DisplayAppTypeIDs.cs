/*
 * Parses a game's text by looking it up among the enum's declared names, so a number such as "3"
 * gives NONE, and compares two such texts with case counting.
 */
namespace Hurtle.Services;

/// <summary>The sibling games' names as texts.</summary>
public static class DisplayAppTypeIDs
{
    public const string NONE = nameof(DisplayAppEnumType.NONE);

    public static bool IsNoneAppID(string appID) => appID == NONE;

    /// <summary>
    /// Two empty texts don't match, and "NONE" matches itself only while preventAppWhenNONE is
    /// false.
    /// </summary>
    public static bool EqualsAppID(string a, string b, bool preventAppWhenNONE) =>
        a.Length > 0 && a == b && !(preventAppWhenNONE && IsNoneAppID(a));

    /// <summary><see cref="DisplayAppEnumType.NONE"/> for a text that names no game.</summary>
    public static DisplayAppEnumType Parse(string appID, bool ignoreCase = false) =>
        Enum.GetNames<DisplayAppEnumType>().FirstOrDefault(name => name.Equals(appID, ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal))
            is { } known ? Enum.Parse<DisplayAppEnumType>(known) : DisplayAppEnumType.NONE;
}
