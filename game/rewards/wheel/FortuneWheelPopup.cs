using Hurtle.Screens;
using Tumble.UI;

namespace Hurtle.Rewards;

/// <summary>
/// One spin of a wheel: free when its countdown has run out, else for a video. The prize is drawn first, then the wheel is steered to it; the
/// claim key gives it.
/// </summary>
public sealed partial class FortuneWheelPopup : SceneSingleton<FortuneWheelPopup>, IQueuedPopup, IVideoReward
{
    static readonly PopupMark mark = new();

    /// <summary>The wheel is up: cameras, and whoever else wants to show something, wait.</summary>
    public static bool IsShowed { get => mark.IsUp; private set => mark.IsUp = value; }

    public AuthoredEvent OnShowEvent = new(), OnHideEvent = new();

    public List<GuiImageAnim> guiImageAnims = [];
    public List<GuiRectAnim> guiRectAnims = [];

    /// <summary>The keys, which are away while it turns.</summary>
    public List<GuiRectAnim> spinButtonAnims = [];

    /// <summary>Shown when the next spin costs a video, and shown when it is free.</summary>
    public List<SceneObject> videoEnableContent = [], videoDisableContent = [];

    /// <summary>Animations that play forward when a prize is won, and backward when it is claimed.</summary>
    public List<AnimatedObject> claimAnims = [];
    public List<UiText> claimRewardTexts = [];

    /// <summary>The object whose children are the pictures of the prizes, in the order of their numbers.</summary>
    public Transform claimObjectsParent = null!;

    bool? canInitPopup;

    /// <summary>False where newcomers play some runs before they meet it.</summary>
    public bool CanInitPopup => canInitPopup ??= GameManager.Instance is not { } game || game.AttemptsCounter >= GameRules.Now.RunsWithoutWheel;

    public bool CanShowPopup => !PomkPluginsBinding.isInReview && CanInitPopup && PopupWasUnlockedWhenOffline;

    GameManager.PopupTypeEnum IQueuedPopup.QueuedAs => GameManager.PopupTypeEnum.FortuneWheel;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!CanInitPopup)
        {
            Object.SetActive(false);
            return;
        }
        CountSlots();
        guiImageAnims.HideImmediately();
        guiRectAnims.HideImmediately();
        spinButtonAnims.HideImmediately();
        Transform.LocalPosition = Vector3.Zero;
    }

    protected override void OnFirstFrame()
    {
        GiveWaitingPrize();
        StartTimer();
        if (GameManager.PopupType == GameManager.PopupTypeEnum.FortuneWheel)
            Run(ShowWhenFree());
    }

    IEnumerator ShowWhenFree()
    {
        while (MysteryBoxPanel.IsShowed || QuestionPopup.IsShowed || GameTutorial.IsThirdTutorialEnabled)
            yield return null;
        yield return null;
        if (!GameManager.inGameplay && !GameManager.wasInGameplay)
            Show();
    }

    public void Show()
    {
        IsShowed = true;
        PlaceSlots();
        bool isFree = PopupWasUnlockedWhenOffline;
        videoEnableContent.SetActive(!isFree);
        videoDisableContent.SetActive(isFree);
        guiRectAnims.Show();
        guiImageAnims.Show();
        spinButtonAnims.Show();
        GameManager.PopupTypeShowed(GameManager.PopupTypeEnum.FortuneWheel);
        OnShowEvent.Invoke();
    }

    public void Hide()
    {
        IsShowed = false;
        guiRectAnims.Hide();
        guiImageAnims.Hide();
        spinButtonAnims.Hide();
        OnHideEvent.Invoke();
    }

    public void ButtonClose()
    {
        Core.Audio?.Play("Button_Click");
        Hide();
    }

    /// <summary>What the player was shown counts: an offer for a video stays one. Ignored while the wheel turns, and until its prize is claimed.</summary>
    public void ButtonGo()
    {
        if (rewardID != NoReward)
            return;
        Core.Audio?.Play("Button_Click");
        spinButtonAnims.Hide();
        bool costsVideo = videoEnableContent is [{ ActiveSelf: true }, ..] || !PopupWasUnlockedWhenOffline;
        EventManager.LogButtonEvent(costsVideo ? EventManager.EventType.FORTUNE_WHEEL_VIDEO : EventManager.EventType.FORTUNE_WHEEL);
        if (costsVideo)
            PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.fortune_Wheel);
        else
            DoWheelSpin();
    }

    /// <summary>Gives the prize, once; the next spin costs a video.</summary>
    public void ButtonClaimReward()
    {
        if (rewardValue == NoReward)
            return;
        if (IsCoins(rewardID))
            CoinFlight.From(claimObjectsParent);
        AddReward();
        PopupTimeStart = TimeUtils.GetNowSeconds();
        StartTimer();
        foreach (var anim in claimAnims)
            anim.EnableRewers();
        Show();
    }

    public void VideoSucces()
    {
        DoWheelSpin();
        Later(InvokedOnShowEvent, 0.035f);
    }

    /// <summary>No video could be seen: the offer stays.</summary>
    public void VideoFail()
    {
        Show();
        Later(InvokedOnShowEvent, 0.035f);
    }

    public void InvokedOnShowEvent() => OnShowEvent.Invoke();

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.fortune_Wheel;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus)
    {
        if (IsShowed)
            VideoSucces();
        else
            GiveSpin();
    }

    void IVideoReward.MissReward(PomkPluginsBinding.BonusType bonus) => VideoFail();

    internal static void Reset() => UnlockTimerStartEvent = UnlockTimerUpdateTimeEvent = UnlockTimerEndEvent = null;
}
