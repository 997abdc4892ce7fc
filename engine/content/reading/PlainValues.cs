/*
 * Turns entries of content files into values of a requested type. A table holds, for each plain
 * type, the wording for reports and a reader that gives null when the entry doesn't fit; enums and
 * layer masks get such a pair when they are asked for, because it lists their names. Read fills in
 * parameters, picks the pair, runs the reader and sends a mismatch to the shared Problems, so null
 * or the caller's fallback stands for an unusable entry. Callers ask Knows first, since Read can't
 * handle a type without a form.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.UI;

namespace Tumble.Content.Reading;

/// <summary>Values that stand for themselves: numbers, texts, vectors, colours, curves. What isn't understood is reported.</summary>
sealed class PlainValues(Problems problems)
{
    /// <summary>For each type how an author writes it, and the reading of that, which gives null for anything else.</summary>
    static readonly Dictionary<Type, (string Expected, Func<Entry, object?> Read)> forms = new()
    {
        [typeof(bool)] = ("true or false", e => e.Kind == EntryKind.Bool ? e.Bool : null),
        [typeof(string)] = ("a text", e => e.Kind == EntryKind.Text ? e.Text : null),
        [typeof(float)] = ("a number", e => IsReal(e) ? (float)e.Number : null),
        [typeof(double)] = ("a number", e => e.Kind == EntryKind.Number ? e.Number : null),
        [typeof(int)] = ("a whole number", e => e.IsWholeNumber ? (int)e.Number : null),
        [typeof(long)] = ("a whole number", e => e.Kind == EntryKind.Number && Math.Floor(e.Number) == e.Number ? (long)e.Number : null),
        [typeof(byte)] = ("a whole number from 0 to 255", e => e.IsWholeNumber && e.Number is >= 0 and <= 255 ? (byte)e.Number : null),
        [typeof(Vector2)] = ("two numbers in a list", e => Numbers(e, 2) is [var x, var y] ? new Vector2(x, y) : null),
        [typeof(Vector3)] = ("three numbers in a list", e =>
            Numbers(e, 3) is [var x, var y, var z] ? new Vector3(x, y, z) : Numbers(e, 2) is [var across, var up] ? new Vector3(across, up, 0) : null),
        [typeof(Vector4)] = ("four numbers in a list", e => Numbers(e, 4) is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : null),
        [typeof(Rect)] = ("x, y, width and height in a list", e => Numbers(e, 4) is [var x, var y, var w, var h] ? new Rect(x, y, w, h) : null),
        [typeof(Quaternion)] = ("three angles in degrees", e => Numbers(e, 3) is [var x, var y, var z] ? Angles.ToTurn(x, y, z) : null),
        [typeof(Colour)] = ("a colour such as \"#FFC61A\"", e => e.Kind == EntryKind.Text && Colour.TryParse(e.Text, out var colour) ? colour : null),
        [typeof(Curve)] = ("a number, rows of [time, value], or {\"line\": rows}", CurveText.Read),
        [typeof(Gradient)] = ("a colour, a list of colours, or rows of [at, colour]", GradientText.Read),
        [typeof(object)] = ("a number, a text, true or false", e => e.Kind switch
        {
            EntryKind.Bool => e.Bool,
            EntryKind.Text => e.Text,
            EntryKind.Number when e.IsWholeNumber => (int)e.Number,
            EntryKind.Number => (float)e.Number,
            _ => (object?)null,
        }),
    };

    /// <summary>Curves and the like can be changed by their owner, so each owner needs one of his own.</summary>
    public static bool IsShareable(Type type) => type != typeof(Curve) && type != typeof(Gradient);

    /// <summary>
    /// Must cover the same cases as the choice of form in Read: a type that is no enum, no
    /// LayerMask and not in the table makes the lookup there throw.
    /// </summary>
    public static bool Knows(Type type) => type.IsEnum || type == typeof(LayerMask) || forms.ContainsKey(type);

    /// <summary>The value, or null after a report.</summary>
    public object? Read(Written written, Type type)
    {
        var entry = Parameters.FillAll(written, problems);
        var (expected, read) = type.IsEnum ? EnumForm(type) : type == typeof(LayerMask) ? LayersForm : forms[type];
        if (read(entry) is { } value)
            return value;
        // A broken entry gives null without a report from here. Otherwise the place comes from the
        // entry as written, while the text shows what it became once parameters were filled in.
        if (!entry.IsBroken)
            problems.Add(written.Entry, written.Node, $"expected {expected}, not {entry}");
        return null;
    }

    /// <summary>The value, or after a report the other one.</summary>
    public T Read<T>(Written written, T fallback) => Read(written, typeof(T)) is T read ? read : fallback;

    /// <summary>Three numbers, or a single one where that says enough.</summary>
    public Vector3 NumberOr(Written written, Func<float, Vector3> ofNumber, Vector3 otherwise)
    {
        // Filled here only to see whether it is a single number. Anything else goes to Read as it
        // was written and is filled there, so [1, 2] becomes (1, 2, 0) by the Vector3 form, and a
        // text is reported and gives the fallback.
        var entry = Parameters.Fill(written, problems).Entry;
        return IsReal(entry) ? ofNumber((float)entry.Number) : Read(written, otherwise);
    }

    /// <summary>
    /// Looks at the entry as written, without filling in parameters as Read does.
    /// </summary>
    public bool IsKind(Written written, EntryKind kind, string expected)
    {
        if (written.Entry.Kind == kind)
            return true;
        if (!written.Entry.IsBroken)
            problems.Add(written.Entry, written.Node, $"expected {expected}, not {written.Entry}");
        return false;
    }

    /// <summary>A number that isn't too large for the engine.</summary>
    static bool IsReal(Entry entry) => entry.Kind == EntryKind.Number && float.IsFinite((float)entry.Number);

    /// <summary>
    /// The count must match exactly: [1, 2] gives null for 3, which lets the Vector3 form try again
    /// with 2. One item that is no finite float, such as 1e39, rejects the whole list.
    /// </summary>
    static float[]? Numbers(Entry entry, int count) =>
        entry.Kind == EntryKind.List && entry.Items.Count == count && entry.Items.TrueForAll(IsReal)
            ? [.. entry.Items.Select(i => (float)i.Number)]
            : null;

    static (string, Func<Entry, object?>) EnumForm(Type type)
    {
        string names = string.Join(", ", Enum.GetNames(type));
        bool takesSeveral = type.IsDefined(typeof(FlagsAttribute), false);
        // Enum.TryParse also takes "3" and "A,B", so a text must begin with a letter and hold no
        // comma; it fails on an empty text, which keeps Text[0] in range. A number needs a defined
        // member, so 3 is refused for flags 1 and 2 unless 3 has a name. An empty list is answered
        // with 0 beforehand, because parsing an empty text fails; other lists are joined with
        // commas and combined.
        return (takesSeveral ? $"a list of {names}" : $"one of {names}", e => e.Kind switch
        {
            EntryKind.Text => Enum.TryParse(type, e.Text, ignoreCase: true, out object? one) && char.IsLetter(e.Text[0]) && !e.Text.Contains(',') ? one : null,
            EntryKind.Number => e.IsWholeNumber && Enum.IsDefined(type, Enum.ToObject(type, (int)e.Number)) ? Enum.ToObject(type, (int)e.Number) : null,
            EntryKind.List when takesSeveral && e.Items.Count == 0 => Enum.ToObject(type, 0),
            EntryKind.List when takesSeveral => Enum.TryParse(type, string.Join(',', e.Items.Select(i => i.Text)), ignoreCase: true, out object? several) ? several : null,
            _ => null,
        });
    }

    static (string, Func<Entry, object?>) LayersForm => ($"a layer or a list of them ({string.Join(", ", Layers.Names)})", e =>
    {
        string[] names = e.Kind == EntryKind.List ? [.. e.Items.Select(i => i.Text)] : [e.Text];
        // "*" counts only as a text of its own; inside a list it is looked up like other names.
        // One unknown name refuses the whole list, while an empty list passes and gives the mask
        // of no names.
        return e is { Kind: EntryKind.Text, Text: "*" } ? LayerMask.All
            : Array.TrueForAll(names, n => Layers.Named(n) >= 0) ? new LayerMask(Layers.Mask(names)) : null;
    });
}
