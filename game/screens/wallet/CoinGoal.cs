using Hurtle.Audio;
using Tumble.Audio;

namespace Hurtle.Screens;

/// <summary>Where coins fly to: the wallet jumps at each that arrives.</summary>
public sealed class CoinGoal : Component
{
    static CoinGoal? current;

    public AnimatedObject jump = null!;

    readonly PitchRow clinks = new(notes: 5, pause: 0.3f);
    bool isNextSilent;

    /// <summary>The one that is on the screen.</summary>
    public static CoinGoal? Current => current.OrNull();

    protected override void OnEnabled() => current = this;

    protected override void OnDisabled()
    {
        if (ReferenceEquals(current, this))
            current = null;
    }

    public void Receive()
    {
        jump.Enable();
        float stray = Dice.Real(0.99f, 1.01f);   // for each coin, so that runs don't depend on which are heard
        if (!isNextSilent)
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.coin, 0.5f, stray * clinks.Next());
        isNextSilent = !isNextSilent;   // they come too fast to tell them all apart
    }
}
