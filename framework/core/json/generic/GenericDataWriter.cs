/*
 * Writes values out of a section's generic data tree straight to JSON text, guided by the declared
 * types of the fields, without making the objects first. JsonSerializer.WriteField enters through
 * the public Write with args whose path already ends in the field. The subtree is looked up there
 * once; below it the private methods call back into Write with child subtrees, so the path in args
 * stays as it was.
 */
using System.Collections;
using Talvori.Utility;

namespace Talvori.Serialization.Json;

/// <summary>
/// Writes as JSON what a section carries in its generic data: an object is a subtree with a type name and a subtree for each field, a plain
/// value a subtree that holds its text, a list one with subtrees "0", "1" and so on.
/// </summary>
static class GenericDataWriter
{
    /// <param name="field">The field whose value it is; its place is the path of the arguments.</param>
    public static void Write(JsonField field, JsonSerializationArgs args) =>
        Write(field.Type, field, args.DataProvider!.GetGenericData(args.CurrentPath), namesType: true, args);

    static void Write(Type type, JsonField? field, PropertyTree? node, bool namesType, JsonSerializationArgs args)
    {
        // Scalars come before the check for a missing subtree, so that a missing number is written
        // as 0 and a missing string as "", where an object or list becomes null.
        if (JsonScalars.IsScalar(type))
            WriteScalar(type, field, node, args);
        else if (node is null)
            args.Text.Append("null");
        else if (type.IsAssignableTo(typeof(IDictionary)))
            WriteDictionary(type, node, args);
        else if (ReflectionUtility.IsListOrArray(type))
            WriteList(ReflectionUtility.GetArrayTypeElementType(type), node, args);
        else
            WriteObject(type, node, namesType || type.IsAbstract || type.IsDefined(typeof(EncodeInstanceTypeToJsonAttribute), inherit: true), args);
    }

    static void WriteScalar(Type type, JsonField? field, PropertyTree? node, JsonSerializationArgs args)
    {
        string text = node?.GetProperty(JsonSerializer.EncodedValueKey)?.Value ?? "";
        object? value = text;
        // An int whose text is empty or "abc" becomes 0. An enumeration needs the replacement too,
        // since a failed read leaves the text itself in value.
        if (type != typeof(string) && (text.Length == 0 || !JsonScalars.TryRead(type, text, JsonObjectType.String, out value)))
            value = Activator.CreateInstance(type);
        JsonSerializer.Write(value, field, args);
    }

    static void WriteDictionary(Type type, PropertyTree node, JsonSerializationArgs args)
    {
        if (type.GetGenericArguments() is not [_, var valueType])
            throw new ArgumentException("Cannot serialize non-generic dictionary");
        args.Text.Append('{');
        foreach (var (name, child) in node.PropertyTrees)
        {
            JsonText.BeginMember(JsonText.Escape(name), args.Text);
            Write(valueType, null, child, namesType: false, args);
        }
        args.Text.Append('}');
    }

    static void WriteList(Type elementType, PropertyTree node, JsonSerializationArgs args)
    {
        args.Text.Append('[');
        foreach (var (_, child) in node.PropertyTrees)
        {
            JsonText.Separate(args.Text);
            Write(elementType, null, child, namesType: false, args);
        }
        args.Text.Append(']');
    }

    static void WriteObject(Type type, PropertyTree node, bool namesType, JsonSerializationArgs args)
    {
        string? typeName = node.GetProperty(JsonSerializer.EncodedTypeKey)?.Value;
        // Where the type must be named, an object without a stored name counts as null, as a
        // reader couldn't tell what to make of it.
        if (namesType && typeName is null)
        {
            args.Text.Append("null");
            return;
        }
        args.Text.Append('{');
        if (namesType)
        {
            JsonText.BeginMember(JsonSerializer.EncodedTypeKey, args.Text);
            JsonText.Enquote(typeName, args.Text);
        }
        // The stored type decides on the fields even where its name isn't written; the declared
        // type steps in if the name leads to none.
        foreach (var field in JsonField.Of(ReflectionUtility.GetTypeIncludingFormerNames(typeName) ?? type))
        {
            // The tree knows a field by its own name, the JSON by MemberName. A field without a
            // subtree is left out, so that JsonDeserializer keeps what the constructor gave it.
            if (!node.PropertyTrees.TryGetValue(field.Name, out var child))
                continue;
            JsonText.BeginMember(field.MemberName, args.Text);
            Write(field.Type, field, child, field.WritesTypeName, args);
        }
        args.Text.Append('}');
    }
}
