namespace Tumble.Time;

/// <summary>Time that passes frame by frame, however fast the machine is: an unattended run repeats to the last digit, dates included.</summary>
public sealed class FrameTime(DateTimeOffset? start = null) : TimeProvider
{
    readonly DateTimeOffset start = start ?? new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);
    readonly List<Timer> timers = [];
    long frames;

    public override long TimestampFrequency => 60;
    public override long GetTimestamp() => frames;
    public override DateTimeOffset GetUtcNow() => start + TimeSpan.FromSeconds(frames / 60.0);
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public void Advance(int byFrames = 1) => frames += byFrames;

    /// <summary>Fires the timers that are due, in the order in which they were set: at the frame's turn for such work, as what awaits them runs at once.</summary>
    internal void FireTimers()
    {
        Timer[] due;
        lock (timers)
        {
            if (timers.Count == 0)
                return;
            due = timers.FindAll(t => t.Due <= frames).ToArray();
        }
        foreach (var timer in due)
            timer.Fire();
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    sealed class Timer(FrameTime time, TimerCallback callback, object? state) : ITimer
    {
        TimeSpan period;

        public long Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan newPeriod)
        {
            lock (time.timers)
            {
                time.timers.Remove(this);
                period = newPeriod;
                if (dueTime < TimeSpan.Zero)
                    return true;
                Due = time.frames + Math.Max(1, (long)Math.Ceiling(dueTime.TotalSeconds * 60));
                time.timers.Add(this);
            }
            return true;
        }

        public void Fire()
        {
            Change(period > TimeSpan.Zero ? period : Timeout.InfiniteTimeSpan, period);
            callback(state);
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
