using Tumble.Maths;

namespace Tumble.Animation;

/// <summary>How far a player is with one of its clips. Setting the speed or the time doesn't start it; playing keeps what was set.</summary>
public sealed class ClipState
{
    internal ClipState(Clip clip, Binding[] bindings)
    {
        Clip = clip;
        Bindings = bindings;
        Length = clip.FullLength;
        Repeats = clip.repeats;
    }

    internal Clip Clip { get; }
    internal Binding[] Bindings { get; }

    public string Name => Clip.name;

    /// <summary>1 is as it was made; 0 holds it; below 0 it runs backwards.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds from its start.</summary>
    public float Time { get; set; }

    /// <summary>0 at the start, 1 at the end.</summary>
    public float Time01
    {
        get => Time / Length;
        set => Time = value * Length;
    }

    /// <summary>Seconds at speed 1.</summary>
    public float Length { get; }

    public bool Repeats { get; set; }

    public bool IsPlaying { get; internal set; }

    /// <summary>How much of the pose comes from this clip, from 0 to 1, while it fades in or out.</summary>
    internal float Weight { get; set; }

    internal float WeightPerSecond { get; set; }

    /// <summary>The clip has ended, but its last pose still fades out under the next one.</summary>
    internal bool IsHeld { get; set; }

    internal void Start()
    {
        if (IsHeld)
            Time = 0;
        if (!IsPlaying && Speed < 0 && Time == 0)
            Time = Length;
        IsPlaying = true;
        IsHeld = false;
    }

    /// <summary>Takes the clip back to its beginning.</summary>
    internal void Rewind()
    {
        IsPlaying = IsHeld = false;
        Time = Weight = WeightPerSecond = 0;
    }

    /// <returns>Whether it has just ended.</returns>
    internal bool Advance(float seconds)
    {
        if (!IsPlaying)
            return false;
        Time += seconds * Speed;
        if (Time >= 0 && Time <= Length)
            return Time == Length && Speed > 0 && !Repeats;
        if (Repeats)
        {
            Time = Ease.Repeat(Time, Length);
            return false;
        }
        bool hasEnded = Time > Length ? Speed > 0 : Speed < 0;
        Time = Math.Clamp(Time, 0, Length);
        return hasEnded;
    }
}
