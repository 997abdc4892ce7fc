using System.Collections;
using System.Text.Json;
using Tumble.Content;

namespace Hurtle.Bench;

/// <summary>The fields of components, and of the records in them, that scenes and templates set.</summary>
sealed class AuthoredFields
{
    static readonly JsonDocumentOptions asContent = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, MaxDepth = 256 };

    readonly HashSet<(Type Type, string Field)> known = [];

    /// <summary>Keys of records that are handed on as parameters: there nothing says what they are.</summary>
    readonly HashSet<string> handedOn = new(StringComparer.OrdinalIgnoreCase);

    public AuthoredFields(IEnumerable<string> files)
    {
        foreach (string file in files)
        {
            using var text = JsonDocument.Parse(File.ReadAllText(file), asContent);
            ReadNode(text.RootElement);
        }
    }

    /// <summary>Also if it is set on a type that builds on this one, or on which this one builds.</summary>
    public bool Has(Type type, string field) =>
        known.Any(k => k.Field == field && (k.Type.IsAssignableTo(type) || type.IsAssignableTo(k.Type))) || !type.IsAssignableTo(typeof(Component)) && handedOn.Contains(field);

    void ReadNode(JsonElement node)
    {
        foreach (var (key, value) in FieldsOf(node))
            if (key == "change")
                foreach (var (_, changed) in FieldsOf(value))   // by the names of nodes, which may be called as components are
                    ReadNode(changed);
            else if (key is "with" or "params" or "repeat")
                HandOn(value);
            else if (TypeRegistry.FindComponent(key) is { } type)
                ReadFields(value, type);
            else
                ReadNode(value);
    }

    void HandOn(JsonElement value)
    {
        foreach (var (key, inner) in FieldsOf(value))
        {
            handedOn.Add(key);
            HandOn(inner);
        }
    }

    void ReadFields(JsonElement value, Type type)
    {
        if (value.ValueKind == JsonValueKind.Object && value.TryGetProperty("type", out var name) && name.ValueKind == JsonValueKind.String)
            type = TypeRegistry.All.FirstOrDefault(t => t.IsAssignableTo(type) && t.Name == name.GetString()) ?? type;
        foreach (var (key, inner) in FieldsOf(value))
            if (StoredMembers.Find(type, key) is { } member)
            {
                known.Add((type, member.Name));
                ReadFields(inner, ItemOf(member.Type));
            }
    }

    /// <summary>Of a list those of all its items.</summary>
    static IEnumerable<(string Key, JsonElement Value)> FieldsOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Object => value.EnumerateObject().Select(static p => (p.Name, p.Value)),
        JsonValueKind.Array => value.EnumerateArray().SelectMany(FieldsOf),
        _ => [],
    };

    /// <summary>What a member holds: of a list, one of its items.</summary>
    public static Type ItemOf(Type type) =>
        type.IsArray ? ItemOf(type.GetElementType()!)
        : type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) && type.GetGenericArguments() is [var only] ? ItemOf(only)
        : Nullable.GetUnderlyingType(type) ?? type;
}
