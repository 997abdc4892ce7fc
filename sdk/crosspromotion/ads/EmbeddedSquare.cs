using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;
using Tumble.Video;

namespace Talvori.CrossPromo;

/// <summary>
/// Films of our other games on one of this game's screens: at the end of each the next game has its turn. Where there is no other, it hides,
/// and is done with.
/// </summary>
/// <param name="assetUrl">The first film's file.</param>
public sealed class EmbeddedSquare(string assetUrl, DisplayedAdInfo adInfo) : IAd
{
    string assetUrl = assetUrl;
    DisplayedAdInfo currentlyDisplayedAdInfo = adInfo;
    bool isDestroyed;
    VideoPlayer? videoPlayer;
    SceneObject? hostSceneObject;
    Image? renderTexture;
    Action<EmbeddedSquare>? hideElementDisplayingAd;
    Task<bool>? currentClickTask;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    /// <summary>Whether each film counts as seen by itself; else <see cref="Impress"/> says so.</summary>
    public bool AutoExecuteImpression { get; set; } = true;

    /// <summary>Whether another film follows. If not, this one may begin anew.</summary>
    public bool AutoDisplayNextCreation { get; set; } = true;
    public bool LoopCreationInManualMode { get; set; } = true;

    /// <summary>By which the store knows the game that is shown now.</summary>
    public string PromotedAppId => currentlyDisplayedAdInfo.promotedAppId ?? "";

    static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    public void Show() => Exceptions.Throw(new NotSupportedException("A square needs an image to play on and a host: use the other form of Show"));

    /// <param name="targetTexture">Shows the films.</param>
    /// <param name="host">Carries their player while they last.</param>
    /// <param name="hideElementDisplayingAdHandler">Called once it is over.</param>
    public void Show(Image? targetTexture, SceneObject? host, Action<EmbeddedSquare>? hideElementDisplayingAdHandler)
    {
        if (!CanBeUsed())
        {
            Events.Raise(ShowFailed);
            return;
        }
        if (hideElementDisplayingAdHandler is null || host is null || targetTexture is null)
        {
            Exceptions.Throw(new ArgumentNullException(
                hideElementDisplayingAdHandler is null ? nameof(hideElementDisplayingAdHandler) : host is null ? nameof(host) : nameof(targetTexture)));
            return;
        }
        (renderTexture, hostSceneObject, hideElementDisplayingAd) = (targetTexture, host, hideElementDisplayingAdHandler);
        MainThread.Do(Load);
    }

    /// <summary>Opens the game. One press at a time.</summary>
    public async void Click()
    {
        if (!CanBeUsed() || currentClickTask is not null)
            return;
        try
        {
            currentClickTask = Service!.ExecuteClickAsync(AdUnit.EmbeddedSquare, currentlyDisplayedAdInfo);
            await WaitForClick();
            Events.Raise(Clicked);
            ActOnClick(Service!.GetAdUnitConfiguration(AdUnit.EmbeddedSquare) as EmbeddedSquareAdUnitConfiguration);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("[CP] Exception during click.\n{0}", e);
        }
    }

    public void Hide()
    {
        if (!CanBeUsed())
            return;
        isDestroyed = true;
        if (EngineObject.Alive(videoPlayer))
            EngineObject.Destroy(videoPlayer);
        hideElementDisplayingAd?.Invoke(this);
        (hostSceneObject, renderTexture) = (null, null);
        Events.Raise(Hidden);
        (Hidden, hideElementDisplayingAd) = (null, null);
        Log.Info("[CP] Hiding embedded square.");
    }

    public void Destroy() => Hide();

    public void Impress()
    {
        if (!isDestroyed && !AutoExecuteImpression)
            ExecuteImpression();
    }

    /// <summary>Shows the next game's film.</summary>
    public void Next()
    {
        Log.Info("[CP] Attempt to create the next ad in Embedded square.");
        if (!CanBeUsed())
            Events.Raise(ShowFailed);
        else if (Service?.GetAd(AdUnit.EmbeddedSquare, currentlyDisplayedAdInfo.placementIdentifier ?? "") is EmbeddedSquare next)
        {
            (assetUrl, currentlyDisplayedAdInfo) = (next.assetUrl, next.currentlyDisplayedAdInfo);
            Load();
        }
        else
        {
            Log.Info("[CP] No ad is available for embedded square.");
            Hide();
        }
    }

    /// <summary>Goes on to the next ad after so many seconds of real time, unless the square has ended by then.</summary>
    public async void DelayedNext(float delayInSeconds)
    {
        if (delayInSeconds < 0)
            EngineLog.Warning("[CP] Delay has been set to be less than 0!");
        if (delayInSeconds > 0)
            await Task.Delay(TimeSpan.FromMilliseconds((int)(delayInSeconds * 1000)), Clock.Provider);
        if (delayInSeconds <= 0 || !isDestroyed)
            Next();
    }

    bool CanBeUsed()
    {
        if (isDestroyed)
            Exceptions.Throw(new InvalidOperationException("This ad is disposed and should no longer be used. Request new ad through the service."));
        return !isDestroyed;
    }

    /// <summary>Reads the film while the one before is still seen.</summary>
    void Load()
    {
        string path = assetUrl;
        Background.Run(() => VideoClip.Load(path), film =>
        {
            if (isDestroyed || path != assetUrl)
                return;
            if (film is not null && EngineObject.Alive(hostSceneObject))
                Display(film);
            else
            {
                if (film is null)
                    Service?.PassOver(AdUnit.EmbeddedSquare, currentlyDisplayedAdInfo);
                Events.Raise(ShowFailed);
                Hide();
            }
        });
    }

    void Display(VideoClip film)
    {
        videoPlayer ??= hostSceneObject!.Add<VideoPlayer>();
        videoPlayer.screen = renderTexture;
        videoPlayer.Ended -= OnEnded;
        videoPlayer.Ended += OnEnded;
        videoPlayer.loop = !AutoDisplayNextCreation && LoopCreationInManualMode;
        videoPlayer.Play(film);
        Events.Raise(Shown);
        Log.Info($"[CP] Show embedded square with promoted app id {currentlyDisplayedAdInfo.promotedAppId}.");
        ExecuteImpression();
    }

    void OnEnded()
    {
        if (AutoDisplayNextCreation)
            Next();
        else
        {
            Log.Info("[CP] No ad is available for embedded square.");
            Hide();
        }
    }

    void ExecuteImpression() => Service?.ExecuteImpression(AdUnit.EmbeddedSquare, currentlyDisplayedAdInfo, doAdvanceQueue: true);

    async Task WaitForClick()
    {
        bool wasExecuted = await currentClickTask!;
        currentClickTask = null;
        currentlyDisplayedAdInfo.alreadyClicked = wasExecuted;
    }

    void ActOnClick(EmbeddedSquareAdUnitConfiguration? configuration)
    {
        switch (configuration?.behaviourOnClick ?? EmbeddedSquareBehaviourOnClick.ShowNextVideo)
        {
            case EmbeddedSquareBehaviourOnClick.DoNothing:
                break;
            case EmbeddedSquareBehaviourOnClick.Hide:
                Hide();
                break;
            case EmbeddedSquareBehaviourOnClick.ShowNextVideo:
                Clicked += ShowNextOnce;   // from the next press on: this film stays for who comes back
                break;
            default:
                Exceptions.Throw(new ArgumentOutOfRangeException(nameof(configuration)));
                break;
        }

        void ShowNextOnce()
        {
            Clicked -= ShowNextOnce;
            DelayedNext(configuration?.nextVideoDelay ?? 0);
        }
    }
}
