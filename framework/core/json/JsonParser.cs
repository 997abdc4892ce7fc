using System.Text;

namespace Talvori.Serialization.Json;

/// <summary>JSON text to trees and back.</summary>
public static class JsonParser
{
    /// <summary>
    /// Reads the level whose opening bracket stands before <paramref name="start"/>; at 0 the first object or list of the text. The place
    /// of its closing bracket goes to <paramref name="end"/>, or the start again if there is none.
    /// </summary>
    /// <exception cref="InvalidJsonFormatException">The text is no JSON.</exception>
    public static PropertyTree ParseJsonToPropertyTree(string? json, int start, ref int end)
    {
        end = start;
        if (string.IsNullOrEmpty(json))
            return new PropertyTree();
        var reader = new JsonReader(json);
        var tree = reader.Read(start);
        if (reader.End < json.Length)
            end = reader.End;
        return tree;
    }

    public static string GetJsonFromPropertyTree(PropertyTree tree)
    {
        var text = new StringBuilder();
        JsonPrinter.Print(tree, text);
        return text.ToString();
    }
}
