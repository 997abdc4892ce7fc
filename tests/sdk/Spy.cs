using System.Reflection;
using Talvori.Utility;

namespace Talvori.Tests.Sdk;

/// <summary>Takes any slot: notes what it is told, and throws at everything if a test wants that.</summary>
public class Spy : DispatchProxy
{
    readonly List<(string Name, object?[] Arguments)> heard = [];
    bool isBroken;

    public static (T Slot, Spy Spy) In<T>(bool isBroken = false) where T : class
    {
        var slot = Create<T, Spy>();
        var spy = (Spy)(object)slot;
        spy.isBroken = isBroken;
        return (slot, spy);
    }

    /// <summary>Without callbacks: "LogEvent jump".</summary>
    public IEnumerable<string> Calls => heard.Select(call => string.Join(' ', [call.Name, .. call.Arguments.Where(a => a is not Delegate and not null)]));

    /// <summary>The callbacks that came with the last call of that name.</summary>
    public T Callback<T>(string name, int index = 0) where T : Delegate => heard.Last(call => call.Name == name).Arguments.OfType<T>().ElementAt(index);

    public object?[] Last(string name) => heard.Last(call => call.Name == name).Arguments;

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        heard.Add((method!.Name, arguments ?? []));
        if (isBroken)
            throw new InvalidOperationException($"{method.Name} on purpose");
        return method.ReturnType == typeof(string) ? "" : ReflectionUtility.GetDefaultValue(method.ReturnType);
    }
}
