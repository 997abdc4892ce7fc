/*
 * Offers the bonus level after certain runs. CanShowPopup tells whether the run count is due; on
 * the first frame, if GameManager.PopupType names this popup, a coroutine waits until the screen
 * is free and shows it. ButtonOk only asks for the video: its reward reaches
 * ButtonOpenBonusLevelUI, which calls OpenLiveOps here to close the popup and start the level.
 */
using Hurtle.Screens;

namespace Hurtle.Modes.LiveOps;

/// <summary>After certain runs: the way to the bonus level, for a video.</summary>
public sealed class BonusLevelPopup : SceneSingleton<BonusLevelPopup>, IQueuedPopup
{
    /// <summary>The popup follows this run, counted over all, and then every so many; 0 for never.</summary>
    public int FIRST_ATTEMPT = 4, INTERVAL = 10;

    /// <summary>What comes and goes with the popup; if none is named, all that is below this object.</summary>
    public List<GuiRectAnim> guiRectAnims = [];
    public List<GuiImageAnim> guiImageAnims = [];

    static readonly PopupMark mark = new();

    /// <summary>The popup is up.</summary>
    public static bool IsShowed { get => mark.IsUp; private set => mark.IsUp = value; }

    GameManager.PopupTypeEnum IQueuedPopup.QueuedAs => GameManager.PopupTypeEnum.BonusLevel;

    public bool CanShowPopup
    {
        get
        {
            if (PomkPluginsBinding.isInReview || FIRST_ATTEMPT <= 0)
                return false;
            // With 4 and 10 it is due after runs 4, 14 and 24; after run 3 this is -1, so not yet.
            int runsSince = (GameManager.Instance?.AttemptsCounter ?? 0) - FIRST_ATTEMPT;
            // INTERVAL is tested before the remainder, since 0 would divide by zero; then only the
            // first time counts.
            return runsSince == 0 || runsSince > 0 && INTERVAL > 0 && runsSince % INTERVAL == 0;
        }
    }

    protected override void SetUp()
    {
        if (guiRectAnims.Count == 0)
            guiRectAnims = Object.AllInChildren<GuiRectAnim>(inactiveToo: true);
        if (guiImageAnims.Count == 0)
            guiImageAnims = Object.AllInChildren<GuiImageAnim>(inactiveToo: true);
        guiRectAnims.HideImmediately();
        guiImageAnims.HideImmediately();
        Transform.LocalPosition = Vector3.Zero;
    }

    protected override void OnFirstFrame()
    {
        PomkPluginsBinding.WhenReady(this, ReadRemoteValues);
        if (GameManager.PopupType == GameManager.PopupTypeEnum.BonusLevel)
            Run(ShowWhenFree());
    }

    void ReadRemoteValues()
    {
        FIRST_ATTEMPT = RemoteValue.GetParameter("_GAME_BONUS_LEVEL_FIRST_ATTEMPT", FIRST_ATTEMPT);
        INTERVAL = RemoteValue.GetParameter("_GAME_BONUS_LEVEL_INTERVAL", INTERVAL);
    }

    IEnumerator ShowWhenFree()
    {
        // A missing car counter holds nothing up, only one that is still initializing.
        while (NewCarCounterManager.Instance is { IsInitialized: false } || QuestionPopup.IsShowed)
            yield return null;
        yield return null;
        // Asked after the wait, because a run or the bonus level may have begun meanwhile.
        if (!GameManager.wasInGameplay && !GameManager.liveOps)
            Show();
    }

    public void Show()
    {
        IsShowed = true;
        guiRectAnims.Show();
        guiImageAnims.Show();
    }

    public void ForceShow() => Show();

    public void Hide()
    {
        // Also reported when the menu's key opens the level and the popup was never up.
        GameManager.PopupTypeShowed(GameManager.PopupTypeEnum.BonusLevel);
        IsShowed = false;
        guiRectAnims.Hide();
        guiImageAnims.Hide();
    }

    public void ButtonOk() => PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.live_ops_unlocked);

    public void ButtonCancel()
    {
        Hide();
        Core.Audio?.Play("Button_Click");
    }

    public void OpenLiveOps()
    {
        Hide();
        GameManager.Instance?.ButtonLiveOps();
    }
}
