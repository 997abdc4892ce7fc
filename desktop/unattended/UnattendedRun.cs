using System.Globalization;
using Hurtle.Desktop.Sound;
using Tumble.Audio;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Desktop.Unattended;

/// <summary>A run without a player: input from a script, a report of what happens, pictures at their moments, and an end.</summary>
sealed class UnattendedRun : IDisposable
{
    readonly Schedule schedule = new();
    readonly ReportFile? report;

    public UnattendedRun(Options options)
    {
        report = options.Report is { } file ? new ReportFile(file) : null;
        if (options.Script is { } script)
            InputScript.Load(script, schedule);
        if (options.Record is { } sound)
            SoundDesk.Output = new FileOutput(sound);
        foreach (var shot in options.Shots)
            At(shot.Event, shot.Seconds, () => Window.SavePicture(shot.File));
        ScheduleEnd(options.Until ?? "60");
        EngineLog.Written += Count;
    }

    public bool IsOver { get; private set; }

    /// <summary>Error lines so far.</summary>
    public int Errors { get; private set; }

    public void BeforeFrame() => schedule.Advance();

    void ScheduleEnd(string until)
    {
        if (float.TryParse(until, CultureInfo.InvariantCulture, out float seconds))
            schedule.At(seconds, () => IsOver = true);
        else
            schedule.On(until, 0, () => IsOver = true);
    }

    void At(string eventName, float seconds, Action action)
    {
        if (eventName.Length == 0)
            schedule.At(seconds, action);
        else
            schedule.On(eventName, seconds, action);
    }

    void Count(LogLevel level, string line)
    {
        if (level != LogLevel.Error)
            return;
        Errors++;
        Report.Write("Error", ("text", line));
    }

    public void Dispose()
    {
        EngineLog.Written -= Count;
        report?.Dispose();
    }
}
