using Tumble.Time;

namespace Talvori.Sdks;

/// <summary>Where the words for an absent SDK go: into the run's report, if somebody writes one.</summary>
static class Told
{
    public static void Write(string call, params ReadOnlySpan<(string Name, object? Value)> values)
    {
        Span<(string, object?)> all = new (string, object?)[values.Length + 1];
        all[0] = ("call", call);
        values.CopyTo(all[1..]);
        Report.Write("Outside", all);
    }

    public static (string, object?)[] Pairs<T>(IReadOnlyDictionary<string, T>? values) =>
        values is null ? [] : [.. values.Select(static pair => (pair.Key, (object?)pair.Value))];
}
