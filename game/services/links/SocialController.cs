using Hurtle;
using Talvori.Links;

namespace Utils.Socials;

/// <summary>
/// The game's pages on social networks. Remote values name them: a network without an address has no key. Who comes back from one after a while
/// has had a look at it.
/// </summary>
public sealed class SocialController : SceneSingleton<SocialController>
{
    /// <summary>Real seconds that count as a look.</summary>
    const float ShortestVisit = 1.5f;

    /// <summary>Networks whose keys are there unless a remote value says otherwise.</summary>
    public List<SocialTypeEnum> enabledButtons = [];

    SocialTypeEnum opening = SocialTypeEnum.NONE;
    float countsFrom;

    /// <summary>The addresses of the networks' pages are known.</summary>
    public static bool IsReady { get; private set; }
    public static event Action? IsReadyEvent;

    /// <summary>The player had a look at that network's page.</summary>
    public static event Action<SocialTypeEnum>? IsSocialRewardClaimEvent;

    protected override void OnCreated()
    {
        base.OnCreated();
        IsReady = false;
    }

    protected override void OnFirstFrame()
    {
        ApplicationPauseHelper.ApplicationPausedEvent += OnPaused;
        PomkPluginsBinding.WhenReady(this, () =>
        {
            IsReady = true;
            Events.Raise(IsReadyEvent);
        });
    }

    protected override void OnDestroyed()
    {
        IsReady = false;
        ApplicationPauseHelper.ApplicationPausedEvent -= OnPaused;
    }

    public string GetWebUrl(SocialTypeEnum network) => RemoteValue.GetParameter($"_GAME_SOCIAL_WEB_URL_{network}");

    public bool GetButtonState(SocialTypeEnum network) =>
        GetWebUrl(network).Length > 0 && RemoteValue.GetParameter($"_GAME_SOCIAL_BUTTON_{network}", enabledButtons.Contains(network));

    /// <summary>Opens a network's page. Does nothing while another one is being visited.</summary>
    public void ShowSocial(SocialTypeEnum network)
    {
        if (network == SocialTypeEnum.NONE || opening != SocialTypeEnum.NONE)
            return;
        Core.Audio?.Play("Button_Click");
        EventManager.LogSocialButtonEvent(network.ToString());
        if (GetWebUrl(network) is not { Length: > 0 } url || !Links.OpenPage(url))
            return;
        opening = network;
        Run(ForgetIfNobodyLeaves());
    }

    IEnumerator ForgetIfNobodyLeaves()
    {
        yield return Wait.RealSeconds(5);
        if (!ApplicationPauseHelper.IsApplicationPaused)
            opening = SocialTypeEnum.NONE;
    }

    void OnPaused(bool paused)
    {
        if (paused)
        {
            countsFrom = Clock.Real + ShortestVisit;
            return;
        }
        var network = opening;
        opening = SocialTypeEnum.NONE;
        if (network != SocialTypeEnum.NONE && Clock.Real >= countsFrom)
            Events.Raise(IsSocialRewardClaimEvent, network);
    }

    internal static void Reset()
    {
        IsReady = false;
        IsReadyEvent = null;
        IsSocialRewardClaimEvent = null;
    }
}
