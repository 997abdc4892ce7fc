using Hurtle.Audio;
using Tumble.Audio;
using Tumble.UI;
using Tumble.Video;

namespace Hurtle.Services;

/// <summary>
/// Shows another of our games where nobody else had an advertisement: a picture or a film over everything, which can be closed after a
/// countdown. A press on it opens the game. It comes only if somebody asks for it.
/// </summary>
public sealed partial class DisplayAppPanel : Component
{
    static DisplayAppPanel? instance;

    /// <summary>Games beside those in the catalogue of our own.</summary>
    public List<DisplayAppCrossPromoInfo> customCrossPromo = [];

    /// <summary>Silences the game meanwhile. Films are heard all the same.</summary>
    public bool muteSound = true;

    /// <summary>Active only while something shows: the canvas, and what else belongs to it.</summary>
    public SceneObject? cameraObject;
    public List<SceneObject> contents = [];

    /// <summary>Where a picture is shown, and where a film is; one image may do both.</summary>
    public Image? interstitialImage, videoImage;

    /// <summary>What players call the game.</summary>
    public UiText? title;

    /// <summary>Seconds until the cross can be pressed.</summary>
    public int interstitialTimeToClose = 2, videoTimeToClose = 15;

    /// <summary>Where no game has a film, a picture may take its place.</summary>
    public bool canUseInterstitialAsVideo = true;

    VideoPlayer videoPlayer = null!;
    Shown interstitial, video;
    bool isEndCardShowing;

    /// <summary>What is on the screen, and whom a press on it and its end concern.</summary>
    readonly record struct Shown(DisplayAppCrossPromoInfo? Game, Action<DisplayAppCrossPromoInfo>? Clicked, Action<DisplayAppCrossPromoInfo>? Closed);

    static DisplayAppCrossPromoConfig Catalogue => DisplayAppCrossPromoConfig.Instance;
    static bool MayShow => Alive(instance) && DisplayAppController.IsCrossPromoNoFillEnabled;

    public static bool CanShowAnyInterstitial => MayShow && Catalogue.AllAvailableInterstitialInfos.Length > 0;

    public static bool CanShowAnyVideoReward =>
        MayShow && (Catalogue.AllAvailableRewardVideoInfos.Length > 0 || instance!.canUseInterstitialAsVideo && Catalogue.AllAvailableInterstitialInfos.Length > 0);

    /// <summary>Nothing is on the screen, so an ad can be shown.</summary>
    public bool CanShowAd => interstitial.Game is null && video.Game is null;

    public static bool TryShowInterstitial(Action<DisplayAppCrossPromoInfo>? onClick, Action<DisplayAppCrossPromoInfo>? onClose) =>
        MayShow && instance!.ShowInterstitial(onClick, onClose);

    public static bool TryShowRewardVideo(Action<DisplayAppCrossPromoInfo>? onClick, Action<DisplayAppCrossPromoInfo>? onClose) =>
        MayShow && instance!.ShowRewardVideo(onClick, onClose);

    protected override void OnCreated()
    {
        instance = this;
        (Get<AudioSource>() ?? Object.Add<AudioSource>()).IgnoreListenerVolume = true;
        videoPlayer = Object.Add<VideoPlayer>();
        videoPlayer.screen = videoImage;
        SetContent(false);
        if (customCrossPromo.Count > 0)   // a game that starts has no need of the catalogue yet
            Catalogue.AddAdditionalCrossPromoInfos([.. customCrossPromo]);
    }

