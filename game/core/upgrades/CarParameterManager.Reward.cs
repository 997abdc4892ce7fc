/*
 * Answers for the three upgrade bonuses of videos and hands each to the reward method of its
 * upgrade.
 */
namespace Hurtle;

public sealed partial class CarParameterManager : IVideoReward
{
    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) =>
        bonus is PomkPluginsBinding.BonusType.upgrade_engine or PomkPluginsBinding.BonusType.upgrade_boost or PomkPluginsBinding.BonusType.upgrade_bonus;

    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus)
    {
        // Whatever isn't engine or boost lands in the last branch, so Rewards must have accepted
        // the bonus first.
        if (bonus == PomkPluginsBinding.BonusType.upgrade_engine)
            AddVideoEngineReward();
        else if (bonus == PomkPluginsBinding.BonusType.upgrade_boost)
            AddVideoBoostReward();
        else
            AddVideoBonusReward();
    }
}
