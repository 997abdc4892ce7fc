namespace Hurtle;

/// <summary>
/// Gives what the player watched a video for. It only has to be in the scene: the binding finds it by what it rewards. It remembers itself
/// what exactly was asked for.
/// </summary>
public interface IVideoReward
{
    bool Rewards(PomkPluginsBinding.BonusType bonus);

    /// <summary>The video was watched to its end.</summary>
    void GiveReward(PomkPluginsBinding.BonusType bonus);

    /// <summary>There was none, or the player left it.</summary>
    void MissReward(PomkPluginsBinding.BonusType bonus) { }
}
