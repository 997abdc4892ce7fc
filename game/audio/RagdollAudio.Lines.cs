using Tumble.Audio;

namespace Hurtle.Audio;

public sealed partial class RagdollAudio
{
    /// <summary>Something that the character says.</summary>
    public sealed class AudioEntity
    {
        public AudioClip? clip;
        public float volume = 1;

        /// <summary>The chance that he really says it when it is drawn, 0 to 1.</summary>
        public float rand1 = 1;

        /// <summary>Of all such lines in a list he says only one, once.</summary>
        public bool playOnce;

        /// <summary>Goes on until he hits something.</summary>
        public bool loop;

        [NotStored] public AudioSource source = null!;
        [NotStored] public bool wasPlayed;

        public bool CanPlay => !playOnce || !wasPlayed;
    }

    readonly List<AudioEntity> allLines = [];

    void AddSources(params ReadOnlySpan<AudioEntity[]> lists)
    {
        foreach (var lines in lists)
            foreach (var line in lines)
            {
                line.source = Object.Add<AudioSource>();
                line.source.Clip = line.clip;
                line.source.Loop = line.loop;
                line.source.Volume = line.volume;
                line.source.Pitch = globalPitch;
                line.source.Mute = !SfxManager.AudioEnabled;
                allLines.Add(line);
            }
    }

    /// <summary>Draws a line. It may happen that he says nothing.</summary>
    /// <returns>Where it is heard, or null.</returns>
    static AudioSource? SayOneOf(AudioEntity[] lines, float delay = 0)
    {
        if (lines.Length == 0 || !SfxManager.AudioEnabled)
            return null;
        var line = Dice.Pick(lines);
        if (!line.CanPlay || !Dice.Chance(line.rand1))
            return null;
        if (line.playOnce)
            foreach (var other in lines)
                other.wasPlayed = true;
        line.source.PlayDelayed(delay);
        return line.source;
    }

    void FollowSwitch()
    {
        foreach (var line in allLines)
            line.source.Mute = !SfxManager.AudioEnabled;
    }
}
