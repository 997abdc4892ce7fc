using System.Text;
using Tumble.Time;

namespace Talvori.Serialization;

/// <summary>Objects in a compact binary form, as bytes or as Base64 text, and back: their public fields and those marked as stored.</summary>
public static class BinarySerializer
{
    public static byte[] Serialize(object input)
    {
        if (input is null)
            Exceptions.Throw(new ArgumentNullException(nameof(input)));
        var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes, Encoding.UTF8))
            new BinaryObjectWriter(writer).WriteAll(input!);
        return bytes.ToArray();
    }

    public static string SerializeToString(object input) => Convert.ToBase64String(Serialize(input));

    /// <summary>Takes the object as it is now; the text comes some frames later.</summary>
    public static Task<string> SerializeToStringAsync(object input)
    {
        byte[] bytes = Serialize(input);
        var text = new TaskCompletionSource<string>();
        Background.Run(() => Convert.ToBase64String(bytes), text.SetResult, text.SetException);
        return text.Task;
    }

    /// <summary>Fails in many ways if the bytes are damaged; nothing is changed then.</summary>
    public static T? Deserialize<T>(byte[] input)
    {
        if (input is null)
            Exceptions.Throw(new ArgumentNullException(nameof(input)));
        using var reader = new BinaryReader(new MemoryStream(input!), Encoding.UTF8);
        return (T?)new BinaryObjectReader(reader).ReadAll(typeof(T));
    }

    public static T? Deserialize<T>(string input)
    {
        if (string.IsNullOrEmpty(input))
            Exceptions.Throw(new ArgumentNullException(nameof(input)));
        return Deserialize<T>(Convert.FromBase64String(input));
    }
}
