using Hurtle.Audio;

namespace Hurtle.Modes.MatchRace;

/// <summary>
/// Lets the player feel how he does: perfect switches and the winner's arches climb a scale, and a form that has no business on a terrain
/// drops into it with a bump. Whoever takes the lead is heard too.
/// </summary>
public sealed class RaceFeedback : Component
{
    /// <summary>Animations of the camera: the form shoots ahead after a perfect switch, and drops after none.</summary>
    public AnimatedObject? surge, bump;

    /// <summary>Seconds between two changes of the lead that are heard: side by side it changes all the time.</summary>
    const float Calm = 1;

    /// <summary>A major scale, as pitches.</summary>
    static readonly float[] scale = [1, 1.122f, 1.26f, 1.335f, 1.498f, 1.682f, 1.888f, 2];

    int place = 1;
    float nextLead;

    protected override void OnFirstFrame()
    {
        CarTypeController.CarTypeChangedEvent += OnSwitch;
        ChunkTypeController.ChunkTypeChangedEvent += OnTerrain;
        if (ChunkFinish.Instance is not { } finish)
            return;
        finish.FlagPassedEvent += OnArch;
        finish.ArrivedEvent.Add(OnArrived);
    }

    protected override void OnDestroyed()
    {
        CarTypeController.CarTypeChangedEvent -= OnSwitch;
        ChunkTypeController.ChunkTypeChangedEvent -= OnTerrain;
    }

    protected override void OnFrame()
    {
        if (CarTypeController.PlayerPosition == place || Clock.Now < nextLead)
            return;
        place = CarTypeController.PlayerPosition;
        nextLead = Clock.Now + Calm;
        SfxManager.Instance?.PlaySound(place == 1 ? SfxManager.ClipType.pointsShow : SfxManager.ClipType.pointsHide, 0.8f);
    }

    void OnSwitch(CarType car, bool itsPerfect, int perfectCount)
    {
        if (!itsPerfect)
            return;
        Play(SfxManager.ClipType.upgrade, 0.9f, perfectCount - 2);
        surge.OrNull()?.Enable();
    }

    void OnArch(int passed) => Play(SfxManager.ClipType.resultPageTick, 1, passed - 1);

    void OnArrived()
    {
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.fanfare, 0.8f);
        Vibration.PlayHeavyVibe();
    }

    void OnTerrain(ChunkType? chunk, ChunkType? previous, ChunkType? next)
    {
        if (chunk is null || CarTypeController.Instance?.CurrentCar is not { } car || chunk.IsHomeOf(car.MyCarType))
            return;
        bump.OrNull()?.Enable();
        if (chunk.wrongFormClip is { } clip)
            SfxManager.Instance?.PlaySound(clip, 0.8f, Dice.Real(0.9f, 1.05f));
        Vibration.PlayHeavyVibe();
    }

    static void Play(SfxManager.ClipType clip, float volume, int step) =>
        SfxManager.Instance?.PlaySound(clip, volume, scale[Math.Clamp(step, 0, scale.Length - 1)]);
}
