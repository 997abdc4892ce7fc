namespace Talvori.Serialization.Json;

/// <summary>All that the framework and the game do with JSON: texts, trees and objects.</summary>
public static class Json
{
    /// <summary>The first object or list of the text; an empty tree if there is none.</summary>
    /// <exception cref="InvalidJsonFormatException">The text is no JSON.</exception>
    public static PropertyTree GetPropertyTreeFromJson(string? input)
    {
        int end = 0;
        return JsonParser.ParseJsonToPropertyTree(input, 0, ref end);
    }

    /// <param name="prettyPrint">In lines and indented, for people.</param>
    public static string GetJsonFromPropertyTree(PropertyTree tree, bool prettyPrint = false)
    {
        string json = JsonParser.GetJsonFromPropertyTree(tree);
        return prettyPrint ? JsonUtility.PrettyPrintJson(json) : json;
    }

    /// <summary>The text as it stands between the quotes of JSON.</summary>
    public static string Escape(string? text) => JsonText.Escape(text);
}
