namespace Talvori.Serialization.Json;

/// <summary>All that the framework and the game do with JSON: texts, trees and objects.</summary>
public static partial class Json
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

    /// <summary>The object's fields as JSON.</summary>
    public static string SerializeToString(object? value, bool prettyPrint = false)
    {
        string json = JsonSerializer.Serialize(value);
        return prettyPrint ? JsonUtility.PrettyPrintJson(json) : json;
    }

    public static PropertyTree SerializeToPropertyTree(object? value) => GetPropertyTreeFromJson(SerializeToString(value));

    /// <exception cref="InvalidJsonFormatException">The text is no JSON.</exception>
    /// <exception cref="InvalidCastException">It describes something else.</exception>
    public static T? DeserializeFromString<T>(string? input, StringNullTreatment nullTreatment = StringNullTreatment.Default) =>
        (T?)DeserializeFromString(typeof(T), input, nullTreatment);

    public static object? DeserializeFromString(Type type, string? input, StringNullTreatment nullTreatment = StringNullTreatment.Default) =>
        JsonDeserializer.DeserializeFromPropertyTree(type, GetPropertyTreeFromJson(input), nullTreatment);

    public static T? DeserializeFromPropertyTree<T>(PropertyTree? tree) => (T?)DeserializeFromPropertyTree(typeof(T), tree);

    public static object? DeserializeFromPropertyTree(Type type, PropertyTree? tree) => JsonDeserializer.DeserializeFromPropertyTree(type, tree);
}
