using Hurtle.Audio;

namespace Hurtle;

/// <summary>A crate in a level that unlocks one of the launch keys there. It is gone once that key is unlocked.</summary>
public sealed class UnlockHitCrate : Component
{
    /// <summary>The number of the key that the crate unlocks.</summary>
    public int hitIndex = 1;

    public SceneObject? hitParticles, glowParticles;

    bool waitForGameplay = true, collected;

    protected override void OnFirstFrame() => HideIfUnlocked();

    protected override void OnFrame()
    {
        if (!waitForGameplay || !GameManager.inGameplay)
            return;
        waitForGameplay = false;
        HideIfUnlocked();
    }

    void HideIfUnlocked()
    {
        if (PreGameplayBoard.IsUnlocked(hitIndex))
            Object.SetActive(false);
    }

    /// <summary>Called by the level when the player touches it.</summary>
    public void Collect()
    {
        if (collected)
            return;
        collected = true;
        glowParticles.OrNull()?.SetActive(false);
        hitParticles.OrNull()?.SetActive(true);
        PreGameplayBoard.Instance?.UnlockButton(hitIndex, force: true);
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.planeFalcon);
    }
}
