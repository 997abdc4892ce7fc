using Hurtle.Ragdolls;

namespace Hurtle.Modes.LiveOps;

/// <summary>How a simulated player flies through the bonus level: towards the next coins, and at last into the mouth.</summary>
public sealed class CoinFinger : Component, IFinger
{
    /// <summary>Seconds by which he looks ahead, and m/s² by which he sinks meanwhile.</summary>
    const float Ahead = 0.7f, Fall = 11;

    /// <summary>Height of the mouth, in metres, and from how far before it he steers there.</summary>
    public float mouth = 29, mouthFrom = 60;

    readonly List<Vector3> coins = [];

    protected override void OnFirstFrame()
    {
        foreach (var coin in Find.All<BonusLevelCoin>())
            if (MathF.Abs(coin.Transform.Position.X) < 1)
                coins.Add(coin.Transform.Position);
        coins.Sort(static (a, b) => a.Z.CompareTo(b.Z));
    }

    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (!GameManager.inGameplay || RagdollController.Ins is not { position.Z: > 0 } hero || coins.Count == 0)
            return false;
        float soon = hero.position.Z + hero.velocity.Z * Ahead;
        float wanted = soon > Transform.Position.Z - mouthFrom ? mouth : coins.Find(coin => coin.Z >= soon) is { Z: > 0 } next ? next.Y : mouth;
        if (style.Holds() && hero.position.Y + hero.velocity.Y * Ahead - Fall * Ahead * Ahead / 2 < wanted)
            point = AutoPlayer.Thumb;
        return true;
    }
}
