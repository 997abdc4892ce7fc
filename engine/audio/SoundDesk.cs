using Tumble.Time;

namespace Tumble.Audio;

/// <summary>The one mix of the process and its way out. What a frame asks for begins together at the frame's end.</summary>
public static class SoundDesk
{
    static readonly List<AudioSource> active = [];
    static ISoundOutput output = new SilentOutput();

    static SoundDesk()
    {
        Loop.At(Moment.Sound, OnFrame);
        Loop.WasReset += Reset;
    }

    public static Mixer Mixer { get; private set; } = new();

    /// <summary>Silent until somebody puts in a device or a file. The one before is closed.</summary>
    public static ISoundOutput Output
    {
        get => output;
        set
        {
            output.Dispose();
            output = value;
        }
    }

    /// <summary>Lets the source hand its wishes to the mixer at the end of each frame, as long as it has any.</summary>
    internal static void Follow(AudioSource source)
    {
        if (!active.Contains(source))
            active.Add(source);
    }

    static void OnFrame()
    {
        var ears = AudioListener.Ears;
        for (int i = active.Count - 1; i >= 0; i--)
            if (!active[i].HandOver(Mixer, active, ears))
                active.RemoveAt(i);
        output.OnFrame(Mixer);
    }

    static void Reset()
    {
        active.Clear();
        Output = new SilentOutput();
        Mixer = new Mixer();
    }
}
