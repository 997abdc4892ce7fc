using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Audio;

/// <summary>How a sound fades with distance. Custom needs a curve, which nothing gives yet: it fades as by default.</summary>
public enum RolloffMode { Logarithmic, Linear, Custom }

/// <summary>
/// Plays one clip at a time. All may be changed while it sounds, without a click. What a frame asks for begins at the frame's end, so
/// the order of calls within a frame doesn't matter. Its time is the sound's own: slow motion doesn't reach it.
/// </summary>
public sealed partial class AudioSource : Component
{
    // A sound from the side still reaches the other ear.
    const float FarthestSide = 0.7f;

    // Samples for which a clink or a hit can still be heard below the next one.
    const int Tail = Mixer.Rate / 8;

    Voice? voice;
    int? startAt;          // the sample at which this frame's end starts the clip
    int cue;               // the sample at which the next Play begins
    float delay;
    bool isPaused;

    /// <summary>What it plays. Another clip, or none, ends the present sound.</summary>
    [Stored]
    public AudioClip? Clip
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            Stop();
            field = value;
        }
    }

    /// <summary>0 to 1. At 0 the sound goes on unheard.</summary>
    [Stored] public float Volume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Speed and pitch, -3 to 3. Below 0 the clip runs backwards, at 0 it stands still.</summary>
    [Stored] public float Pitch { get; set => field = Math.Clamp(value, -3, 3); } = 1;

    [Stored] public bool Loop { get; set; }
    [Stored] public bool Mute { get; set; }

    /// <summary>Plays whenever its object becomes active.</summary>
    [Stored] public bool PlayOnAwake { get; set; }

    /// <summary>-1 left to 1 right.</summary>
    [Stored] public float PanStereo { get; set => field = Math.Clamp(value, -1, 1); }

    /// <summary>0: the same everywhere. 1: comes from the object's place and fades with distance.</summary>
    [Stored] public float SpatialBlend { get; set => field = Math.Clamp(value, 0, 1); }

    /// <summary>Metres up to which it is at its full volume; 0 counts as 1.</summary>
    [Stored] public float MinDistance { get; set; } = 1;

    /// <summary>Metres from which on it fades no more; at linear roll-off it is silent there.</summary>
    [Stored] public float MaxDistance { get; set; } = 500;

    [Stored] public RolloffMode Rolloff { get; set; }

    /// <summary>Goes on while <see cref="AudioListener.Paused"/> halts the others.</summary>
    [Stored] public bool IgnoreListenerPause { get; set; }

    /// <summary>Stays as loud as it is while <see cref="AudioListener.Volume"/> turns the others down.</summary>
    [Stored] public bool IgnoreListenerVolume { get; set; }

    /// <summary>The group that it is turned up and down with.</summary>
    [Stored] public MixerGroup? Output { get; set; }

    // Kept for those who set and read them; the mixer has no such effects.
    [Stored] public int Priority { get; set; } = 128;
    [Stored] public float DopplerLevel { get; set; } = 1;
    [Stored] public float Spread { get; set; }
    [Stored] public float ReverbZoneMix { get; set; } = 1;
    [Stored] public bool Spatialize { get; set; }
    [Stored] public bool BypassEffects { get; set; }
    [Stored] public bool BypassListenerEffects { get; set; }
    [Stored] public bool BypassReverbZones { get; set; }

    /// <summary>A sound plays, or waits out the delay of its start. False while it is paused.</summary>
    public bool IsPlaying => !isPaused && IsUnderWay && Object.ActiveInTree;

    bool IsUnderWay => startAt is not null || voice is { HasEnded: false };

    /// <summary>Where in the clip it is, in seconds; where the next Play begins, if set while nothing plays.</summary>
    public float Time
    {
        get => Clip is { } clip ? TimeSamples / (float)clip.Frequency : 0;
        set => TimeSamples = Clip is { } clip ? (int)(value * clip.Frequency) : 0;
    }

    /// <summary>Where in the clip the sound is, counted in samples; see <see cref="Time"/>.</summary>
    public int TimeSamples
    {
        get => startAt ?? (voice is { HasEnded: false } ? voice.Sample : cue);
        set
        {
            int sample = Clip is { } clip ? Math.Clamp(value, 0, clip.Samples - 1) : 0;
            if (IsUnderWay)
                startAt = sample;
            else
                cue = sample;
        }
    }

    /// <summary>Starts the clip, from its beginning if it plays already. Does nothing without a clip, or while the object is inactive.</summary>
    public void Play() => PlayDelayed(0);

    /// <param name="seconds">Counted by the sound's clock.</param>
    public void PlayDelayed(float seconds)
    {
        if (Clip == null || IsGone || !Object.ActiveInTree)
            return;
        startAt = IsUnderWay ? 0 : cue;
        cue = 0;
        delay = seconds;
        isPaused = false;
        SoundDesk.Follow(this);
    }

    public void Pause() => isPaused = IsUnderWay;

    public void UnPause() => isPaused = false;

    public void Stop()
    {
        voice?.LetGo();
        voice = null;
        startAt = null;
        cue = 0;
        isPaused = false;
    }

    /// <summary>Fills the array with how strong each pitch is at this moment, from 0 Hz to half the clip's frequency. Its length must be a power of two.</summary>
    public void GetSpectrumData(float[] strengths, int channel, SpectrumWindow window)
    {
        if (Clip is { } clip && IsPlaying && !Mute)
            Spectrum.Measure(clip.Channel(Math.Clamp(channel, 0, clip.Channels - 1)), TimeSamples, Volume, window, strengths);
        else
            Array.Clear(strengths);
    }

    protected internal override void OnEnabled()
    {
        if (PlayOnAwake && !IsUnderWay)
            Play();
    }

    protected internal override void OnDisabled()
    {
        if (!Object.ActiveInTree)
            Stop();
    }

    /// <summary>At the end of a frame: gives its wishes to the mixer. False once nothing is left to do.</summary>
    /// <param name="active">All that have wishes, this one too.</param>
    internal bool HandOver(Mixer mixer, List<AudioSource> active, Transform? ears)
    {
        if (IsGone || !Object.ActiveInTree || Clip == null)
            Stop();
        if (!IsUnderWay)
        {
            Stop();
            return false;
        }
        if (startAt is not { } sample)
        {
            Instruct(voice!, ears);
            return true;
        }
        voice?.LetGo(Loop ? Ramp.Frame : Tail);
        voice = mixer.FindFree();
        JoinCrowd(active);
        Instruct(voice, ears);
        bool fromEnd = Pitch < 0 && sample == 0;
        voice.Begin(Clip!, fromEnd ? Clip!.Samples - 1 : sample, (int)Math.Clamp(delay * (double)Mixer.Rate, 0, int.MaxValue));
        startAt = null;
        delay = 0;
        return true;
    }

    void Instruct(Voice to, Transform? ears)
    {
        float gain = Mute || Pitch == 0 ? 0 : AudioListener.Gain * Volume * crowdVolume * (IgnoreListenerVolume ? 1 : AudioListener.Volume) * (Output.OrNull()?.Volume ?? 1);
        float side = PanStereo;
        if (SpatialBlend > 0 && ears is not null)
        {
            var way = ears.ToLocalDirection(Transform.Position - ears.Position);
            float distance = way.Length();
            gain *= float.Lerp(1, LoudnessAt(distance), SpatialBlend);
            side = float.Lerp(side, FarthestSide * way.X / Math.Max(distance, 1), SpatialBlend);
        }
        // The two ears together hear the same power, wherever it comes from.
        to.Want(gain * MathF.Sqrt(1 - side), gain * MathF.Sqrt(1 + side), Pitch * crowdPitch * Clip!.Frequency / Mixer.Rate, Loop,
            hold: isPaused || AudioListener.Paused && !IgnoreListenerPause);
    }

    float LoudnessAt(float distance)
    {
        float near = MinDistance > 0 ? MinDistance : 1;
        return Rolloff == RolloffMode.Linear ? 1 - Math.Clamp((distance - MinDistance) / Math.Max(MaxDistance - MinDistance, 0.001f), 0, 1)
            : near / Math.Clamp(distance, near, Math.Max(MaxDistance, near));
    }
}
