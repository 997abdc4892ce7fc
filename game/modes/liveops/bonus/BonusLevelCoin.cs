using Hurtle.Audio;
using Hurtle.Results;
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.LiveOps;

/// <summary>A coin of the bonus level. All of them together are worth six upgrades.</summary>
public sealed class BonusLevelCoin : Component, ITriggerEntered
{
    const int WorthOfAll = 6;

    static readonly PitchRow pitches = new(notes: 15, pause: 0.8f);
    static readonly PerRun<int> reward = new(0), amount = new(0);

    /// <summary>Layers of those who can collect the coin.</summary>
    public LayerMask layerMask;

    MeshRenderer? shown;
    bool triggered;

    /// <summary>What the flight has collected, and of how many coins.</summary>
    public static int totalCoinsReward { get => reward.Value; private set => reward.Value = value; }

    /// <inheritdoc cref="totalCoinsReward"/>
    public static int coinsLevelAmount { get => amount.Value; private set => amount.Value = value; }

    public static void AddTotalCoins(int value) => totalCoinsReward = (int)Math.Min((long)totalCoinsReward + value, int.MaxValue);

    protected override void OnFirstFrame()
    {
        coinsLevelAmount++;
        shown = Get<MeshRenderer>();
    }

    /// <summary>Missed, it would come between him and the camera.</summary>
    protected override void OnFrame()
    {
        if (!triggered && shown is { Enabled: true } && Played.Current is { } hero && hero.Position.Z > Transform.Position.Z)
            shown.Enabled = false;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (triggered || !layerMask.Contains(other.Object.Layer))
            return;
        triggered = true;
        shown?.Enabled = true;
        Run(Collect(other.Transform));
    }

    IEnumerator Collect(Transform by)
    {
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pickupCoinShort, 0.5f, pitches.Next());
        yield return FlyingCoin.Collect(this, by, shrinks: true);
        int points = (int)((float)Upgrades.MeanPrice / coinsLevelAmount * WorthOfAll);
        PointsManager.Instance?.ShowHitNotification(Transform.Position, points);
        AddTotalCoins(points);
        yield return null;
        Object.SetActive(false);
    }
}
