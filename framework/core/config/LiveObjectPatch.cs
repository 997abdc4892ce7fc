/*
 * Walks a patch tree alongside the live object and writes the values in place, so that whoever
 * holds a reference to the object sees them. Apply picks the way for lists, dictionaries or plain
 * fields; each of these sends subtrees through ApplyToSlot, which calls Apply again for an object
 * that exists or builds one for an empty slot. Leaves go through TryRead, which turns text into
 * the type of the slot. A WithdrawnProperty leaf takes a value back instead of setting one.
 */
using System.Collections;
using System.Globalization;
using Talvori.Serialization.Json;
using Talvori.Utility;

namespace Talvori.Config;

/// <summary>
/// Changes an object that is in use as a patch says. A patch adds and overwrites; elements and entries that it doesn't name stay. What
/// doesn't fit is told and left out, and the rest still counts.
/// </summary>
static class LiveObjectPatch
{
    /// <summary>A list doesn't grow by more at once: a mistyped place must not fill the memory.</summary>
    const int LargestGrowth = 10_000;

    public static void Apply(object target, PropertyTree patch)
    {
        var type = target.GetType();
        // A struct arrives here boxed, as a copy, so changes to it would be lost; a subtree for a
        // struct slot therefore changes nothing.
        if (type.IsValueType || target is IExternalUpdateController { WantsExternalUpdates: false })
            return;
        bool isApplied = target switch
        {
            IList list when ReflectionUtility.IsListOrArray(type) => ApplyToList(list, ReflectionUtility.GetArrayTypeElementType(type), patch),
            IDictionary dictionary when type.IsGenericType => ApplyToDictionary(dictionary, type.GetGenericArguments(), patch),
            _ => ApplyToFields(target, type, patch),
        };
        // Nested objects were patched by then, so they hear of it before their owner. A list or
        // dictionary that refused its patch gives false and isn't notified.
        if (isApplied)
            (target as IExternalUpdateNotifier)?.UpdatedExternally();
    }

    static bool ApplyToList(IList list, Type elementType, PropertyTree patch)
    {
        // Shortening comes before measuring, and withdrawn leaves don't count below, or the list
        // would grow again to hold what was just taken away.
        DropWithdrawn(list, patch);
        var leaves = patch.Properties.Where(leaf => leaf.Value is not WithdrawnProperty).ToArray();
        // The highest index plus one. Keys "1" and "5" give 6, so a list of 3 grows by three
        // default elements, of which 3 and 4 keep the default. The appended -1 makes an empty
        // patch give 0, since Max throws on an empty sequence of numbers.
        int length = patch.PropertyTrees.Keys.Concat(leaves.Select(leaf => leaf.Key)).Select(IndexOf).Append(-1).Max() + 1;
        if (length > list.Count)
        {
            // One index past the end refuses the patch for the whole array, before any element is
            // written.
            if (list.IsFixedSize)
            {
                Log.Error("Dynamic expansion of arrays is not supported through reflection. Array will not be updated!");
                return false;
            }
            if (length - list.Count > LargestGrowth)
            {
                Log.ErrorFormat("A patch names element {0} of a list of {1}; the list stays as it is", length - 1, list.Count);
                return false;
            }
            while (list.Count < length)
                list.Add(ReflectionUtility.GetDefaultValue(elementType));
        }
        foreach (var (key, tree) in patch.PropertyTrees)
            if (IndexOf(key) is >= 0 and var index)
                ApplyToSlot(list[index], tree, elementType, value => list[index] = value);
        foreach (var (key, leaf) in leaves)
            if (IndexOf(key) is >= 0 and var index && TryRead(elementType, leaf, key, out object? value))
                list[index] = value;
        return true;
    }

    /// <summary>What an earlier patch had added to a list stands at its end. An array keeps its length, and what it has, until the next start.</summary>
    static void DropWithdrawn(IList list, PropertyTree patch)
    {
        if (list.IsFixedSize)
            return;
        // The lowest withdrawn index decides, whatever the order: with 3 and 4 withdrawn, a list
        // of 5 ends with 3 elements. An index at or past the end removes nothing.
        foreach (var (key, leaf) in patch.Properties)
            if (leaf is WithdrawnProperty && IndexOf(key) is >= 0 and var end)
                while (list.Count > end)
                    list.RemoveAt(list.Count - 1);
    }