    protected override void OnDestroyed()
    {
        if (!CanShowAd)
            Unmute();
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    public bool CanUsePanel(bool forInterstitial, bool forVideo) =>
        Alive(cameraObject) && contents.Count > 0 && (!forInterstitial || Alive(interstitialImage))
        && (forInterstitial || !forVideo || Alive(canUseInterstitialAsVideo ? interstitialImage : videoImage));

    public bool ShowInterstitial(Action<DisplayAppCrossPromoInfo>? onClick, Action<DisplayAppCrossPromoInfo>? onClose)
    {
        if (!CanUsePanel(false, true) || !CanShowAd || Draw(Catalogue.AllAvailableInterstitialInfos) is not { IsInterstitialAvailable: true } game)
            return false;
        interstitial = new Shown(game, onClick, onClose);
        return Begin(game, asPicture: true, interstitialTimeToClose);
    }

    public bool ShowRewardVideo(Action<DisplayAppCrossPromoInfo>? onClick, Action<DisplayAppCrossPromoInfo>? onClose)
    {
        if (!CanUsePanel(false, true) || !CanShowAd)
            return false;
        bool asPicture = Catalogue.AllAvailableRewardVideoInfos.Length == 0;
        if (asPicture && !canUseInterstitialAsVideo
            || Draw(asPicture ? Catalogue.AllAvailableInterstitialInfos : Catalogue.AllAvailableRewardVideoInfos) is not { } game
            || !(asPicture ? game.IsInterstitialAvailable : game.IsRewardVideoAvailable))
            return false;
        video = new Shown(game, onClick, onClose);
        return Begin(game, asPicture, videoTimeToClose);
    }

    static DisplayAppCrossPromoInfo? Draw(DisplayAppCrossPromoInfo[] games) => games.Length == 0 ? null : games[Dice.Whole(0, games.Length)];

    bool Begin(DisplayAppCrossPromoInfo game, bool asPicture, int timeToClose)
    {
        if (muteSound)
            AudioListener.Volume = 0;
        if (!(asPicture ? ShowPicture(game) || ShowEndCard(game) : Play(game.GetRewardVideoClip(), loop: false)))
        {
            (interstitial, video) = (default, default);
            Unmute();
            return false;
        }
        title.OrNull()?.Text = game.AppName;
        SetContent(true);
        Run(CloseTimerCor(timeToClose));
        Report.Write("NoFill", ("game", game.AppTypeID));
        return true;
    }

    bool ShowPicture(DisplayAppCrossPromoInfo game)
    {
        if (game.GetInterstitialSprite() is not { } picture || !Alive(interstitialImage))
            return false;
        interstitialImage.picture = picture;
        return interstitialImage.Enabled = true;
    }

    /// <summary>What plays, over and over, after the picture or the film.</summary>
    bool ShowEndCard(DisplayAppCrossPromoInfo? game)
    {
        if (isEndCardShowing || game?.GetEndCardClip() is not { } film)
            return false;
        interstitialImage.OrNull()?.Enabled = false;
        return isEndCardShowing = Play(film, loop: true);
    }

    void VideoPlayerLoopReached() => ShowEndCard(video.Game);

    bool Play(VideoClip? film, bool loop)
    {
        if (film is null || !Alive(videoImage))
            return false;
        videoPlayer.Ended -= VideoPlayerLoopReached;
        if (!loop)
            videoPlayer.Ended += VideoPlayerLoopReached;
        videoPlayer.loop = loop;
        videoPlayer.Get<AudioSource>()!.Mute = !SfxManager.AudioEnabled;
        videoPlayer.Play(film);
        return videoImage.Enabled = true;
    }

    public void ButtonClose()
    {
        if (!canUseCloseButton)
            return;
        Stop(nameof(CloseTimerCor));
        Unmute();
        Tell(interstitial.Closed, interstitial.Game);
        Tell(video.Closed, video.Game);
        SetContent(false);
    }

    public void ButtonInterstitial()
    {
        if (canUseInterstitialAsVideo && video.Game is not null)
            ButtonRewardVideo();
        else if (interstitial.Game is { } game)
        {
            DisplayAppController.DisplayAppPageForInterstitial(game, "interstitial_no_fill");
            Tell(interstitial.Clicked, game);
        }
    }

    public void ButtonRewardVideo()
    {
        if (interstitial.Game is not null)
            ButtonInterstitial();
        else if (video.Game is { } game)
        {
            DisplayAppController.DisplayAppPageForRewardVideo(game, "rv_no_fill");
            Tell(video.Clicked, game);
        }
    }

    static void Tell(Action<DisplayAppCrossPromoInfo>? who, DisplayAppCrossPromoInfo? game)
    {
        if (game is not null)
            Events.Raise(who, game);
    }

    void Unmute()
    {
        if (muteSound)
            AudioListener.Volume = 1;
    }

    void SetContent(bool state)
    {
        cameraObject.OrNull()?.SetActive(state);
        contents.SetActive(state);
        if (state)
            return;
        Stop(nameof(CloseTimerCor));
        videoPlayer.Stop();
        interstitialImage.OrNull()?.Enabled = false;
        videoImage.OrNull()?.Enabled = false;
        (interstitial, video, isEndCardShowing) = (default, default, false);
    }
}
