using Hurtle.Screens;
using Hurtle.Services;
using Quillfen.HyperCasual;
using Talvori.Web;
using Tumble.Audio;
using Utils.Localizations;

namespace Hurtle;

/// <summary>
/// Rewarded videos. While one is awaited and shown, the waiting board covers the game, which stands still and is silent. What it gives is the
/// business of an <see cref="IVideoReward"/> in the scene.
/// </summary>
public sealed partial class PomkPluginsBinding
{
    /// <summary>What a video is for; the names are the placements.</summary>
    public enum BonusType
    {
        none = -1, upgrade_engine = 1, upgrade_boost = 2, upgrade_bonus = 3, live_ops_unlocked = 7, mystery_box = 9,
        tablet_chunk = 13, fortune_Wheel = 14, coins_store = 15, specialHit = 16, more_income = 17, more_games = 18,
        result_page = 19, chunk_picker = 20, unlock_level = 21,
    }

    /// <summary>A video is looked for at once, and after each of so many waits.</summary>
    const int Waits = 13;
    const float SecondsBetweenLooks = 0.5f;

    /// <summary>Real seconds after which a video that still hasn't begun is given up, whoever was to show it.</summary>
    const float LongestSilence = Waits * SecondsBetweenLooks + 6;

    /// <summary>What these give is the same whenever it comes. All others lead somewhere: nobody is taken there who hasn't just asked for it.</summary>
    static readonly BonusType[] comeWithMenu =
    [
        BonusType.upgrade_engine, BonusType.upgrade_boost, BonusType.upgrade_bonus, BonusType.mystery_box, BonusType.fortune_Wheel, BonusType.coins_store,
        BonusType.more_income, BonusType.more_games,
    ];

    static int resultScreenVideos;

    BonusType bonusType = BonusType.none;
    BoardManager.Board backFromWaitingScreen;
    float timeScale;
    Routine? patience;

    /// <summary>The first run's result gives its video reward without a video.</summary>
    public bool firstRVForFree;

    /// <summary>
    /// A bit for each kind of video that the player has seen to its end without getting its reward: something ended the game before he closed it. It
    /// comes with the next menu, or with the next press on the video's key.
    /// </summary>
    static int Earned { get => Prefs.GetInt("videosEarned"); set => Prefs.SetInt("videosEarned", value); }

    static bool IsEarned(BonusType bonus) => bonus != BonusType.none && (Earned & 1 << (int)bonus) != 0;

    /// <summary>Raised for each video that was watched to its end, before its reward is given.</summary>
    public static event Action<BonusType>? OnVideoWatchedSuccessful;

    /// <summary>Read by the result page when it opens.</summary>
    public bool ItsFreeRV =>
        firstRVForFree && GameManager.Instance is { AttemptsCounter: 1 } && BoardManager.Instance?.CurrentBoardIs(BoardManager.Board.resultPage) == true;

    public bool IsVideoAvailable(BonusType bonusType) => bonusType != BonusType.none && (IsEarned(bonusType) || IsAnyVideoAdAvaileable(bonusType.ToString()));

    public bool IsAnyVideoAdAvaileable(string placement) =>
        !Internet.IsOffline && IsInitialized && POMKIT.IsRewardedReady(placement, allowRvCpFill);

    public void ResetResultScreenVideoCounter() => resultScreenVideos = 0;

    /// <summary>Ignored until there can be videos, and while one is awaited or shown: its reward belongs to who asked first.</summary>
    public void ShowVideo(BonusType bonus)
    {
        if (bonusType == BonusType.none && IsEarned(bonus))
        {
            Give(bonus);
            return;
        }
        if (!POMKIT.initializationComplete || !IsInitialized || bonusType != BonusType.none)
            return;
        bonusType = bonus;
        EventManager.LogVideoAdEvent(EventManager.EventType.VIDEO_AD_CLICKED, bonus);
        ShowWaitingScreen();
        AudioListener.Volume = 0;
        (timeScale, Clock.Scale) = (Clock.Scale, 0);
        Device.Current.KeepAwake = true;
        if (Internet.IsOffline)
            OfflineNote.Instance?.Show();
        patience = Run(GiveUp());
        Run(ShowWhenThereIsOne(bonus));
    }

    IEnumerator GiveUp()
    {
        yield return Wait.RealSeconds(LongestSilence);
        EngineLog.Warning($"Nobody has shown the video for {bonusType}, or said that there is none");
        VideoWatchingFailed();
    }

    IEnumerator ShowWhenThereIsOne(BonusType bonus)
    {
        for (int waits = 0; !IsVideoAvailable(bonus); waits++)
        {
            if (waits == Waits)
            {
                POMKIT.TrackNoRewardedVideo(bonus.ToString());
                VideoWatchingFailed();
                yield break;
            }
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        }
        POMKIT.ShowRewarded(bonus.ToString());
    }

