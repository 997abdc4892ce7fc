using System.Globalization;
using Hurtle.Desktop.Sound;
using Tumble.Audio;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Desktop.Unattended;

/// <summary>A run without a player: input from a script, a report of what happens, pictures at their moments, and an end.</summary>
sealed class UnattendedRun : IDisposable
{
    /// <summary>Seconds of game time in which a run has to begin.</summary>
    const float Patience = 60;

    readonly Schedule schedule = new();
    readonly ReportFile? report;
    readonly PictureTimes? pictures;
    readonly AutoPlayer? player;
    readonly int runs;
    readonly float playsFrom;
    float lastPlayed;
    bool isOver;

    public UnattendedRun(Options options)
    {
        report = options.Report is { } file ? new ReportFile(file) : null;
        pictures = options.Pictures ? new PictureTimes() : null;
        if (options.Script is { } script)
            InputScript.Load(script, schedule);
        if (options.Record is { } sound)
            SoundDesk.Output = new FileOutput(sound);
        foreach (var shot in options.Shots)
            At(shot.Event, shot.Seconds, () => Window.SavePicture(shot.File));
        runs = options.Runs;
        if (options.Demonstration is { } folder)
        {
            Demonstration.Plan(folder, schedule);
            playsFrom = Demonstration.PlaysFrom;
            schedule.On(Demonstration.End, Demonstration.EndsAfter, () => isOver = true);
        }
        schedule.On("Upgrade", 0, () => lastPlayed = Clock.Real);   // who has much to buy is still there
        player = runs > 0 || options.Demonstration is not null ? new AutoPlayer() : null;
        if (options.Until is not null || player is null)
            ScheduleEnd(options.Until ?? "60");
        EngineLog.Written += Count;
    }

    /// <summary>The end that was asked for has come; after runs, once the player is back at the menu.</summary>
    public bool IsOver => isOver || runs > 0 && player!.Runs >= runs && !GameManager.wasInGameplay;

    /// <summary>How many error lines there were so far.</summary>
    public int Errors { get; private set; }

    public void BeforeFrame()
    {
        schedule.Advance();
        if (Clock.Real >= playsFrom)
            player?.BeforeFrame();
        if (runs > 0)
            SeeThatRunsBegin();
    }

    void SeeThatRunsBegin()
    {
        if (GameManager.inGameplay)
            lastPlayed = Clock.Real;
        if (isOver || Clock.Real < lastPlayed + Patience)
            return;
        EngineLog.Error($"No run begins any more: {player!.Runs} of {runs} were played");
        isOver = true;
    }

    void ScheduleEnd(string until)
    {
        if (float.TryParse(until, CultureInfo.InvariantCulture, out float seconds))
            schedule.At(seconds, () => isOver = true);
        else
            schedule.On(until, 0, () => isOver = true);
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
        if (level == LogLevel.Error)
            MainThread.Do(() =>
            {
                Errors++;
                Report.Write("Error", ("text", line));
            });
    }

    public void Dispose()
    {
        EngineLog.Written -= Count;
        report?.Dispose();
        pictures?.Dispose();
    }
}
