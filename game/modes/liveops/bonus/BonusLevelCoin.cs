using Hurtle.Audio;
using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Modes.LiveOps;

/// <summary>A coin of the bonus level. All of them together are worth six upgrades.</summary>
public sealed class BonusLevelCoin : Component, ITriggerEntered
{
    const int WorthOfAll = 6;

    /// <summary>Semitones over the first coin's, one after another: each coin caught sounds a step higher.</summary>
    static readonly int[] scale = [0, 2, 4, 5, 7, 9, 11, 12, 14, 16, 17, 19, 21, 23, 24];

    /// <summary>Seconds of game time after which the next one begins anew.</summary>
    const float RowEnds = 0.8f;

    /// <summary>Who collects it.</summary>
    public LayerMask layerMask;

    static float lastCaught;
    static int inRow;

    bool triggered;

    /// <summary>What the flight has collected, and of how many coins.</summary>
    public static int totalCoinsReward { get; private set; }

    /// <inheritdoc cref="totalCoinsReward"/>
    public static int coinsLevelAmount { get; private set; }

    public static void AddTotalCoins(int value) => totalCoinsReward = (int)Math.Min((long)totalCoinsReward + value, int.MaxValue);

    protected override void OnCreated() => Reset();
    protected override void OnFirstFrame() => coinsLevelAmount++;
    protected override void OnDestroyed() => totalCoinsReward = 0;

    public void OnTriggerEntered(Collider other)
    {
        if (triggered || !layerMask.Contains(other.Object.Layer))
            return;
        triggered = true;
        Run(Collect(other.Transform));
    }

    IEnumerator Collect(Transform by)
    {
        Sound();
        yield return FlyingCoin.Collect(this, by);
        int points = (int)((float)Upgrades.MeanPrice / coinsLevelAmount * WorthOfAll);
        PointsManager.Instance?.ShowHitNotification(Transform.Position, points);
        AddTotalCoins(points);
        yield return null;
        Object.SetActive(false);   // never destroyed: that would empty the purse
    }

    static void Sound()
    {
        inRow = Clock.Now - lastCaught < RowEnds ? Math.Min(inRow + 1, scale.Length - 1) : 0;
        lastCaught = Clock.Now;
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pickupCoinShort, 0.5f, MathF.Pow(2, scale[inRow] / 12f));
    }

    internal static void Reset() => (totalCoinsReward, coinsLevelAmount, lastCaught, inRow) = (0, 0, 0, 0);
}