    void ListenToVideos()
    {
        POMKIT.VideoDisplayEvent += VideoDisplayed;
        POMKIT.VideoSuccessEvent += VideoWatchedWithSuccess;
        POMKIT.VideoFailEvent += VideoWatchingFailed;
        POMKIT.VideoCancelEvent += VideoWatchingCanceled;
    }

    void StopListeningToVideos()
    {
        POMKIT.VideoDisplayEvent -= VideoDisplayed;
        POMKIT.VideoSuccessEvent -= VideoWatchedWithSuccess;
        POMKIT.VideoFailEvent -= VideoWatchingFailed;
        POMKIT.VideoCancelEvent -= VideoWatchingCanceled;
    }

    /// <summary>No touch reaches the screens behind it.</summary>
    void VideoDisplayed()
    {
        if (bonusType == BonusType.none)
            return;
        patience?.Stop();
        EventSystemController.Instance?.SetEventSystem(false);
    }

    void VideoWatchedWithSuccess()
    {
        if (bonusType == BonusType.none)
            return;
        var bonus = bonusType;
        EventManager.LogVideoAdEvent(EventManager.EventType.VIDEO_AD_SUCCESS, bonus);
        HideWaitingScreen();
        allowRvCpFill = true;
        if (backFromWaitingScreen == BoardManager.Board.resultPage)
            resultScreenVideos++;
        GoOn();
        Give(bonus);
        bonusType = BonusType.none;
        EventSystemController.Instance?.SetEventSystem(true);
    }

    static void Give(BonusType bonus)
    {
        Earned &= ~(1 << (int)bonus);
        Events.Raise(OnVideoWatchedSuccessful, bonus);
        FindReward(bonus)?.GiveReward(bonus);
    }

    /// <summary>The player has watched the video: nothing can take the reward away any more.</summary>
    public void VideoIsOver()
    {
        if (bonusType != BonusType.none)
            Earned |= 1 << (int)bonusType;
    }

    void GiveEarned()
    {
        foreach (var bonus in comeWithMenu)
            if (IsEarned(bonus))
                Give(bonus);
    }

    void VideoWatchingFailed() =>
        EndWithoutReward(EventManager.EventType.VIDEO_AD_FAILED, LocalizeString.GetLocalize("no_video", "No video at the moment. Please try again."));

    void VideoWatchingCanceled() =>
        EndWithoutReward(EventManager.EventType.VIDEO_AD_CANCELED, LocalizeString.GetLocalize("watch_whole_video", "You need to watch whole video"));

    void EndWithoutReward(EventManager.EventType how, string message)
    {
        if (bonusType == BonusType.none)
            return;
        EventManager.LogVideoAdEvent(how, bonusType);
        FindReward(bonusType)?.MissReward(bonusType);
        bonusType = BonusType.none;
        EventSystemController.Instance?.SetEventSystem(true);
        HideWaitingScreen();
        QuestionPopup.Instance?.ShowPopup(LocalizeString.GetLocalize("sorry", "Sorry"), message, LocalizeString.GetLocalize("ok", "Ok"));
        GoOn();
    }

    /// <summary>The scene goes while a video is awaited or shown: the next one must not stay deaf and mute.</summary>
    void ForgetVideo()
    {
        if (bonusType == BonusType.none)
            return;
        bonusType = BonusType.none;
        EventSystemController.Instance?.SetEventSystem(true);
        GoOn();
    }

    static IVideoReward? FindReward(BonusType bonus) => Find.All<IVideoReward>(inactiveToo: true).Find(reward => reward.Rewards(bonus));

    void GoOn()
    {
        patience?.Stop();
        AudioListener.Volume = 1;
        Clock.Scale = timeScale;
        Device.Current.KeepAwake = false;
    }

    void ShowWaitingScreen()
    {
        if (BoardManager.Instance is not { } boards)
            return;
        BackButtonHandler.IsWaitingScreen = true;
        backFromWaitingScreen = boards.CurrentBoard;
        boards.ShowBoard(BoardManager.Board.waitForPM);
    }

    void HideWaitingScreen()
    {
        if (BoardManager.Instance is not { } boards || !boards.CurrentBoardIs(BoardManager.Board.waitForPM))
            return;
        if (backFromWaitingScreen == BoardManager.Board.waitForPM)
            backFromWaitingScreen = GameManager.liveOps ? BoardManager.Board.liveOps_playMenu : BoardManager.Board.playMenu;
        boards.ShowBoard(backFromWaitingScreen);
        BackButtonHandler.IsWaitingScreen = false;
    }
}
