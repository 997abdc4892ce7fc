using GameCore.Utils;
using Tumble.Drawing;
using Tumble.Physics;
using Tumble.Physics2D;

namespace Hurtle;

/// <summary>
/// The catalogue of levels: knows which is selected, loads its scene beside "Main" and sets gravity, length, light and fog for it. All
/// levels can be played from the start.
/// </summary>
public sealed partial class LevelSelectController : SceneSingleton<LevelSelectController>
{
    const float MetresPerBarScale = 500;

    /// <summary>Raised once in each load of "Main", after its first frame.</summary>
    public static event Action? InitializedEvent;

    public delegate void LevelLoadedDelegate(string name, bool success, IReadOnlyList<SceneObject> roots);

    /// <summary>Gravity, light and all else of the level stand by then. Without success there are no roots.</summary>
    public static event LevelLoadedDelegate? LevelLoadedEvent;

    /// <summary>The old level is about to go: take back what isn't its own.</summary>
    public static event Action<string>? LevelUnloadingEvent;

    /// <summary>The catalogue; the first is played first.</summary>
    public List<LevelSettings> levelParameters = [];

    public LevelSettings liveOpsSceneParameters = new();

    /// <summary>After the last level comes the first again; else the last one stays.</summary>
    public bool loopLevels;

    /// <summary>Level scenes bring their own light.</summary>
    public bool useLevelLightingSetup;

    /// <summary>The sun of "Main".</summary>
    public SceneObject? defaultDirectionalLightObject;

    /// <summary>The picture of the level after the last.</summary>
    public Picture? comingSoonSprite;

    /// <summary>Choosing a level loads all of "Main" anew.</summary>
    public bool useHardResetOnButton;

    int lastSelectedLevelIndex = -1;
    bool itsLiveOpsScene;

    public static int CurrentLevelIndex => Instance?.CurrentSelectedLevelIndex ?? 0;
    public static int CurrentPrefsID => Instance?.CurrentSelectedLevelPrefsID ?? 0;

    /// <summary>A run waits for this.</summary>
    public bool IsLevelLoaded { get; set; }

    /// <summary>Metres from the lip to the end of the distance bar.</summary>
    public float currentLevelFinishDistance { get; private set; } = MetresPerBarScale;

    /// <summary>The open level is hazy, even if low quality clears its air.</summary>
    public bool HasFog { get; private set; }

    float currentDisableAutorotationCameraFactor;

    protected override void SetUp()
    {
        Open(Owed);
        Owed = Opening.Nothing;
        lastSelectedLevelIndex = -1;   // no level is open that would have to go
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        IsLevelLoaded = false;
        if (GameRules.Now.LoadsLevelOnFirstFrame)
            return;
        if (GameManager.liveOps)
        {
            LoadLiveOpsScene();
            return;
        }
        itsLiveOpsScene = false;
        LoadCurrentLevel();
    }

    protected override void OnFirstFrame()
    {
        if (GameRules.Now.LoadsLevelOnFirstFrame)
            LoadCurrentLevel();
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
        Events.Raise(InitializedEvent);
    }

    protected override void OnDestroyed()
    {
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
    }

    public void LoadCurrentLevel()
    {
        IsLevelLoaded = false;
        if (lastSelectedLevelIndex != -1)
            Events.Raise(LevelUnloadingEvent, levelParameters[lastSelectedLevelIndex].sceneName);
        Load(CurrentSelectedLevel);
    }

    public void LoadLiveOpsScene()
    {
        StartingPlayerLocation.Instance?.GiveVehicleBack();   // or it would go with the old scene
        itsLiveOpsScene = true;
        IsLevelLoaded = false;
        ApplyRules(liveOpsSceneParameters);
        Load(liveOpsSceneParameters);
    }

    /// <summary>The next level comes from the catalogue again.</summary>
    public void DisableLiveOps() => itsLiveOpsScene = false;

    void Load(LevelSettings level)
    {
        ForgetVariants();
        SceneLoader.Instance.UnloadCurrentScene();
        SceneLoader.Instance.LoadScene(level.sceneName, OnSceneLoaded, OnSceneFailed, additive: true);
    }

    void OnSceneLoaded(IReadOnlyList<SceneObject> roots)
    {
        if (!Alive(this))
            return;
        IsLevelLoaded = true;
        var level = CurrentSelectedLevel;
        ApplyRules(level);
        ApplyLight(level, roots[0].Scene);
        Report.Write("LevelLoaded", ("name", level.sceneName));
        Tell(level.sceneName, true, roots);
    }

    void OnSceneFailed()
    {
        if (!Alive(this))
            return;
        IsLevelLoaded = false;
        EngineLog.Error($"The level \"{CurrentSelectedLevel.sceneName}\" has no scene: no run can start", this);
        Tell(CurrentSelectedLevel.sceneName, false, []);
    }

    static void Tell(string name, bool success, IReadOnlyList<SceneObject> roots) =>
        Events.Each(LevelLoadedEvent, h => h(name, success, roots));

    void ApplyRules(LevelSettings level)
    {
        PhysicsWorld.Gravity = new Vector3(0, level.gravity, 0);
        PhysicsWorld2D.Gravity = new Vector2(0, level.gravity);
        currentLevelFinishDistance = level.progressBarScale * MetresPerBarScale;
        currentDisableAutorotationCameraFactor = level.disableAutorotationCameraFactor;
    }

    static bool HidesFog => QualityManager.Instance is { disableFogIfLQ: true, HqEnabled: false };

    void ApplyLight(LevelSettings level, Scene scene)
    {
        if (useLevelLightingSetup)
        {
            Scenes.Active = scene;
            HasFog = Atmosphere.Current.hasFog;
            if (HidesFog)
                Atmosphere.Own.hasFog = false;
            return;
        }
        var atmosphere = Atmosphere.Own;
        atmosphere.ambient = level.ambientColor;
        if (level.sky is { } sky)
            (atmosphere.skyTop, atmosphere.skyMiddle, atmosphere.horizon) = (sky.top, sky.middle, sky.horizon);
        if (Alive(defaultDirectionalLightObject))
        {
            defaultDirectionalLightObject.SetActive(!Alive(level.customLightObject));
            level.customLightObject.OrNull()?.SetActive(true);
        }
        HasFog = level.fogSettings.use;
        atmosphere.hasFog = HasFog && !HidesFog;
        atmosphere.fog = level.fogSettings.color;
        atmosphere.fogStart = level.fogSettings.startFog;
        atmosphere.fogEnd = level.fogSettings.endFog;
    }

    internal static void Reset()
    {
        InitializedEvent = null;
        LevelLoadedEvent = null;
        LevelUnloadingEvent = null;
        CanSetRandomVariantAtReload = false;
    }
}
