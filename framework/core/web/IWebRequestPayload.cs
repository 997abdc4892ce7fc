namespace Talvori.Web;

/// <summary>What a <see cref="WebRequest"/> sends.</summary>
public interface IWebRequestPayload
{
    string Payload { get; }
    string ContentType { get; }

    /// <summary>The request's method unless it names one.</summary>
    string DefaultMethod { get; }

    /// <summary>The text goes behind the address; otherwise it is the body.</summary>
    bool AttachToUri { get; }

    /// <summary>A body of bytes; null takes the text's.</summary>
    byte[]? BinaryData { get; }
}

/// <summary>Names and values as the end of an address. Values are escaped, names aren't.</summary>
public sealed class UrlEncodedPayload : IWebRequestPayload
{
    public string Payload { get; private init; } = "";
    public string ContentType => "application/x-www-form-urlencoded";
    public string DefaultMethod => "GET";
    public bool AttachToUri => true;
    public byte[]? BinaryData => null;

    public static UrlEncodedPayload CreateFromDictionary(IReadOnlyDictionary<string, string> values) =>
        new() { Payload = "?" + string.Join('&', values.Select(pair => $"{pair.Key}={Uri.EscapeDataString(pair.Value)}")) };
}
