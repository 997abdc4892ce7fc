using System.Globalization;
using System.Reflection;
using Tumble.Storage;

namespace Tumble.Objects;

/// <summary>One line of an authored event: call this method of that component, or of the object itself, with these constants.</summary>
public sealed class AuthoredCall
{
    /// <summary>A component, or a scene object for its own methods such as "SetActive".</summary>
    public EngineObject? target;

    /// <summary>A public method.</summary>
    public string method = "";

    /// <summary>Up to two constants: bool, int, float, text or an engine object.</summary>
    public object?[] arguments = [];

    MethodInfo? found;
    object?[]? values;

    /// <param name="sentType">What kind of value the event sends; null if none.</param>
    internal void Invoke(object? sent, Type? sentType)
    {
        if (!EngineObject.Alive(target))
            return;
        found ??= FindMethod(target.GetType(), method, arguments, sentType);
        if (found is null)
        {
            EngineLog.Error($"An event calls {target.GetType().Name}.{method}, which has no public form for ({string.Join(", ", arguments)})", target);
            return;
        }
        values ??= Fitted(found.GetParameters(), arguments);
        if (arguments.Length == 0 && sentType is not null && found.GetParameters() is [var only] && only.ParameterType.IsAssignableFrom(sentType))
            values[0] = sent;
        try
        {
            found.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
        }
        catch (Exception e)
        {
            EngineLog.Error($"{target.GetType().Name}.{method} failed: {e}", target);
        }
    }

    /// <summary>The method that fits the constants, or without constants the value that the event sends; null if there is none.</summary>
    public static MethodInfo? FindMethod(Type type, string name, IReadOnlyList<object?> arguments, Type? sent = null)
    {
        MethodInfo? takesSent = null;
        foreach (var method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy))
        {
            if (method.Name != name || method.IsGenericMethod)
                continue;
            var parameters = method.GetParameters();
            if (arguments.Count == 0 && parameters.Length == 1 && sent is not null && parameters[0].ParameterType.IsAssignableFrom(sent))
                takesSent = method;
            if (parameters.Length >= arguments.Count && parameters.Skip(arguments.Count).All(p => p.HasDefaultValue)
                && arguments.Select((a, i) => Fits(parameters[i].ParameterType, a)).All(fits => fits))
                return takesSent ?? method;
        }
        return takesSent;
    }

    static bool Fits(Type type, object? value) =>
        value is null ? !type.IsValueType
        : type.IsInstanceOfType(value) || type.IsEnum && (value is int || value is string name && Enum.TryParse(type, name, out _))
          || value is int && (type == typeof(float) || type == typeof(double))
          || value is float && type == typeof(double);

    static object?[] Fitted(ParameterInfo[] parameters, object?[] arguments)
    {
        var values = new object?[parameters.Length];
        for (int i = 0; i < values.Length; i++)
        {
            var type = parameters[i].ParameterType;
            object? value = i < arguments.Length ? arguments[i] : parameters[i].HasDefaultValue ? parameters[i].DefaultValue : null;
            values[i] = value is null || type.IsInstanceOfType(value) ? value
                : type.IsEnum ? (value is string name ? Enum.Parse(type, name) : Enum.ToObject(type, value))
                : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
        }
        return values;
    }
}

/// <summary>
/// Something that happens, and who wants to know: calls written in scene files first, then code. Listeners may come and go while it is
/// raised; those of destroyed objects are skipped.
/// </summary>
public class AuthoredEvent
{
    /// <summary>In the order in which they are made.</summary>
    public List<AuthoredCall> calls = [];

    Action? listeners;

    public void Add(Action listener) => listeners += listener;
    public void Remove(Action listener) => listeners -= listener;

    /// <summary>Whether scene data holds any call.</summary>
    public bool HasCalls => calls.Count > 0;

    public void Invoke() => Send(null, null);

    private protected void Send(object? sent, Type? type)
    {
        for (int i = 0; i < calls.Count; i++)
            calls[i].Invoke(sent, type);
        Events.Raise(listeners);
    }
}

/// <summary>An event that sends a value, such as a switch its new state. Calls without constants get it if their method takes it.</summary>
public sealed class AuthoredEvent<T> : AuthoredEvent
{
    Action<T>? listeners;

    public void Add(Action<T> listener) => listeners += listener;
    public void Remove(Action<T> listener) => listeners -= listener;

    public void Invoke(T value)
    {
        Send(value, typeof(T));   // also to those who don't ask for it
        Events.Raise(listeners, value);
    }
}
