/*
 * Runs the train or the mixer through one sweep, with its sounds and its start and stop events.
 * OnFrame calls RunTrain where there is a train, otherwise RunMixer where there is a handle and
 * blenderAnimationDelay has run out. Both push PositionNormalized on without wrapping it, and at 1
 * EndMachine sets blenderStoped, which makes them return at once until Initialize clears it.
 * StopCounter comes in through StopMachine, which ends a sweep early and silences the loop.
 */
using Hurtle.Audio;

namespace Hurtle.Results;

/// <summary>Two machines in place of a plain needle: a mixer whose handle sinks, and a train. They run once, and make a noise.</summary>
public sealed partial class MultiplierIndicator
{
    public Blender? blender;
    public EndScreenTrainAnim? endScreenTrainAnim;

    /// <summary>Seconds before the mixer does anything, and before its handle moves.</summary>
    public float blenderAnimationDelay, showBlenderTransDelay = 0.3f;

    /// <summary>The needle stands on the board with the coins for the time away.</summary>
    public bool isInofflineEarnings;

    /// <summary>
    /// The mixer has sounds of its own: one as long as it runs, and others at random now and then, with their volumes, pitch and the seconds
    /// between two.
    /// </summary>
    public bool useCustomBlenderSounds;
    public SfxPlayHandler? customSoundLoop;
    public SfxManager.ClipType[] customSoundAmbients = [];
    public float[] customSoundVolumes = [];
    public Vector2 customAmbientsPitchMinMax = Vector2.One, customAmbientsOffsetMinMax = new(1, 3);

    public AuthoredEvent BlenderStartEvent = new(), BlenderStopEvent = new();

    bool blenderStarted, blenderStoped, allowCoinAudio = true;
    /// <summary>
    /// Negative means that no time is set: HasWaited fills in the first, PlayAmbients the second.
    /// </summary>
    float blenderDelay = -1, customSoundNextTime = -1;
    int customSoundAmbientIndex = -1;

    static bool IsOnResultPage => BoardManager.Instance is { CurrentBoard: BoardManager.Board.resultPage };
    static bool IsVideoButtonShown => ResultScreenManager.Instance?.videoButtonAnim is { show: true };

    void RunMixer()
    {
        // HasWaited must stay last: its first call starts the wait, which so begins only when the
        // video button shows or on the offline board.
        if (blenderStoped || !(IsVideoButtonShown || isInofflineEarnings) || !HasWaited())
            return;
        StartMachine();
        PositionNormalized += Clock.Delta * TotalAnimationSpeed;
        PlayAmbients();
        if (PositionNormalized >= 1)
        {
            EndMachine();
            return;
        }
        if (!Alive(blender))
            return;
        // The coins can sound only in the first frame that mixes, as allowCoinAudio is cleared
        // below. From the second on the loop is asked for in each frame, at the rules' volume if
        // they give one, else at 1 on the result page and 0 elsewhere.
        if (!allowCoinAudio)
            SfxManager.Instance?.PlaySoundIfCan(SfxManager.ClipType.blender, GameRules.Now.MixerVolume is { } volume ? volume : IsOnResultPage ? 1 : 0);
        else if (GameRules.Now.MixerVolume is not null || !IsOnResultPage)
            SfxManager.Instance?.PlayTossingCoins(14);
        allowCoinAudio = false;
        blender.Mix();
    }

    void RunTrain()
    {
        if (blenderStoped || !(IsVideoButtonShown || isInofflineEarnings))
            return;
        PositionNormalized += Clock.Delta * TotalAnimationSpeed;
        // Comes before the test for the end, so that the train also gets its last position.
        // UpdateAnim lets the wagons drop, and these set powerMultiplierIndex; OnFrame calls no
        // FindSlot for a train.
        endScreenTrainAnim!.UpdateAnim(PositionNormalized);
        if (PositionNormalized >= 1)
        {
            EndMachine();
            return;
        }
        // The train already rolls during the wait; only the start event and the custom loop are
        // held back.
        if (HasWaited())
            StartMachine();
        PlayAmbients();
        if (endScreenTrainAnim.allowLoopSound)
            SfxManager.Instance?.PlaySoundIfCan(SfxManager.ClipType.blender, GameRules.Now.TrainIsSilent ? 0 : 0.66f);
        blender.OrNull()?.Mix();
    }

    /// <summary>
    /// The first call sets the moment, later ones compare with it: asked first at 12 s with a delay
    /// of 0.3, it says yes from 12.3 s on.
    /// </summary>
    bool HasWaited()
    {
        if (blenderDelay < 0)
            blenderDelay = Clock.SinceLoad + showBlenderTransDelay;
        return Clock.SinceLoad >= blenderDelay;
    }

    void StartMachine()
    {
        if (blenderStarted)
            return;
        blenderStarted = true;
        if (useCustomBlenderSounds)
            customSoundLoop.OrNull()?.InvokePlaySfx();
        BlenderStartEvent.Invoke();
    }

    /// <summary>
    /// Called at the end of the sweep or by StopMachine, whichever is first. It doesn't look at
    /// blenderStarted, so the stop event can come without a start event before it.
    /// </summary>
    void EndMachine()
    {
        blenderStoped = true;
        blender.OrNull()?.StopMixer();
        if (useCustomBlenderSounds)
            customSoundLoop.OrNull()?.StopSfx();
        BlenderStopEvent.Invoke();
    }

    void StopMachine()
    {
        bool hasTrain = Alive(endScreenTrainAnim), hasHandle = Alive(indicatorBlenderTrans);
        if (!hasTrain && !hasHandle)
            return;
        if (!blenderStoped)
            EndMachine();
        if (SfxManager.Instance is { } sounds)
        {
            // Must be asked before StopSound below, or the loop would be silent already and the
            // train's stopping sound would not play.
            if (hasTrain && sounds.IsPlaying(SfxManager.ClipType.blender))
                sounds.PlaySound(SfxManager.ClipType.resultPageMultiplierAnimStop);
            sounds.StopSound(SfxManager.ClipType.blender);
        }
        if (hasTrain)
            endScreenTrainAnim!.Stop();
    }

    void PlayAmbients()
    {
        // No new ambient sound begins in the last quarter of the sweep.
        if (!useCustomBlenderSounds || customSoundAmbients.Length == 0 || PositionNormalized >= 0.75f)
            return;
        if (customSoundNextTime > 0 && Clock.Now >= customSoundNextTime)
        {
            int next = Dice.Whole(0, customSoundAmbients.Length);
            // Avoids the same clip twice in a row: of 4 clips, if 2 was last and is drawn again,
            // adding 1 to 3 and wrapping gives 3, 0 or 1. With a single clip the remainder is 0,
            // so that one repeats.
            if (next == customSoundAmbientIndex)
                next = (next + Dice.Whole(1, customSoundAmbients.Length)) % customSoundAmbients.Length;
            customSoundAmbientIndex = next;
            SfxManager.Instance?.PlaySound(customSoundAmbients[next], next < customSoundVolumes.Length ? customSoundVolumes[next] : 1,
                Dice.Real(customAmbientsPitchMinMax.X, customAmbientsPitchMinMax.Y));
            customSoundNextTime = -1;
        }
        // Plans the next sound, on the very first call and right after one has played.
        if (customSoundNextTime <= 0)
            customSoundNextTime = Clock.Now + Dice.Real(customAmbientsOffsetMinMax.X, customAmbientsOffsetMinMax.Y);
    }
}
