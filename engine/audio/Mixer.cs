namespace Tumble.Audio;

/// <summary>
/// Sums all sounds up to one stream for two ears. One thread at a time takes sound out, whichever it is: it never waits for the game
/// and allocates nothing.
/// </summary>
public sealed class Mixer
{
    /// <summary>Samples a second and ear; a whole number of them fits a game frame.</summary>
    public const int Rate = 44100;

    /// <summary>Samples that are made in one go, 3 ms.</summary>
    internal const int Block = 128;

    readonly float[] left = new float[Block], right = new float[Block], both = new float[Block * 2];
    readonly Limiter limiter = new();
    volatile Voice[] voices = [];
    int unread;

    /// <summary>A voice that nobody uses. Only the game's thread asks.</summary>
    internal Voice FindFree()
    {
        foreach (var voice in voices)
            if (!voice.IsTaken && voice.HasEnded)
                return voice;
        var added = new Voice();
        voices = [.. voices, added];
        return added;
    }

    /// <summary>Gives the next samples, left and right in turn.</summary>
    public void Fill(Span<float> stereo)
    {
        while (stereo.Length > 0)
        {
            if (unread == 0)
                NextBlock(isHeard: true);
            int count = Math.Min(unread * 2, stereo.Length);
            both.AsSpan(both.Length - unread * 2, count).CopyTo(stereo);
            stereo = stereo[count..];
            unread -= count / 2;
        }
    }

    /// <summary>Lets the time pass where nobody listens: sounds go on and end just the same, at next to no cost.</summary>
    public void Skip(int samples)
    {
        while (samples > unread)
        {
            samples -= unread;
            NextBlock(isHeard: false);
        }
        unread -= samples;
    }

    void NextBlock(bool isHeard)
    {
        Array.Clear(left);
        Array.Clear(right);
        foreach (var voice in voices)
            voice.Advance(left, right, isHeard);
        unread = Block;
        if (!isHeard)
            return;
        for (int i = 0; i < Block; i++)
            (both[2 * i], both[2 * i + 1]) = (left[i], right[i]);
        limiter.Exchange(both);
    }
}
