namespace Hurtle.Modes.Doctor;

/// <summary>Each level hurts him in its own way: wakes the treatment that belongs to the one that is selected.</summary>
public sealed class RepairShop : Component
{
    /// <summary>The treatments, one for each level. Further ones take the place of the first in every second pass through the levels.</summary>
    public List<SceneObject> treatments = [];

    protected override void OnCreated()
    {
        if (treatments.Count > 0)
            treatments[Wanted(treatments.Count)].SetActive(true);
    }

    /// <summary>The place in a list of so many treatments.</summary>
    internal static int Wanted(int count)
    {
        if (LevelSelectController.Instance is not { } levels)
            return 0;
        int level = levels.CurrentSelectedLevelIndex, other = levels.levelParameters.Count + level;
        return levels.TotalLoopCount % 2 == 1 && other < count ? other : Math.Min(level, count - 1);
    }
}
