using Tumble.Time;

namespace Hurtle.Desktop.Unattended;

/// <summary>Things to do at a time of the run, or some time after each event of a name.</summary>
sealed class Schedule
{
    readonly List<(double At, Action Do)> due = [];
    readonly List<(string Event, float After, Action Do)> onEvents = [];

    public Schedule() => Report.Written += (what, _) =>
    {
        foreach (var (name, after, action) in onEvents)
            if (name == what)
                At(Clock.Real + after, action);
    };

    public void At(double seconds, Action action) => due.Add((seconds, action));
    public void On(string name, float after, Action action) => onEvents.Add((name, after, action));

    /// <summary>Does what is due, the earliest first.</summary>
    public void Advance()
    {
        for (int next = Next(); next >= 0; next = Next())
        {
            var action = due[next].Do;
            due.RemoveAt(next);
            action();
        }
    }

    int Next()
    {
        int next = -1;
        for (int i = 0; i < due.Count; i++)
            if (due[i].At <= Clock.Real + 1e-4 && (next < 0 || due[i].At < due[next].At))
                next = i;
        return next;
    }
}
