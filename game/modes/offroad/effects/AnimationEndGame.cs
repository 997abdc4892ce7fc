namespace Hurtle.Modes.OffRoad;

/// <summary>What a level shows once it is won: each time, or only the first time ever.</summary>
public sealed class AnimationEndGame : Component
{
    const string KeyPrefix = "fds3fds855fsd";
    const int Locked = 0, Shown = 5;

    public List<SceneObject> activeIfWonList = [];

    /// <summary>There as long as it was never shown.</summary>
    public List<SceneObject> acriveIfGiftLockedList = [];

    public bool playOnlyOnce;

    /// <summary>Under which it is remembered.</summary>
    public string uniqueKey = "";

    public bool GiftIsLocked
    {
        get => Prefs.GetInt(KeyPrefix + uniqueKey) == Locked;
        set => Prefs.SetInt(KeyPrefix + uniqueKey, value ? Locked : Shown);
    }

    protected override void OnCreated() => SceneTarget.sceneWinEventStaticEvent += Show;
    protected override void OnDestroyed() => SceneTarget.sceneWinEventStaticEvent -= Show;
    protected override void OnFirstFrame() => acriveIfGiftLockedList.SetActive(GiftIsLocked);

    void Show(SceneObject by)
    {
        if (playOnlyOnce)
        {
            if (!GiftIsLocked)
                return;
            GiftIsLocked = false;
        }
        activeIfWonList.SetActive(true);
    }
}
