namespace Hurtle.Audio;

/// <summary>Lets events of a scene play an effect: after a delay, for so long, with a ramp up and down; or the sound of tossed coins.</summary>
public sealed class SfxPlayHandler : Component
{
    /// <summary>One of these is drawn at each play.</summary>
    public List<SfxManager.ClipType> clips = [];

    /// <summary>Plays as soon as the object exists.</summary>
    public bool startOnAwake;

    /// <summary>Ends with the object. Loops always do.</summary>
    public bool stopOnDisable;

    public bool loop;

    /// <summary>Plays only during a run.</summary>
    public bool playOnlyInGameplay;

    public float volume = 1, pitch = 1;

    /// <summary>From 0 on, each play draws a pitch between the last one and this.</summary>
    public float pitchRandomEnd = -1;

    /// <summary>Seconds before the sound begins.</summary>
    public float delay;

    /// <summary>The delay is game time: slow motion makes it longer.</summary>
    public bool useTimeForDelay;

    /// <summary>Seconds of game time after which it is stopped, if above 0.</summary>
    public float playDuration = -1;

    /// <summary>Begins with another volume and pitch, and reaches its own after so many seconds.</summary>
    public bool useStartDuration;
    public float startDuration = 1, startVolume = 0.5f, startPitch = 0.5f;

    /// <summary>Goes to another volume and pitch before it stops.</summary>
    public bool useStopDuration;
    public float stopDuration = 1, stopVolume = 0.5f, stopPitch = 0.5f;

    /// <summary>Coins that fall for so many seconds, in place of an effect.</summary>
    public bool playTossingCoinsSound;
    public float playTossingDuration = 300;

    SfxManager.ClipType playedSfx;
    bool canStopOnDisable;

    protected override void OnCreated()
    {
        if (startOnAwake)
            InvokePlaySfx();
    }

    public void InvokePlaySfx()
    {
        if (playOnlyInGameplay && !GameManager.inGameplay)
            return;
        if (pitchRandomEnd >= 0)
            pitch = Dice.Real(pitch, pitchRandomEnd);
        if (!playTossingCoinsSound && clips.Count == 0)
            return;
        canStopOnDisable = true;
        if (playTossingCoinsSound)
        {
            SfxManager.Instance?.PlayTossingCoins(playTossingDuration);
            return;
        }
        StopAll();
        playedSfx = Dice.Pick(clips);
        if (useStartDuration || playDuration > 0 || useTimeForDelay && delay > 0)
            Run(PlayInTime());
        else
            SfxManager.Instance?.PlaySound(playedSfx, volume, pitch, delay, loop);
    }

    public void StopSfx()
    {
        if (useStopDuration && Object.ActiveInTree)
            StopSfx(stopDuration, stopVolume, stopPitch);
        else
            StopAtOnce();
    }

    public void StopSfx(float stopDuration, float stopVolume, float stopPitch)
    {
        if (playTossingCoinsSound || stopDuration <= 0.001f)
        {
            StopAtOnce();
            return;
        }
        StopAll();
        Run(StopInTime(stopDuration, stopVolume, stopPitch));
    }

    protected override void OnDisabled()
    {
        if (canStopOnDisable && (stopOnDisable || loop))
            StopAtOnce();
    }

    IEnumerator PlayInTime()
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        float end = Clock.Now + playDuration;
        if (useStartDuration)
        {
            SfxManager.Instance?.PlaySound(playedSfx, startVolume, startPitch, loop: loop);
            yield return Ramp(startDuration, startVolume, startPitch, volume, pitch);
        }
        else
            SfxManager.Instance?.PlaySound(playedSfx, volume, pitch, loop: loop);
        if (playDuration <= 0)
            yield break;
        yield return Wait.Seconds(end - Clock.Now);
        SfxManager.Instance?.StopSound(playedSfx);
    }

    IEnumerator StopInTime(float duration, float lastVolume, float lastPitch)
    {
        yield return Ramp(duration, volume, pitch, lastVolume, lastPitch);
        StopAtOnce();
    }

    IEnumerator Ramp(float duration, float fromVolume, float fromPitch, float toVolume, float toPitch)
    {
        for (float passed = 0; passed < duration;)
        {
            yield return Wait.EndOfFrame;
            passed += Clock.Delta;
            float t = Math.Min(passed / duration, 1);
            SfxManager.Instance?.SetSoundVolume(playedSfx, float.Lerp(fromVolume, toVolume, t), force: true);
            SfxManager.Instance?.SetSoundPitch(playedSfx, float.Lerp(fromPitch, toPitch, t), force: true);
        }
    }

    void StopAtOnce()
    {
        canStopOnDisable = false;
        StopAll();
        if (playTossingCoinsSound)
            SfxManager.Instance?.StopTossingCoinsAudio();
        else
            SfxManager.Instance?.StopSound(playedSfx);
    }
}
