namespace Hurtle.Audio;

/// <summary>Comments a run: at the level's start, as the run starts, and at its end. Two runs in a row don't get the same comment.</summary>
public sealed class AudioClipPlayerVesk : Component
{
    // They outlive the scene, which is loaded anew for each run.
    static int lastOnLevelStartIndex = -1, lastOnGameplayStartIndex = -1, lastOnGameplayEndIndex = -1;

    public AudioEntity[] audioClipsOnLevelStart = [];

    /// <summary>Seconds, as all delays here.</summary>
    public float delayOnLevelStart;

    /// <summary>The run's start cuts it off.</summary>
    public bool disableOnLevelStartAfterGameplayStart;

    /// <summary>Which of them comes at the first try at a level; -1: any.</summary>
    public int forceOnLevelStartClipIndexAtFirstGame = -1;

    public AudioEntity[] audioClipsOnGameplayStart = [];
    public float delayOnGameplayStart;

    /// <summary>What is said after a lost run.</summary>
    public AudioEntity[] audioClipsOnGameplayEnd = [];
    public float delayOnGameplayEnd;

    public AudioEntity[] audioClipsOnGameplayEndLevelWin = [];
    public float delayOnGameplayEndLevelWin;

    AudioEntity? onLevelStart;

    protected override void OnFirstFrame()
    {
        Run(GreetLevel());
        Run(FollowRun());
    }

    IEnumerator GreetLevel()
    {
        for (int i = 0; i < 5; i++)
            yield return Wait.EndOfFrame;
        yield return Wait.Seconds(delayOnLevelStart);
        if (audioClipsOnLevelStart.Length == 0 || !SfxManager.AudioEnabled)
            yield break;
        int forced = forceOnLevelStartClipIndexAtFirstGame;
        if (GameManager.Instance is { AttemptsPerLevel: 0 } && forced >= 0 && forced < audioClipsOnLevelStart.Length)
            lastOnLevelStartIndex = forced;
        else
            DrawOther(audioClipsOnLevelStart, ref lastOnLevelStartIndex);
        onLevelStart = audioClipsOnLevelStart[lastOnLevelStartIndex];
        onLevelStart.Play(Object);
    }

    IEnumerator FollowRun()
    {
        while (!GameManager.inGameplay)
            yield return null;
        if (disableOnLevelStartAfterGameplayStart)
            onLevelStart?.Stop();
        Run(Comment(audioClipsOnGameplayStart, delayOnGameplayStart, static clips => DrawOther(clips, ref lastOnGameplayStartIndex)));

        while (GameManager.inGameplay)
            yield return null;
        if (GameManager.win)
            Run(Comment(audioClipsOnGameplayEndLevelWin, delayOnGameplayEndLevelWin, static clips => Dice.Whole(0, clips.Length)));
        else
            Run(Comment(audioClipsOnGameplayEnd, delayOnGameplayEnd, static clips => DrawOther(clips, ref lastOnGameplayEndIndex)));
    }

    IEnumerator Comment(AudioEntity[] clips, float delay, Func<AudioEntity[], int> draw)
    {
        yield return Wait.Seconds(delay);
        if (clips.Length == 0 || !SfxManager.AudioEnabled)
            yield break;
        clips[draw(clips)].Play(Object);
    }

    /// <summary>Any but the last one, unless there is no other.</summary>
    static int DrawOther(AudioEntity[] clips, ref int last)
    {
        int drawn;
        do
            drawn = Dice.Whole(0, clips.Length);
        while (drawn == last && clips.Length > 1);
        return last = drawn;
    }

    internal static void Reset() => lastOnLevelStartIndex = lastOnGameplayStartIndex = lastOnGameplayEndIndex = -1;
}
