using Hurtle.Audio;

namespace Hurtle.Screens;

/// <summary>Where coins fly to: the wallet jumps at each that arrives.</summary>
public sealed class CoinGoal : Component
{
    static CoinGoal? current;

    public AnimatedObject jump = null!;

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
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.coin, 0.5f, Dice.Real(0.95f, 1.1f));
    }
}
