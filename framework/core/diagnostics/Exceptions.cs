using Tumble.Objects;
using Tumble.Storage;

namespace Talvori;

/// <summary>
/// Where programming errors are reported: a null key, a wrong type in the configuration. The configuration's section "diagnostics" says
/// whether they are raised or only logged, so that a released build keeps running. Whoever calls <see cref="Throw"/> must go on soundly
/// when it returns.
/// </summary>
public static class Exceptions
{
    const string throwExceptionsPropertyPath = "throwExceptions";

    static SmartProperty<string>? throwExceptionsProperty;
    static volatile bool throwExceptions;

    /// <summary>Hears each error that is only logged.</summary>
    public static event Action<Exception>? WouldThrow;

    /// <summary>Follows the value "throwExceptions" of that section from now on. Without a section errors are raised.</summary>
    public static void Initialize(PropertyTree? diagnosticsConfig)
    {
        Deinitialize();
        throwExceptionsProperty = diagnosticsConfig?.GetProperty(throwExceptionsPropertyPath, "true") ?? new SmartProperty<string>("true");
        throwExceptionsProperty.ValueChanged += Apply;
        Apply(throwExceptionsProperty.Value);
    }

    internal static void Deinitialize()
    {
        if (throwExceptionsProperty is not null)
            throwExceptionsProperty.ValueChanged -= Apply;
        throwExceptionsProperty = null;
    }

    /// <summary>Forgets everything, as in a process in which the framework hasn't started yet: errors are only logged.</summary>
    internal static void Reset()
    {
        Deinitialize();
        throwExceptions = false;
        WouldThrow = null;
    }

    public static void Throw(Exception exception)
    {
        if (throwExceptions)
            throw exception;
        Events.Raise(WouldThrow, exception);
        EngineLog.Error("Exception has not been thrown! " + exception);
    }

    static void Apply(string text) => throwExceptions = string.Equals(text, "true", StringComparison.OrdinalIgnoreCase);
}
