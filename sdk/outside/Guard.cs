using System.Reflection;
using Tumble.Storage;

namespace Talvori.Sdks;

/// <summary>
/// Stands around a publisher's SDK, so that the game plays on when it throws. What it was only told is lost then, and logged; what it was
/// asked for still throws, as the caller must answer for it.
/// </summary>
class Guard : DispatchProxy
{
    object inner = null!;

    public static T Around<T>(T sdk) where T : class
    {
        if (sdk is IStandIn or Guard)
            return sdk;
        var guarded = Create<T, Guard>();
        ((Guard)(object)guarded).inner = sdk;
        return guarded;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        try
        {
            return method!.Invoke(inner, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        catch (Exception e) when (IsOnlyTold(method!))
        {
            EngineLog.Warning($"{inner.GetType().Name} failed at {method!.Name}: {e.Message}");
            return null;
        }
    }

    static bool IsOnlyTold(MethodInfo method) =>
        method.ReturnType == typeof(void) && (method.IsSpecialName || !method.GetParameters().Any(p => p.ParameterType.IsAssignableTo(typeof(Delegate))));
}
