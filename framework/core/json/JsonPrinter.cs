using System.Text;

namespace Talvori.Serialization.Json;

/// <summary>Prints a tree as JSON without white space: of each level first the plain values, then what is nested.</summary>
static class JsonPrinter
{
    public static void Print(PropertyTree tree, StringBuilder to)
    {
        to.Append(tree.HasSequentialLayout ? '[' : '{');
        foreach (var (key, property) in tree.Properties)
        {
            BeginMember(tree, key, to);
            if (IsBare(property))
                to.Append(property.Value);
            else
                JsonText.Enquote(property.Value, to);
        }
        foreach (var (key, child) in tree.PropertyTrees)
        {
            BeginMember(tree, key, to);
            Print(child, to);
        }
        to.Append(tree.HasSequentialLayout ? ']' : '}');
    }

    static void BeginMember(PropertyTree tree, string key, StringBuilder to)
    {
        JsonText.Separate(to);
        if (tree.HasSequentialLayout)
            return;
        JsonText.Enquote(key, to);
        to.Append(':');
    }

    /// <summary>A patch may have put a text where a number was: that needs its quotes.</summary>
    static bool IsBare(SmartProperty<string> property) =>
        property is JsonProperty { EnquoteValue: false } && (property.Value is "true" or "false" or "null" || JsonUtility.IsValidJsonNumber(property.Value));
}
