/*
 * Turns written calls into the calls of an AuthoredEvent in two stages. While the files are read,
 * Read fills in parameters, Parse splits each line into target, method and constants, and Aim
 * settles who receives it; a call that fails here is left out and the others stay. The functions
 * that remain run once for each building, because the objects and components they need exist only
 * then. A target that leads out of the known nodes is looked up and matched at that second stage,
 * by AimOutside.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Content.Reading;

/// <summary>
/// Authored events: one call or a list of them, such as "/Managers/GameManager.StartGameplay()" or "./Panel.Show(true, 'now')". Without a
/// path the node itself is meant. Constants are numbers, true, false, texts in single quotes, names of an enum, and paths of nodes.
/// </summary>
sealed partial class EventReader(Problems problems, References references)
{
    /// <summary>
    /// The target is matched lazily, so it grows until a name directly before a bracket is left:
    /// "./Panel.Show(true, 'now')" gives "./Panel", "Show" and "true, 'now'". With "Show()" the
    /// target is empty.
    /// </summary>
    [GeneratedRegex(@"^(?<target>.*?)\.?(?<method>[A-Za-z_]\w*)\((?<arguments>.*)\)$")]
    private static partial Regex Call { get; }

    /// <summary>
    /// Quoted text comes first, so a comma inside quotes doesn't split it: 'a, b' is one argument.
    /// </summary>
    [GeneratedRegex(@"\s*(?:'(?<text>[^']*)'|(?<word>[^,']+?))\s*(?:,|$)")]
    private static partial Regex Argument { get; }

    public Value? Read(Written written, Type type)
    {
        var sent = type.IsGenericType ? type.GetGenericArguments()[0] : null;
        var entries = written.Entry.Kind == EntryKind.List ? written.Entry.Items : [written.Entry];
        var calls = new List<Func<Building, AuthoredCall?>>();
        foreach (var entry in entries)
        {
            var line = Parameters.Fill(written.With(entry), problems);
            if (!line.Entry.IsBroken && Parse(line, sent) is { } call && Aim(line, call) is { } aimed)
                calls.Add(aimed);
        }
        // The new list takes the place of the calls that a present event had; it isn't added to
        // them. Calls that find nobody while building are null, and OfType drops them.
        return Value.Altering((building, present) =>
        {
            var authored = (AuthoredEvent)(present ?? Activator.CreateInstance(type)!);
            authored.calls = [.. calls.Select(c => c(building)).OfType<AuthoredCall>()];
            return authored;
        });
    }

    /// <summary>Finds who receives the call; null after a report.</summary>
    Func<Building, AuthoredCall?>? Aim(Written written, WrittenCall call)
    {
        if (references.Find(written, call.Target.Path) is not { } node)
            return references.LeadsOut(written, call.Target, types => call.Choose(types) != WrittenCall.Nobody)
                ? building => AimOutside(written, call, building) : null;
        // The choice is a position in node.Components, so that list must keep its order until the
        // building is made. Number is read only inside the function, when the build runs.
        int chosen = call.Choose(node.ComponentTypes);
        if (chosen >= 0)
            return building => call.For(building.Components[node.Components[chosen].Number], building);
        if (chosen == WrittenCall.OfObject)
            return building => call.For(building.Objects[node.Number], building);
        // An incomplete node had an unknown component reported already, and the method may belong
        // to that one.
        if (!node.IsIncomplete)
            problems.Add(written.Entry, written.Node, call.SayNobodyHasIt(node.ComponentTypes));
        return null;
    }

    static AuthoredCall? AimOutside(Written written, WrittenCall call, Building building)
    {
        if (References.FindOutside(written, call.Target, building) is not { } found)
            return null;
        List<Type> types = [.. found.Components.Select(c => c.GetType())];
        int chosen = call.Choose(types);
        if (chosen >= 0)
            return call.For(found.Components[chosen], building);
        if (chosen == WrittenCall.OfObject)
            return call.For(found, building);
        EngineLog.Error($"{written.Entry.File}:{written.Entry.Line}: {written.Node.Path}: {call.SayNobodyHasIt(types)}");
        return null;
    }

    WrittenCall? Parse(Written written, Type? sent)
    {
        // An entry that isn't text has an empty Text, so it fails to match and is reported here
        // too.
        var match = Call.Match(written.Entry.Text);
        if (!match.Success)
        {
            problems.Add(written.Entry, written.Node, $"expected a call such as \"./Panel.Show(true)\", not {written.Entry}");
            return null;
        }
        var constants = Argument.Matches(match.Groups["arguments"].Value).Where(a => a.Length > 0).Select(a => ReadConstant(written, a));
        return new WrittenCall(Target.Parse(match.Groups["target"].Value.TrimEnd('/')), match.Groups["method"].Value, [.. constants], sent);
    }

    Constant ReadConstant(Written written, Match argument)
    {
        if (argument.Groups["text"].Success)
            return Plain(argument.Groups["text"].Value);
        string word = argument.Groups["word"].Value;
        if (word is "true" or "false")
            return Plain(word == "true");
        // The order decides the type: 2 is an int, 2.5 a float, and 3000000000, too large for an
        // int, a float as well. Quoted '2' was returned above as text.
        if (int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole))
            return Plain(whole);
        if (float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
            return Plain(number);
        if (!Target.IsPath(word))
            return Plain(word);
        string component = Target.Parse(word).Component;
        var type = component.Length == 0 ? typeof(SceneObject) : TypeRegistry.FindComponent(component) ?? typeof(Component);
        // The node's object doesn't exist yet, so a sample carries its type for choosing the
        // method. A path that can't be read becomes a null value, which keeps the other arguments
        // in their places.
        return new Constant(word, references.Read(written.With(Entry.OfText(word, written.Entry)), type) ?? Value.Same(null), SampleOf(type));

        Constant Plain(object value) => new(argument.Value.Trim(' ', ','), Value.Same(value), value);
    }

    /// <summary>Something of the type, good for nothing but its type.</summary>
    static object? SampleOf(Type type) => type == typeof(string) ? "" : type.IsAbstract ? null : RuntimeHelpers.GetUninitializedObject(type);
}
