using System.Text;
using Talvori.Web;

namespace Talvori.Serialization.Json;

/// <summary>An object's fields as the body of a <see cref="WebRequest"/>.</summary>
public sealed class JsonPayload : IWebRequestPayload
{
    JsonPayload(string text) => Payload = text;

    public string Payload { get; }
    public string ContentType => "application/json";
    public string DefaultMethod => "POST";
    public bool AttachToUri => false;
    public byte[] BinaryData => Encoding.UTF8.GetBytes(Payload);

    public static JsonPayload CreatePostFromObject(object value) => new(Json.SerializeToString(value));
}

/// <summary>An object's fields as the body of a request of <see cref="Internet.Client"/>.</summary>
public sealed class JsonHttpContent(object value, Encoding encoding) : StringContent(Json.SerializeToString(value), encoding, "application/json")
{
    public JsonHttpContent(object value) : this(value, Encoding.UTF8) { }
}
