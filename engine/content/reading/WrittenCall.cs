using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>A constant of a call: how it was written, what it becomes, and something of its type by which the method is chosen.</summary>
readonly record struct Constant(string Text, Value Value, object? Sample);

/// <summary>A line of an authored event, taken apart. Who receives it depends on who has such a method.</summary>
/// <param name="Sent">The type of what the event sends with each call, or null.</param>
sealed record WrittenCall(Target Target, string Method, IReadOnlyList<Constant> Constants, Type? Sent)
{
    /// <summary>Stands in place of a component's number where the method is the object's own.</summary>
    public const int OfObject = -2;

    public const int Nobody = -1;

    readonly object?[] samples = [.. Constants.Select(c => c.Sample)];

    /// <summary>The number of the first component that has the method, <see cref="OfObject"/>, or <see cref="Nobody"/>.</summary>
    public int Choose(IReadOnlyList<Type> components)
    {
        int chosen = Target.Choose(components, Has);
        return chosen != Nobody ? chosen : Target.Component.Length == 0 && Has(typeof(SceneObject)) ? OfObject : Nobody;
    }

    bool Has(Type type) => AuthoredCall.FindMethod(type, Method, samples, Sent) is not null;

    public AuthoredCall For(EngineObject receiver, Building building) =>
        new() { target = receiver, method = Method, arguments = [.. Constants.Select(c => c.Value.For(building))] };

    public string SayNobodyHasIt(IEnumerable<Type> components)
    {
        var methods = components.SelectMany(t => t.GetMethods()).Where(m => !m.IsSpecialName && m.DeclaringType != typeof(object)).Select(m => m.Name);
        return $"nothing on \"{Target}\" has a public method {Method}({string.Join(", ", Constants.Select(c => c.Text))}){Problems.Hint(Method, methods)}";
    }
}
