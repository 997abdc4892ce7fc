using System.Runtime.Intrinsics;
using Tumble.Time;

namespace Tumble.Audio;

/// <summary>
/// One sounding clip, shared by two threads without a lock: the game's says what it wants, the sound's follows in ramps and says how
/// far it is. A voice that has ended, or was let go, is used again.
/// </summary>
sealed class Voice
{
    const double One = 1L << 32;

    // What the game wants.
    AudioClip clip = null!;
    volatile float wantedLeft, wantedRight, wantedSpeed;
    volatile bool loops, isHeld, isLetGo;
    volatile int fade = Ramp.Frame;

    // What the sound thread reached. It may touch this only while the voice plays, the game's thread only while it doesn't.
    Ramp left, right, speed;
    int delay;
    long place;   // samples in the upper 32 bits, parts of one in the lower
    volatile bool isPlaying;

    /// <summary>Whether a source still cares for it. Only the game's thread knows.</summary>
    public bool IsTaken { get; set; }

    public bool HasEnded => !isPlaying;

    /// <summary>Where in the clip it is.</summary>
    public int Sample => (int)(Volatile.Read(ref place) >> 32);

    /// <param name="leftGain">1 is as loud as the clip.</param>
    /// <param name="clipSpeed">Samples of the clip for each one of the mix; below zero it runs backwards.</param>
    /// <param name="hold">Fades out and stands still until it is wanted again.</param>
    public void Want(float leftGain, float rightGain, float clipSpeed, bool loop, bool hold)
    {
        // One wrong number in the game must not silence everything else in the mix.
        wantedLeft = float.IsFinite(leftGain) ? leftGain : 0;
        wantedRight = float.IsFinite(rightGain) ? rightGain : 0;
        wantedSpeed = float.IsFinite(clipSpeed) ? clipSpeed : 0;
        loops = loop;
        isHeld = hold;
    }

    /// <summary>Begins as wanted. Only a clip heard from its end on has an edge of its own; a loop, or a start in the middle, is faded in.</summary>
    public void Begin(AudioClip newClip, int sample, int silentSamples)
    {
        clip = newClip;
        _ = clip.Channel(0);   // unpacks it here: the sound thread can't wait for that
        place = (long)sample << 32;
        delay = silentSamples;
        bool hasEdge = !loops && !isHeld && (sample == 0 || sample == clip.Samples - 1);
        left = new Ramp(hasEdge ? wantedLeft : 0);
        right = new Ramp(hasEdge ? wantedRight : 0);
        speed = new Ramp(wantedSpeed);
        isLetGo = false;
        IsTaken = true;
        isPlaying = true;   // hands it over: all writes above are seen first
    }

    /// <summary>Fades out and ends, by itself.</summary>
    /// <param name="samples">How long it can still be heard.</param>
    public void LetGo(int samples = Ramp.Frame)
    {
        fade = samples;
        isLetGo = true;
        IsTaken = false;
    }

    /// <summary>On the sound thread: goes on by a block, and adds it to what both ears hear.</summary>
    /// <param name="isHeard">False where nobody listens: then it only keeps the time.</param>
    public void Advance(Span<float> leftEar, Span<float> rightEar, bool isHeard)
    {
        if (!isPlaying)
            return;
        bool fades = isLetGo || isHeld || App.IsPaused;
        float left0 = left.Value, right0 = right.Value;
        if (fades && (delay > 0 || left0 == 0 && right0 == 0))
        {
            isPlaying = !isLetGo;
            return;
        }
        int way = isLetGo ? fade : Ramp.Frame;
        left.Aim(fades ? 0 : wantedLeft, way);
        right.Aim(fades ? 0 : wantedRight, way);
        speed.Aim(wantedSpeed);
        float left1 = left.Advance(leftEar.Length), right1 = right.Advance(leftEar.Length);
        long step = (long)(speed.Advance(leftEar.Length) * One);

        int silent = Math.Min(delay, leftEar.Length), count = leftEar.Length - silent;
        delay -= silent;
        if (isHeard && (left0 != 0 || left1 != 0 || right0 != 0 || right1 != 0))
        {
            Span<float> samples = stackalloc float[count];
            Resampler.Read(clip.Channel(0), place, step, loops, samples);
            Add(samples, leftEar[silent..], left0, left1);
            if (clip.Channels == 2)
                Resampler.Read(clip.Channel(1), place, step, loops, samples);
            Add(samples, rightEar[silent..], right0, right1);
        }
        MoveTo(place + step * count);
    }

    void MoveTo(long next)
    {
        long end = (long)clip.Samples << 32;
        if (next < 0 || next >= end)
        {
            if (!loops)
            {
                isPlaying = false;
                return;
            }
            next %= end;
            if (next < 0)
                next += end;
        }
        Volatile.Write(ref place, next);
    }

    /// <summary>The gain goes from the one value to the other in a straight line.</summary>
    static void Add(ReadOnlySpan<float> samples, Span<float> ear, float gain, float lastGain)
    {
        float slope = (lastGain - gain) / ear.Length;
        int i = 0;
        var gains = Vector256.Create(gain) + Vector256.Create(0f, 1, 2, 3, 4, 5, 6, 7) * slope;
        for (; i <= ear.Length - 8; i += 8)
        {
            (Vector256.Create(ear[i..]) + Vector256.Create(samples[i..]) * gains).CopyTo(ear[i..]);
            gains += Vector256.Create(slope * 8);
        }
        for (; i < ear.Length; i++)
            ear[i] += samples[i] * (gain + slope * i);
    }
}
