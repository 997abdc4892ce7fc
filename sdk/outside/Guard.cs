using System.Reflection;
using Talvori.Utility;
using Tumble.Storage;

namespace Talvori.Sdks;

/// <summary>
/// Stands around a publisher's SDK, so that the game plays on when it throws: what it was told is lost then, and what it knows counts as
/// nothing. Only a question with a callback, or one that is <see cref="AwaitedAttribute"/>, still throws: whoever asks waits for the answer.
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
        catch (Exception e) when (!IsAwaited(method!))
        {
            EngineLog.Warning($"{inner.GetType().Name} failed at {method!.Name}: {e.Message}");
            return method.ReturnType == typeof(string) ? "" : ReflectionUtility.GetDefaultValue(method.ReturnType);
        }
    }

    static bool IsAwaited(MethodInfo method) => method.IsDefined(typeof(AwaitedAttribute))
        || !method.IsSpecialName && method.GetParameters().Any(parameter => parameter.ParameterType.IsAssignableTo(typeof(Delegate)));
}

/// <summary>Marks a question whose answer comes by an event.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class AwaitedAttribute : Attribute;
