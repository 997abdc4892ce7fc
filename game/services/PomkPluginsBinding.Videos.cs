namespace Hurtle;

/// <summary>Rewarded videos. No video provider stands behind them yet, so none is ever available and nobody can ask for one.</summary>
public sealed partial class PomkPluginsBinding
{
    /// <summary>What a video is for; the names are the placements.</summary>
    public enum BonusType
    {
        none = -1, upgrade_engine = 1, upgrade_boost = 2, upgrade_bonus = 3, live_ops_unlocked = 7, mystery_box = 9,
        tablet_chunk = 13, fortune_Wheel = 14, coins_store = 15, specialHit = 16, more_income = 17, more_games = 18,
        result_page = 19, chunk_picker = 20,
    }

    public bool IsVideoAvailable(BonusType bonusType) => false;

    public void ShowVideo(BonusType bonusType) => EngineLog.Warning($"No video for {bonusType}: there is no provider", this);
}
