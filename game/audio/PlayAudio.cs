using Hurtle.Levels;
using Tumble.Audio;
using Tumble.Physics;

namespace Hurtle.Audio;

/// <summary>Plays sources of the scene: from the start on, once or again and again, and when the player's vehicle first enters its trigger.</summary>
public sealed class PlayAudio : Component, ITriggerEntered
{
    /// <summary>The chance of each play, 0 to 1.</summary>
    public float rand = 1;

    public AudioSource? audioSource;

    /// <summary>Sources of which one is drawn, if none is named above.</summary>
    public List<AudioSource> randAudio = [];

    public bool playOnStart = true;

    /// <summary>Seconds from the start to the first play.</summary>
    public float delay;

    public bool loop;

    /// <summary>Seconds between two plays, drawn from the first to the second. Without them it plays once.</summary>
    public float[] intervalRange = [0, 1];

    /// <summary>Waits for the sound's end before it plays again.</summary>
    public bool checkIsPlaying;

    /// <summary>Lets the source above fade away once a run has started.</summary>
    public bool decreaseVolumeAfterGameplayStart;

    /// <summary>By how much its volume falls in a second.</summary>
    public float decreaseVolumeFactor = 0.01f;

    AudioSource? lastAudio;
    bool played;

    protected override void OnFirstFrame()
    {
        if (playOnStart)
            Run(PlayRepeatedly());
        if (decreaseVolumeAfterGameplayStart && Alive(audioSource))
            Run(FadeAway(audioSource));
        SfxManager.SwitchAudioStateEvent += FollowSwitch;
    }

    protected override void OnDestroyed() => SfxManager.SwitchAudioStateEvent -= FollowSwitch;

    public void OnTriggerEntered(Collider other)
    {
        if (played || !Player.IsOnVehicleLayer(other))
            return;
        played = true;
        Play();
    }

    IEnumerator PlayRepeatedly()
    {
        yield return Wait.Seconds(delay);
        while (true)
        {
            Play();
            if (!loop || intervalRange.Length < 2)
                yield break;
            yield return Wait.Seconds(Dice.Real(intervalRange[0], intervalRange[1]));
            while (checkIsPlaying && lastAudio.OrNull() is { IsPlaying: true })
                yield return null;
        }
    }

    void Play()
    {
        if (rand < 1 && Dice.Real() > rand)   // a sure one throws no dice: else a level's new sound would change how its runs go
            return;
        var source = audioSource.OrNull() ?? (randAudio.Count > 0 ? Dice.Pick(randAudio).OrNull() : null);
        if (source is null)
            return;
        source.Mute = !SfxManager.AudioEnabled;
        source.Play();
        lastAudio = source;
    }

    IEnumerator FadeAway(AudioSource source)
    {
        while (!GameManager.inGameplay)
            yield return null;
        while (Alive(source) && source.Volume > 0)
        {
            source.Volume -= Clock.Delta * decreaseVolumeFactor;
            yield return null;
        }
    }

    void FollowSwitch()
    {
        audioSource.OrNull()?.Mute = !SfxManager.AudioEnabled;
        foreach (var source in randAudio)
            source.OrNull()?.Mute = !SfxManager.AudioEnabled;
    }
}
