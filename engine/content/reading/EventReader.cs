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
    [GeneratedRegex(@"^(?<target>.*?)\.?(?<method>[A-Za-z_]\w*)\((?<arguments>.*)\)$")]
    private static partial Regex Call { get; }

    [GeneratedRegex(@"\s*(?:'(?<text>[^']*)'|(?<word>[^,']+?))\s*(?:,|$)")]
    private static partial Regex Argument { get; }

    /// <summary>A constant, and for a component of this tree an empty one of its type, by which the method is chosen.</summary>
    readonly record struct Constant(Value Value, object? Sample);

    public Value? Read(Written written, Type type)
    {
        object? sent = type.IsGenericType ? Sample(type.GetGenericArguments()[0]) : null;
        var entries = written.Entry.Kind == EntryKind.List ? written.Entry.Items : [written.Entry];
        var calls = new List<Func<Building, AuthoredCall?>>();
        foreach (var entry in entries)
            if (ReadCall(Parameters.Fill(written.With(entry), problems), sent) is { } call)
                calls.Add(call);
        return Value.Altering((building, present) =>
        {
            var authored = (AuthoredEvent)(present ?? Activator.CreateInstance(type)!);
            authored.calls = [.. calls.Select(c => c(building)).OfType<AuthoredCall>()];
            return authored;
        });
    }

    Func<Building, AuthoredCall?>? ReadCall(Written written, object? sent)
    {
        var match = Call.Match(written.Entry.Text);
        if (!match.Success)
        {
            problems.Add(written.Entry, written.Node, $"expected a call such as \"./Panel.Show(true)\", not {written.Entry}");
            return null;
        }
        string method = match.Groups["method"].Value;
        var constants = new List<Constant>();
        foreach (Match argument in Argument.Matches(match.Groups["arguments"].Value))
            if (argument.Length > 0)
                constants.Add(ReadConstant(written, argument));
        var target = Target.Parse(match.Groups["target"].Value.TrimEnd('/'));
        object?[] samples = [.. constants.Select(c => c.Sample)];

        if (references.Find(written, target.Path) is not { } node)
            return !references.LeadsOut(written, target, types => Choose(types) != -1) ? null : building =>
                References.FindOutside(written, target, building) is not { } found ? null
                : Choose(found.Components.Select(c => c.GetType()).ToList()) is var other && other >= 0 ? Make(building, found.Components[other])
                : other == OnObject ? Make(building, found)
                : Missing(found.Components.Select(c => c.GetType()), line => EngineLog.Error(line));
        int chosen = Choose(node.ComponentTypes);
        if (chosen >= 0)
            return building => Make(building, building.Components[node.Components[chosen].Number]);
        if (chosen == OnObject)
            return building => Make(building, building.Objects[node.Number]);
        Missing(node.ComponentTypes, line => problems.Add(written.Entry, written.Node, line));
        return null;

        int Choose(IReadOnlyList<Type> components) =>
            target.Choose(components, t => AuthoredCall.FindMethod(t, method, samples, sent) is not null) is var i && i >= 0 ? i
            : target.Component.Length == 0 && AuthoredCall.FindMethod(typeof(SceneObject), method, samples, sent) is not null ? OnObject : -1;

        AuthoredCall Make(Building building, EngineObject receiver) =>
            new() { target = receiver, method = method, arguments = [.. constants.Select(c => c.Value.For(building))] };

        AuthoredCall? Missing(IEnumerable<Type> components, Action<string> report)
        {
            var types = components.ToList();
            var methods = types.SelectMany(t => t.GetMethods()).Where(m => m.DeclaringType!.Assembly != typeof(object).Assembly && !m.IsSpecialName);
            report($"nothing on \"{target}\" has a public method {method}({string.Join(", ", samples)}){Problems.Hint(method, methods.Select(m => m.Name))}");
            return null;
        }
    }

    const int OnObject = -2;

    Constant ReadConstant(Written written, Match argument)
    {
        if (argument.Groups["text"].Success)
            return Plain(argument.Groups["text"].Value);
        string word = argument.Groups["word"].Value;
        if (word is "true" or "false")
            return Plain(word == "true");
        if (int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole))
            return Plain(whole);
        if (float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
            return Plain(number);
        if (!Target.IsPath(word))
            return Plain(word);
        var target = Target.Parse(word);
        var type = target.Component.Length == 0 ? typeof(SceneObject) : TypeRegistry.FindComponent(target.Component) ?? typeof(Component);
        return references.Read(written.With(Entry.OfText(word, written.Entry)), type) is { } value
            ? new Constant(value, Sample(type)) : new Constant(Value.Same(null), null);

        static Constant Plain(object value) => new(Value.Same(value), value);
    }

    /// <summary>Something of the type, good for nothing but its type.</summary>
    static object? Sample(Type type) => type == typeof(string) ? "" : type.IsAbstract ? null : RuntimeHelpers.GetUninitializedObject(type);
}
