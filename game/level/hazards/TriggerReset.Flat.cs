using Hurtle.Audio;
using Tumble.Physics2D;

namespace Hurtle.Levels;

/// <summary>Water, lava and the like in levels that are seen from the side, where bodies move in a plane.</summary>
public sealed partial class TriggerReset : ITriggerEntered2D
{
    /// <summary>Seconds of game time between the splashes of several that fall in here.</summary>
    const float SplashPause = 3;

    float lastSplash = float.NegativeInfinity;

    public void OnTriggerEntered(Collider2D other)
    {
        if (isReseted || Played.Of(other) is not { } played)
            return;
        GameRun.Now.IsLost = !played.IsOneOfMany;
        if (Clock.Now > lastSplash + SplashPause)
            Splash(other);
        if (hardReset && !FinishTrigger.IsDone)
            GameManager.Instance?.ResetGameplay();
        else
            played.End(RunEnding.Lost);
    }

    void Splash(Collider2D other)
    {
        lastSplash = Clock.Now;
        if (playWaterSound)
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.waterSplash);
        if (particleWater)
            ThrowUpWater(other.Transform.Position);
    }
}
