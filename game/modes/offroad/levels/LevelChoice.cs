namespace Hurtle.Modes.OffRoad;

/// <summary>The choice of a level together with the way to play it.</summary>
public static class LevelChoice
{
    public static void ButtonLevel(this LevelSelectController levels, int levelIndex, string mode)
    {
        if (LevelModesManager.useLevelModes)
            LevelModesManager.Ins?.SetCurrentLevelMode(mode);
        levels.ButtonLevel(levelIndex);
    }
}
