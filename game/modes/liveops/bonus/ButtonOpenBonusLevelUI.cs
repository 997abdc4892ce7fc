using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>The menu's key to the bonus level: free each time its clock has run out, and for a video before that.</summary>
public sealed class ButtonOpenBonusLevelUI : Component, IVideoReward, IFinger
{
    /// <summary>Seconds from one time to the next, and from the game's first start to the first.</summary>
    const int Interval = 10800, FirstInterval = 360;

    const float RefreshEvery = 0.2f;

    const string FirstKey = "BonusLevelFirstCarIsUnlocked", StartKey = "BonusLevelLiveOpsButtonStartCounterTime", PromptKey = "BonusLevelShowPrompt";

    public SceneObject? buttonContainer;

    /// <summary>Shown while the bonus level costs a video.</summary>
    public SceneObject? videoContainer;

    /// <summary>The text that is shown while the level still sleeps, with how long, and the one for when it is awake.</summary>
    public UiText? timeLeftLabel, playNowLabel;

    /// <summary>What draws the eye to the key, until that was pressed once.</summary>
    public SceneObject? prompt;

    /// <summary>An animation that plays when there is no video.</summary>
    public AnimatedObject? refusal;

    float refresInterval = -1;

    static bool IsFirstPending => Prefs.GetInt(FirstKey, 5) == 5;
    static int LiveOpsIntervalSec => IsFirstPending ? FirstInterval : Interval;

    public static bool CanShowButton => !PomkPluginsBinding.isInReview;
    public static bool IsLiveOpsUnlockedByTime => CalculateTimeLeft() == 0;

    public static int CalculateTimeLeft() => (int)Math.Clamp(LiveOpsIntervalSec + (long)(Prefs.GetInt(StartKey) - GameManager.GetNowSeconds()), 0, LiveOpsIntervalSec);

    protected override void OnCreated()
    {
        if (Prefs.GetInt(StartKey) == 0)
            Prefs.SetInt(StartKey, GameManager.GetNowSeconds());
        Refresh();
    }

    protected override void OnFrame()
    {
        if (refresInterval < 0)
        {
            Refresh();
            refresInterval = RefreshEvery;
        }
        refresInterval -= Clock.Delta;
    }

    void Refresh()
    {
        int left = CalculateTimeLeft();
        buttonContainer.OrNull()?.SetActive(CanShowButton);
        videoContainer.OrNull()?.SetActive(left > 0);
        timeLeftLabel.OrNull()?.Object.SetActive(left > 0);
        playNowLabel.OrNull()?.Object.SetActive(left == 0);
        prompt.OrNull()?.SetActive(left == 0 && Prefs.GetInt(PromptKey, 5) == 5);
        if (left > 0 && Alive(timeLeftLabel))
            timeLeftLabel.Text = GameManager.GetTimeString(left);
    }

    public void ButtonLiveOpsClicked()
    {
        Core.Audio?.Play("Button_Click");
        Prefs.SetInt(PromptKey, 0);
        if (IsLiveOpsUnlockedByTime)
            Open("TIME");
        else
        {
            if (PomkPluginsBinding.Instance?.IsVideoAvailable(PomkPluginsBinding.BonusType.live_ops_unlocked) != true)
                refusal.OrNull()?.Enable();
            PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.live_ops_unlocked);
        }
    }

    void Open(string by)
    {
        EventManager.LogBonusLevel(by);
        OpenLiveOps();
    }

    public void OpenLiveOps()
    {
        Prefs.SetInt(FirstKey, 0);
        if (BonusLevelPopup.Instance is { } popup)
            popup.OpenLiveOps();
        else
            GameManager.Instance?.ButtonLiveOps();
        Prefs.SetInt(StartKey, GameManager.GetNowSeconds());
    }

    /// <summary>A simulated player goes there whenever it is free.</summary>
    bool IFinger.Leads(PlayStyle style, out Vector2? point)
    {
        bool isFree = BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu } && CanShowButton && IsLiveOpsUnlockedByTime;
        point = null;
        if (!isFree || Object.InChildren<Button>() is not { } key || EventSystem.UiAt(KeyPlace.Of(key))?.IsBelow(key.Object) != true)
            return false;
        if (Clock.Frame % 12 < 6)
            point = KeyPlace.Of(key);
        return true;
    }

    // Whoever asked for the video, this key or the popup.
    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.live_ops_unlocked;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => Open("VIDEO");
}
