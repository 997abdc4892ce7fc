/*
 * Keeps the testers' switches in static memory and announces changes through two events, one for a
 * single switch and one for debug mode as a whole. The setters return early when nothing changes,
 * so they tell listeners only of real changes. Init repeats everything regardless, so whoever
 * needs the starting values from it must subscribe before it runs.
 */
namespace Hurtle;

public enum DebugValueType { MARKETING_BUILD = 0, HUD_ENABLED = 1, TELEPORT_ENABLED = 2, LENGTH = 3 }

/// <summary>Switches for testers. They survive reloads and are never stored.</summary>
public static class DebugController
{
    /// <summary>
    /// Indexed by DebugValueType: a new switch needs a place here, one in Reset, and a number below
    /// LENGTH.
    /// </summary>
    static readonly bool[] debugValues = [false, true, false];

    public static event Action<DebugValueType, bool>? DebugValueChangedEvent;
    public static event Action<bool>? DebugStateChangedEvent;

    /// <summary>Debug mode shortens some timers.</summary>
    public static bool IsDebugEnabled { get; private set; }

    /// <summary>
    /// LENGTH is the count and no switch: it reads as false instead of running past the array.
    /// </summary>
    public static bool GetDebugValue(DebugValueType valueType) => valueType < DebugValueType.LENGTH && debugValues[(int)valueType];

    public static void SetDebugValue(DebugValueType valueType, bool value)
    {
        if (valueType >= DebugValueType.LENGTH || debugValues[(int)valueType] == value)
            return;
        // Stored before it is sent, because SendValue reads the array.
        debugValues[(int)valueType] = value;
        SendValue(valueType);
    }

    public static void ChangeDebugState(bool state)
    {
        if (IsDebugEnabled == state)
            return;
        IsDebugEnabled = state;
        Events.Raise(DebugStateChangedEvent, state);
    }

    /// <summary>Leaves debug mode and tells every switch's value to who listens.</summary>
    public static void Init()
    {
        IsDebugEnabled = false;
        Events.Raise(DebugStateChangedEvent, false);
        for (var type = DebugValueType.MARKETING_BUILD; type < DebugValueType.LENGTH; type++)
            SendValue(type);
    }

    static void SendValue(DebugValueType type) => Events.Each(DebugValueChangedEvent, h => h(type, debugValues[(int)type]));

    internal static void Reset()
    {
        (debugValues[0], debugValues[1], debugValues[2]) = (false, true, false);
        IsDebugEnabled = false;
        DebugValueChangedEvent = null;
        DebugStateChangedEvent = null;
    }
}
