namespace Hurtle.Modes.LiveOps;

/// <summary>The play menu's way into live-ops mode. It is open at any time.</summary>
public sealed class LiveOpsTimer : SceneSingleton<LiveOpsTimer>, IVideoReward
{
    public bool LiveOpsUnlocked => true;
    public bool IsCountingDown => false;

    public void EnableLiveOps() => GameManager.Instance?.ButtonLiveOps();
    public void UnlockLiveOpsForVideo() => EnableLiveOps();

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.live_ops_unlocked;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => UnlockLiveOpsForVideo();
}

/// <summary>The key that leads there, with one face for a way that is open and one for a way that waits.</summary>
public sealed class LiveOpsTimerText : Component
{
    public List<SceneObject> timerContent = [], normalContent = [];

    protected override void OnCreated()
    {
        normalContent.SetActive(true);
        timerContent.SetActive(false);
    }

    public void EnableLiveOps() => LiveOpsTimer.Instance?.EnableLiveOps();
    public void TryUnlockForVideo() => PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.live_ops_unlocked);
}
