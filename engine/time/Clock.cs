namespace Tumble.Time;

/// <summary>
/// All times of the game, in seconds. A frame is always 1/60 s of real time, and that times <see cref="Scale"/> of game time; a physics
/// step is 0.02 s of game time.
/// </summary>
public static class Clock
{
    public const float FrameLength = 1 / 60f;
    public const float FixedStep = 0.02f;

    static TimeProvider provider = TimeProvider.System;
    static long start = provider.GetTimestamp();
    static float scale = 1;

    /// <summary>Gives dates, real time and timers. Unattended runs put in a <see cref="FrameTime"/>, so that everything repeats.</summary>
    public static TimeProvider Provider
    {
        get => provider;
        set
        {
            provider = value;
            start = value.GetTimestamp();
            RealTime = 0;
        }
    }

    /// <summary>How fast game time runs; 0 stands still while frames, UI, input and real-time waits go on.</summary>
    public static float Scale
    {
        get => scale;
        set => scale = float.IsNaN(value) ? scale : Math.Clamp(value, 0, 100);
    }

    /// <summary>Game time of this frame, or of the physics step during one.</summary>
    public static float Delta { get; internal set; }

    /// <summary>Whether a physics step runs at this moment.</summary>
    public static bool IsInStep { get; internal set; }

    public static float UnscaledDelta => FrameLength;

    /// <summary>Game time since the process began.</summary>
    public static float Now => (float)GameTime;

    /// <summary>
    /// Game time since the process began, to the last digit: for moments that are kept and for what swings by itself, since after hours <see
    /// cref="Now"/> moves in jerks. Only differences become <c>float</c>.
    /// </summary>
    public static double GameTime { get; internal set; }

    /// <summary>Game time since the main scene was loaded.</summary>
    public static float SinceLoad => (float)(GameTime - loadedAt);

    static double loadedAt;

    /// <summary>Real time since the process began, as it was when the frame began.</summary>
    public static float Real => (float)RealTime;

    /// <summary>Real time since the process began, to the last digit; see <see cref="GameTime"/>.</summary>
    public static double RealTime { get; private set; }

    /// <summary>Real time that has passed since a moment of it.</summary>
    public static float RealSince(double moment) => (float)(RealTime - moment);

    /// <summary>Frames since the process began.</summary>
    public static int Frame { get; private set; }

    public static DateTimeOffset UtcNow => provider.GetUtcNow();

    internal static void BeginFrame()
    {
        Frame++;
        RealTime = provider.GetElapsedTime(start).TotalSeconds;
        Delta = FrameLength * scale;
    }

    internal static void RestartSinceLoad() => loadedAt = GameTime;

    internal static void Reset()
    {
        Provider = new FrameTime();
        scale = 1;
        GameTime = loadedAt = 0;
        Delta = 0;
        IsInStep = false;
        Frame = 0;
    }
}
