namespace Hurtle.Levels;

/// <summary>What comes with a win, and a gift that is there until it has been won once.</summary>
public sealed class AnimationEndGame : Component
{
    const string Key = "fds3fds855fsd";

    /// <summary>What is stored once it was shown; until then 0.</summary>
    const int Shown = 5;

    /// <summary>Objects that come with the win, and others that are there as long as the gift is locked.</summary>
    public List<SceneObject> activeIfWonList = [], acriveIfGiftLockedList = [];

    /// <summary>Objects come only with the first win ever.</summary>
    public bool playOnlyOnce;

    /// <summary>A name for this gift, if there are several: the player's file keeps them apart by it.</summary>
    public string uniqueKey = "";

    public bool GiftIsLocked
    {
        get => Prefs.GetInt(Key + uniqueKey) == 0;
        set => Prefs.SetInt(Key + uniqueKey, value ? 0 : Shown);
    }

    protected override void OnCreated() => SceneTarget.sceneWinEventStaticEvent += OnWin;
    protected override void OnDestroyed() => SceneTarget.sceneWinEventStaticEvent -= OnWin;
    protected override void OnFirstFrame() => acriveIfGiftLockedList.SetActive(GiftIsLocked);

    void OnWin(SceneObject by)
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
