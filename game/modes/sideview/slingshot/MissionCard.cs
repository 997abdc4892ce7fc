/*
 * Writes the mission's number and pay when the card is enabled, and again on each earnings
 * upgrade.
 */
using System.Globalization;
using Hurtle.Modes.LiveOps;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.Sideview;

/// <summary>The mission at hand, on the menu: its number, and what it pays.</summary>
public sealed class MissionCard : Component
{
    public UiText number = null!, reward = null!;

    protected override void OnCreated() => Upgrades.CoinsBonusUpgradeEvent += OnEarningsUpgrade;
    /// <summary>
    /// The event is static, so a handler left on it would keep a destroyed card reachable.
    /// </summary>
    protected override void OnDestroyed() => Upgrades.CoinsBonusUpgradeEvent -= OnEarningsUpgrade;
    protected override void OnEnabled() => Write();

    void OnEarningsUpgrade(int level) => Write();

    void Write()
    {
        // Without missions both texts stay as they were.
        if (LiveOpsManager.Instance is not { missionsCount: > 0 } missions)
            return;
        // The index counts from 0: index 0 shows as 1.
        number.Text = LocalizeString.GetStringFormat("mission_number", "MISSION {0}", (missions.missionIndex + 1).ToString(CultureInfo.InvariantCulture));
        reward.Text = Digits.Grouped(missions.Pay(missions.missionIndex));
    }
}
