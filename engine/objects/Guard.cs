using System.Reflection;
using Tumble.Storage;

namespace Tumble.Objects;

/// <summary>One component's fault is its own: it is logged, and the others go on.</summary>
public static class Guard
{
    /// <summary>How often each fault came. Most come back in every frame, and would fill the disk with their traces.</summary>
    static readonly Dictionary<(Type Component, Type Fault, MethodBase? Where), int> known = [];

    internal static void Call(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception e)
        {
            Blame(component, e);
        }
    }

    internal static void Blame(Component component, Exception e)
    {
        var fault = (component.GetType(), e.GetType(), e.TargetSite);
        known[fault] = known.GetValueOrDefault(fault) + 1;
        if (known[fault] == 1)
            EngineLog.Error($"{component.GetType().Name} failed: {e}", component);
    }

    /// <summary>A line for each fault that came more than once. To be called at the end.</summary>
    public static void TellCounts()
    {
        foreach (var ((component, fault, where), times) in known)
            if (times > 1)
                EngineLog.Warning($"{component.Name} failed {times} times in all, with {fault.Name} in {where?.Name ?? "?"}");
        known.Clear();
    }

    internal static void Reset() => known.Clear();
}
