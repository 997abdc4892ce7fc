/*
 * Gives tests of POMKIT a setting in which no real network or page is needed. The constructor puts
 * Network and Pages in place, writes two sibling games and notes the events of videos in Told. A
 * test then calls StartSdk, sets the switches of Mediation and Siblings, and calls Watch, which
 * returns what happened as one string. Both pretended parts answer within the call that asks them,
 * so their events come in a fixed order.
 */
using Quillfen.HyperCasual;
using Talvori.CrossPromo;
using Talvori.Sdks;
using Tumble.Storage;

namespace Talvori.Tests.Sdk.Publisher;

/// <summary>A build with settings of its own, a pretended advertising network, and pages of sibling games that nobody has to watch.</summary>
public abstract class PublisherTest : SdkTest
{
    protected Network Mediation { get; } = new();
    protected Pages Siblings { get; } = new();

    /// <summary>How requests for videos went, in their order.</summary>
    protected List<string> Told { get; } = [];

    protected PublisherTest()
    {
        // Put in place before StartSdk, so that the SDK finds this network when it starts.
        Outside.Mediation = Mediation;
        CrossPromoPages.Current = Siblings;
        foreach (string game in (string[])["One", "Two"])
        {
            Write($"builds/{game}/note.txt", "");
            Write($"common/house/pages/{game}.html", "");
            Write($"common/house/films/{game}.avi", "");
        }
        Write("common/house/pages/moreGames.html", "");
        POMKIT.VideoDisplayEvent += () => Told.Add("shown");
        POMKIT.VideoSuccessEvent += () => Told.Add("success");
        POMKIT.VideoCancelEvent += () => Told.Add("cancel");
        POMKIT.VideoFailEvent += () => Told.Add("fail");
    }

    /// <summary>Lets the SDK start, and the films of our other games arrive.</summary>
    protected void StartSdk(params (string Key, string Value)[] settings)
    {
        // Has to be written before Core starts. Keys and values go into the XML as they are, so
        // they mustn't hold characters such as < or &.
        Write("common/Android/AndroidConfiguration.plist",
            $"<plist version=\"1.0\"><dict>{string.Concat(settings.Select(s => $"<key>{s.Key}</key><string>{s.Value}</string>"))}</dict></plist>");
        Assert.True(Core.IsInitialized);
        Frames(30);
        POMKIT.StartPOMKIT();
        Frames(3);
    }

    /// <summary>Asks for a video, and gives it time to end.</summary>
    protected string Watch()
    {
        // Forgets earlier videos, so the result is about this one alone, for example "shown
        // success".
        Told.Clear();
        POMKIT.ShowRewarded("wheel");
        Seconds(1.2f);
        return string.Join(' ', Told);
    }

    protected sealed class Pages : ICrossPromoPages
    {
        public int Shown { get; private set; }
        public bool IsWatched { get; set; } = true;

        /// <summary>The player goes on watching.</summary>
        public bool HasNoEnd { get; set; }

        public void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements, PageListener told)
        {
            Shown++;
            // The listener is called before Show returns. With HasNoEnd the page stays open, and
            // whoever waits for its end hears nothing.
            told(adId, "shown", "true");
            if (!HasNoEnd)
                told(adId, "hidden", IsWatched ? "true" : "false");
        }

        public void HideBanner() { }
        public void UnloadBanner() { }
    }

    protected sealed class Network : IMediationSdk
    {
        /// <summary>
        /// These are raised without a check for listeners, so the SDK must have subscribed first,
        /// or raising them throws.
        /// </summary>
        public event Action? Initialized, Available, Unavailable, Opened, Closed;
        public event Action<string>? ShowFailed, Rewarded;
        public event Action<AdImpression>? ImpressionReady;

        public bool HasVideo { get; set; }
        public bool IsWatched { get; set; } = true;
        public bool Breaks { get; set; }
        public bool Throws { get; set; }
        public string Capped { get; set; } = "";
        public int Shown { get; private set; }
        public Dictionary<string, string> MetaData { get; } = [];
        public IReadOnlyDictionary<string, string> Segment { get; private set; } = new Dictionary<string, string>();

        /// <summary>
        /// Reports an impression with this revenue without showing a video; null stands for a
        /// network that names none.
        /// </summary>
        public void Earn(double? revenue) => ImpressionReady!(new AdImpression("net", "rewarded", "wheel", "instance", revenue));
        public void Init(string appKey) => Initialized!();
        /// <summary>
        /// Follows the switch alone. The events Available and Unavailable below don't change it, so
        /// a test can let them disagree.
        /// </summary>
        public bool IsRewardedVideoAvailable() => HasVideo;
        public bool IsRewardedVideoPlacementCapped(string placement) => placement == Capped;
        public void SetMetaData(string key, string value) => MetaData[key] = value;
        public void SetSegment(IReadOnlyDictionary<string, string> values) => Segment = values;

        public void ShowRewardedVideo(string placement)
        {
            // Throwing goes before breaking if both are set. In neither case is the video counted
            // in Shown, and no Opened or Closed is raised.
            if (Throws)
                throw new InvalidOperationException("network on purpose");
            if (Breaks)
            {
                ShowFailed!("broken");
                return;
            }
            Shown++;
            Opened!();
            Unavailable!();
            // The reward comes between opening and closing, so a listener to Closed can already
            // know whether there was one. A video left early gives the same events without
            // Rewarded.
            if (IsWatched)
                Rewarded!("coins");
            Closed!();
            Available!();
        }

        public void SetUserId(string id) { }
        public void ValidateIntegration() { }
        public void LaunchTestSuite() { }
        public void SetConsent(bool isGranted) { }
        public void TrackNetworkState(bool isOn) { }
        public void OnApplicationPause(bool isPaused) { }
        public void SetAudienceNetworkOptions(IReadOnlyList<string> options) { }
    }
}
