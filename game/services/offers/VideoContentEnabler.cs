using Hurtle;

namespace Utils.UI;

/// <summary>Shows one group of objects until there is a video, and another from then on.</summary>
public sealed class VideoContentEnabler : Component
{
    /// <summary>What the video is for. Without one nothing is awaited.</summary>
    public PomkPluginsBinding.BonusType videoType = PomkPluginsBinding.BonusType.none;

    /// <summary>Shown as long as there is no video.</summary>
    public List<SceneObject> videoContents = [];

    /// <summary>Shown as soon as there is a video.</summary>
    public List<SceneObject> hideWhenLoading = [];

    /// <summary>Begins to look when it is switched on, and stops when it is switched off.</summary>
    public bool showOnActivateDeactivate;

    /// <summary>Real seconds between two looks.</summary>
    public float videoCacheInterval = 0.2f;

    bool checkingVideo;
    float videoCacheTime;

    public void StartCheckingVideo()
    {
        checkingVideo = videoType != PomkPluginsBinding.BonusType.none;
        Show(isLoading: checkingVideo);
        if (checkingVideo)
            Look();
    }

    public void HideVideoContent()
    {
        checkingVideo = false;
        Show(isLoading: false);
    }

    protected override void OnEnabled()
    {
        if (showOnActivateDeactivate)
            StartCheckingVideo();
    }

    protected override void OnDisabled()
    {
        if (showOnActivateDeactivate)
            HideVideoContent();
    }

    protected override void OnFrame()
    {
        if (checkingVideo && Clock.Real >= videoCacheTime)
            Look();
    }

    void Look()
    {
        videoCacheTime = Clock.Real + videoCacheInterval;
        if (PomkPluginsBinding.Instance is { } binding && binding.IsVideoAvailable(videoType))
            HideVideoContent();
    }

    void Show(bool isLoading)
    {
        videoContents.SetActive(isLoading);
        hideWhenLoading.SetActive(!isLoading);
    }
}
