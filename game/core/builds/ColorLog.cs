/*
 * Puts a message between rich-text colour tags; the public methods pick only the colour and leave
 * the markup to Wrap.
 */
namespace MultiProject;

/// <summary>Colours a line for logs that show rich text.</summary>
public static class ColorLog
{
    public static string RedMessage(string message) => Wrap("red", message);
    public static string OrangeMessage(string message) => Wrap("orange", message);
    public static string YellowMessage(string message) => Wrap("yellow", message);
    public static string GreenMessage(string message) => Wrap("#47FF00", message);
    public static string BlueMessage(string message) => Wrap("blue", message);

    /// <summary>
    /// The message goes in unescaped, so tags of its own stay markup; null gives an empty pair of
    /// tags.
    /// </summary>
    static string Wrap(string colour, string message) => $"<color={colour}>{message}</color>";
}
