namespace Hurtle.Bench;

/// <summary>What went wrong, and each error that was written: how often, and when it first did.</summary>
sealed class Faults
{
    readonly Dictionary<string, (int Count, int Frame)> found = [];

    public Faults() => EngineLog.Written += (level, text) =>
    {
        if (level == LogLevel.Error)
            Add(text.Split('\n')[0]);
    };

    public int Count => found.Values.Sum(static f => f.Count);

    public void Add(string text)
    {
        var (count, frame) = found.GetValueOrDefault(text, (0, Clock.Frame));
        found[text] = (count + 1, frame);
    }

    public void Show()
    {
        foreach (var (text, (count, frame)) in found.OrderByDescending(static f => f.Value.Count))
            Console.WriteLine($"{count,7} × from {frame / 60f:0.0} s on  {text}");
    }
}
