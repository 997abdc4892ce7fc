namespace Hurtle.Audio;

/// <summary>Plays its clips in turn, from any of them on: when it is asked to, or by itself.</summary>
public sealed class AudioClipPlayer : Component
{
    public AudioEntity[] audioClips = [];

    /// <summary>Plays one by itself, or again and again.</summary>
    public bool playOnStart, loop;

    /// <summary>Seconds before the first of a loop.</summary>
    public float delay;

    /// <summary>Seconds between the end of one and the start of the next.</summary>
    public Vector2 intervalRange = new(1, 2);

    /// <summary>When it plays depends on what is only looked at: so it leaves the run's dice alone.</summary>
    public bool isScenery;

    int? rand;
    AudioEntity? lastAudio;

    protected override void OnFirstFrame()
    {
        Begin();
        SfxManager.SwitchAudioStateEvent += FollowSwitch;
    }

    protected override void OnDestroyed() => SfxManager.SwitchAudioStateEvent -= FollowSwitch;

    /// <param name="pitch">-1 leaves it as it is.</param>
    /// <param name="volume">-1 leaves it as it is.</param>
    public void PlayRandom(float pitch = -1, float volume = -1)
    {
        if (!SfxManager.AudioEnabled || audioClips.Length == 0)
            return;
        int next = rand ?? (isScenery ? Dice.Looks : Dice.Game).Whole(0, audioClips.Length);
        rand = (next + 1) % audioClips.Length;
        lastAudio = audioClips[next];
        lastAudio.Play(Object, pitch, volume);
    }

    void Begin()
    {
        if (playOnStart && loop)
            Run(PlayRepeatedly());
        else if (playOnStart)
            PlayRandom();
    }

    IEnumerator PlayRepeatedly()
    {
        yield return Wait.Seconds(delay);
        while (true)
        {
            PlayRandom();
            while (lastAudio is { IsPlaying: true })
                yield return null;
            yield return Wait.Seconds(Dice.Real(intervalRange.X, intervalRange.Y));
        }
    }

    void FollowSwitch()
    {
        StopAll();   // one that began in silence has gone on all the time
        if (SfxManager.AudioEnabled)
            Begin();
        else
            foreach (var entity in audioClips)
                entity.Stop();
    }
}
