using System.Numerics;
using Talvori;
using Talvori.CrossPromo;
using Talvori.Firebase;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;

namespace Quillfen.HyperCasual;

/// <summary>
/// A hidden panel for testers, where the remote values want one. A drag through the corners of the screen shows it: upper left, lower left,
/// lower right, upper right, upper left. The same drag hides it.
/// </summary>
public sealed class TesterGUI : Component
{
    const string DefaultPlacement = "DefaultRewardedVideo";

    static readonly Vector2 screen = new(Controls.CanvasWidth, Controls.CanvasHeight);

    public bool EnableGUI = true;

    /// <summary>The corners in the order in which a drag must reach them: T is top, B bottom, L left, R right.</summary>
    public string Sequence = "TL;BL;BR;TR;TL";

    /// <summary>A corner's share of the screen's width and height.</summary>
    public float CornerSize = 0.2f;

    CornerGesture? gesture;
    SceneObject? sheet;
    bool isLogging;

    public static TesterGUI? Instance { get; private set; }

    public bool Hidden => !Alive(sheet);

    public void ShowTesterGUI()
    {
        if (!Hidden)
            return;
        LogEvents();
        sheet = TesterSheet.Make("TesterSheet", order: 200);
        Add("Show Video", 0, 0, static () => POMKIT.ShowRewarded(DefaultPlacement));
        Add("Exit Tester Mode", 0.8f, 0, HideTesterGUI);
        Add("Firebase Log Event", 0, 0.1f, static () => Core.GetService<IFirebaseService>()?.LogEvent("testEvent",
            new Dictionary<string, object?> { ["keyA"] = 1f, ["keyB"] = "val2", ["keyC"] = 15 }));
        Add("Firebase Fetch RemoteConfig", 0.2f, 0.1f, static () => Core.GetService<IFirebaseRemoteConfigService>()?.FetchRemoteConfig());
        Add("CRASH TEST", 0.8f, 0.1f, Crash);
        Add("IronSource integration test", 0, 0.2f, static () => Outside.Mediation.ValidateIntegration());
        Add("IronSource Testu Suite", 0, 0.3f, static () => Outside.Mediation.LaunchTestSuite());
        Add("Show FPS", 0.8f, 0.3f, static () => POMKIT.ShowFPSCounter(0.8f, 0.75f));
        Add("Hide FPS", 0.8f, 0.4f, POMKIT.HideFPSCounter);
        string source = Core.Config.GetDeserializedPropertyTree<CrossPromoConfigNode>(CrossPromoConfigNode.ConfigNodeKey).waterfallsSource;
        TesterSheet.AddBox(sheet, source, 0, 0.5f, width: 1);

        void Add(string text, float x, float y, Action pressed) => TesterSheet.AddBox(sheet, text, x, y, pressed: pressed);
    }

    public void HideTesterGUI()
    {
        Destroy(sheet);
        sheet = null;
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnFirstFrame() => gesture = new CornerGesture(Sequence, CornerSize);

    protected override void OnFrame()
    {
        if (!EnableGUI || gesture is null)
            return;
        if (Controls.PointerPressed)
            gesture.Begin();
        else if (Controls.PointerHeld && gesture.Track(Controls.PointerPosition / screen))
        {
            if (Hidden)
                ShowTesterGUI();
            else
                HideTesterGUI();
        }
    }

    protected override void OnDisabled() => HideTesterGUI();

    void LogEvents()
    {
        if (isLogging)
            return;
        isLogging = true;
        POMKIT.VideoSuccessEvent += static () => EngineLog.Info("TestPOMKIT :: VideoSuccessEvent");
        POMKIT.VideoFailEvent += static () => EngineLog.Info("TestPOMKIT :: VideoFailEvent");
        POMKIT.VideoCancelEvent += static () => EngineLog.Info("TestPOMKIT :: VideoCancelEvent");
        POMKIT.VideoDisplayEvent += static () => EngineLog.Info("TestPOMKIT :: VideoDisplayEvent");
        POMKIT.VideoClickEvent += static () => EngineLog.Info("TestPOMKIT :: VideoClickEvent");
    }

    /// <summary>On a thread of its own, where nobody catches it: the program ends as by any such fault.</summary>
    static void Crash() => new Thread(static () => throw new InvalidOperationException("This is a test crash, ignore.")).Start();

    internal static void Reset() => Instance = null;
}
