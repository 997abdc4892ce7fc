/*
 * Turns a component key of a node into components on that node. Set finds the type and matches the
 * written entries to components that the node already has, for instance from a template; SetFields
 * then hands over each field together with its scope. Unknown types and fields are reported.
 */
using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>Components by their type's name: fields in braces, a list of them for several of a kind, or null to take them out.</summary>
sealed class ComponentText(Problems problems, PlainValues plain)
{
    public void Set(Node node, string typeName, Written value)
    {
        if (TypeRegistry.FindComponent(typeName) is not { } type)
        {
            var known = TypeRegistry.All.Where(t => t.IsAssignableTo(typeof(Component)) && !t.IsAbstract).Select(t => t.Name);
            node.IsIncomplete = true;
            problems.Add(value.Entry, node, $"there is no component \"{typeName}\"{Problems.Hint(typeName, known)}");
            return;
        }
        if (value.Entry.Kind == EntryKind.Null)
        {
            // Only components of exactly this type go; those of a derived type stay.
            node.Components.RemoveAll(c => c.Type == type);
            return;
        }
        // Entries pair with present components by position: with two present and a list of three,
        // the first two are altered and the third is added. A shorter list leaves the rest alone,
        // and an entry of the wrong kind still uses up its place.
        var present = node.Components.FindAll(c => c.Type == type);
        var several = value.Entry.Kind == EntryKind.List ? value.Entry.Items : [value.Entry];
        for (int i = 0; i < several.Count; i++)
            if (plain.IsKind(value.With(several[i]), EntryKind.Table, $"the fields of {typeName} in braces"))
                SetFields(node, i < present.Count ? present[i] : node.AddComponent(type), value.With(several[i]));
    }

    void SetFields(Node node, NodeComponent component, Written fields)
    {
        foreach (var (key, value) in fields.Entry.Fields)
        {
            if (StoredMembers.Find(component.Type, key) is { } member)
                component.Set(member, fields.With(value));
            else
                problems.Add(value, node, Problems.NoField(component.Type, key));
        }
    }
}
