namespace Tumble.Time;

/// <summary>
/// Tells what happens in a run by name, with the numbers that matter, to whoever listens: the report of an unattended run, input scripts
/// that wait for an event, tests. Without a listener it costs nothing worth counting.
/// </summary>
public static class Report
{
    public delegate void Listener(string what, ReadOnlySpan<(string Name, object? Value)> values);

    public static event Listener? Written;

    public static void Write(string what, params ReadOnlySpan<(string Name, object? Value)> values) => Written?.Invoke(what, values);

    internal static void Reset() => Written = null;
}