    static int IndexOf(string key)
    {
        // NumberStyles.None takes digits only, no sign or spaces, so -1 can't come from a key and
        // clearly means a failure.
        if (int.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out int index))
            return index;
        Log.ErrorFormat("A patch names \"{0}\" where a list has numbers", key);
        return -1;
    }

    static bool ApplyToDictionary(IDictionary dictionary, Type[] types, PropertyTree patch)
    {
        if (!types[0].IsPrimitive && !types[0].IsEnum && types[0] != typeof(string))
        {
            Log.ErrorFormat("Can't update contents in dictionary of type <{0}>. The key needs to be a string, enum, or a primitive", dictionary.GetType());
            return false;
        }
        foreach (var (name, tree) in patch.PropertyTrees)
            if (TryFind(name, out object key))
                ApplyToSlot(dictionary[key], tree, types[1], value => dictionary[key] = value);
        foreach (var (name, leaf) in patch.Properties)
        {
            if (!TryFind(name, out object key))
                continue;
            if (leaf is WithdrawnProperty)
                dictionary.Remove(key);
            else if (TryRead(types[1], leaf, name, out object? value))
                dictionary[key] = value;
        }
        return true;

        bool TryFind(string name, out object key) => JsonDeserializer.TryParseValueType(types[0], name, out key!) && dictionary.Contains(key);
    }

    static bool ApplyToFields(object target, Type type, PropertyTree patch)
    {
        if (patch.Properties.ContainsKey(JsonSerializer.EncodedTypeKey))
            return true;   // an object can't change its type
        // A fresh object of the same type, made when the first default is needed and reused for
        // the other fields of this patch.
        object? untouched = null;
        foreach (var (name, tree) in patch.PropertyTrees)
            if (Find(name) is { } field)
                ApplyToSlot(field.Get(target), tree, field.Type, value => field.Set(target, value));
        foreach (var (name, leaf) in patch.Properties)
        {
            if (Find(name) is not { } field)
                continue;
            object? value = null;
            if (leaf is not WithdrawnProperty && !TryRead(field.Type, leaf, name, out value))
                continue;
            // A withdrawn field, or a null for one that may not be null, gets the value a new
            // object has. The text "null" for a string field with MayBeNull false thus restores
            // that default, while with MayBeNull true it sets null.
            if (value is null && (leaf is WithdrawnProperty || !field.MayBeNull))
                value = field.Get(untouched ??= ReflectionUtility.CreateInstance(type)!);
            field.Set(target, value);
        }
        return true;

        JsonField? Find(string name)
        {
            var field = JsonField.Find(type, name);
            if (field is null)
                Log.ErrorFormat("Could not find field `{0}` for object of type <{1}>", name, type.FullName);
            return field;
        }
    }

    /// <summary>
    /// Patches what is there, or fills a null slot through replace, because only the caller knows
    /// whether that is an element, an entry or a field. If building or storing the new object
    /// fails, the slot isn't filled and the rest of the patch goes on.
    /// </summary>
    static void ApplyToSlot(object? current, PropertyTree patch, Type type, Action<object?> replace)
    {
        if (current is not null)
        {
            Apply(current, patch);
            return;
        }
        try
        {
            replace(JsonDeserializer.DeserializeWrittenByHand(type, patch, Apply));
        }
        catch (Exception e)
        {
            Log.ErrorFormat("A patch gives no {0}: {1}", type, e.Message);
        }
    }

    /// <summary>A number that can't be read counts as zero; a name that an enumeration doesn't have changes nothing.</summary>
    static bool TryRead(Type type, SmartProperty<string> leaf, string name, out object? value)
    {
        value = null;
        bool canBeNull = !type.IsValueType || Nullable.GetUnderlyingType(type) is not null;
        if (canBeNull && leaf.Value.Equals("null", StringComparison.OrdinalIgnoreCase))
            return true;
        // A leaf that carries no JSON kind is read as a string.
        var kind = (leaf as JsonProperty)?.ObjectType ?? JsonObjectType.String;
        bool isRead = JsonDeserializer.TryParseValueType(type, leaf.Value, out value, kind);
        bool fits = value is null ? canBeNull : type.IsInstanceOfType(value);
        // The log and the result differ on purpose: a failed parse that still leaves a value of
        // the right type is logged, yet returns true and is used. A null for a type that can't
        // hold it returns false, and the caller keeps the old value.
        if (!isRead || !fits)
            Log.ErrorFormat("Can't parse and match type for field: {0} with value '{1}'", name, leaf.Value);
        return fits;
    }
}
