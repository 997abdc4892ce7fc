namespace Hurtle.Modes.LiveOps;

/// <summary>The missions of a series in a row: those that are done, the one at hand, and those to come. Looks whenever it is shown.</summary>
public sealed class MissionSteps : Component
{
    /// <summary>What shows each mission while it is to come, while it is at hand, and when it is done.</summary>
    public List<SceneObject> next = [], now = [], done = [];

    protected override void OnEnabled()
    {
        if (LiveOpsManager.Instance is not { } missions)
            return;
        int atHand = missions.allMissionsDone ? missions.missionsCount : missions.missionIndex;
        for (int i = 0; i < next.Count; i++)
        {
            next[i].SetActive(i > atHand);
            now[i].SetActive(i == atHand);
            done[i].SetActive(i < atHand);
        }
    }
}
