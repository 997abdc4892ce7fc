namespace Talvori.Serialization.Json;

/// <summary>A text is no JSON; the message says where and why.</summary>
public sealed class InvalidJsonFormatException : Exception
{
    public InvalidJsonFormatException() { }
    public InvalidJsonFormatException(string message) : base(message) { }
    public InvalidJsonFormatException(string message, Exception? inner) : base(message, inner) { }
}
