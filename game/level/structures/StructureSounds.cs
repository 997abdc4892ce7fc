using Hurtle.Audio;

namespace Hurtle.Levels;

/// <summary>What a structure sounds like as it breaks, and as it comes down a moment after the first hit.</summary>
public sealed class StructureSounds : Component
{
    public SfxManager.ClipType[] breaks = [SfxManager.ClipType.wallBricks1, SfxManager.ClipType.wallBricks2];
    public SfxManager.ClipType falls = SfxManager.ClipType.wallFalls;

    /// <summary>Seconds of game time: from one break that is heard to the next, and from the first hit to the fall.</summary>
    public float interval = 0.12f, fallDelay = 0.1f;

    float nextTime;

    protected override void OnFirstFrame()
    {
        if (Get<ShutterPartsConfig>() is not { } structure)
            return;
        structure.PartBrokeEvent += PlayBreak;
        structure.FirstCollisionEvent += PlayFall;
    }

    void PlayBreak(ShutterPart part)
    {
        if (Clock.Now < nextTime || !GameManager.inGameplay)
            return;
        nextTime = Clock.Now + interval;
        SfxManager.Instance?.PlaySound(Dice.Pick(breaks), 0.8f, Dice.Real(0.85f, 1.15f));
    }

    void PlayFall() => SfxManager.Instance?.PlaySound(falls, delay: fallDelay);
}
