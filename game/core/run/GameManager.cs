using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle;

/// <summary>
/// Owns the life of one run and of the scene "Main" around it: brings up the first screen, starts and ends the run, counts attempts,
/// and reloads the scene for the next one. There is one for each load of "Main"; what must outlive a load is static or stored.
/// </summary>
public sealed partial class GameManager : SceneSingleton<GameManager>
{
    /// <summary>From the process's start until the first board has been shown.</summary>
    public static bool appStart = true;

    /// <summary>The skip button was used in this load.</summary>
    public static bool skipWasUsed => GameRun.Now.WasSkipped;

    /// <summary>A reset trigger ended the run.</summary>
    public static bool triggerResetInvoked => GameRun.Now.IsLost;

    /// <summary>The camera by which <see cref="GetWorldToCanvasPosition"/> sees the world.</summary>
    public Camera? cam;

    /// <summary>The rectangle of the in-run canvas.</summary>
    public RectTransform? canvasRect;

    /// <summary>The ragdoll builds' heroes jump in their hard mode.</summary>
    public bool FORCE_HARD_MODE_IN_EDITOR;

    SceneOperation? reload;

    /// <summary>A run is in progress.</summary>
    public static bool inGameplay
    {
        get => GameRun.Now.IsOn;
        set => GameRun.Now.Stage = value ? GameRun.Stages.On : GameRun.Stages.Waiting;
    }

    /// <summary>A run was started in this load of "Main".</summary>
    public static bool wasInGameplay => GameRun.Now is { IsAside: false, Stage: not GameRun.Stages.Waiting };

    /// <summary>The run reached its goal.</summary>
    public static bool win
    {
        get => GameRun.Now.IsWon;
        set => GameRun.Now.Mark(GameRun.Goals.Target, value);
    }

    /// <summary>The first board of this load is up.</summary>
    public bool IsInited { get; private set; }

    /// <summary>Raised once in each load, after the first screen was shown.</summary>
    public CallbackList OnGameInited { get; } = new();

    /// <summary>The counters are raised, the in-run board is up: drive.</summary>
    public CallbackList OnGameplayStart { get; } = new();

    /// <summary>The last thing of a run; the result board is up by then.</summary>
    public CallbackList OnGameplayStop { get; } = new();

    /// <summary>Coins of a run are multiplied by it.</summary>
    public static float CoinsMultiplier => MathF.Max(0.001f,
        GameRules.Now.EarnsPlainCoins ? 1 : Upgrades.Current?.CoinsMultiplier ?? 1);

    protected override void OnCreated()
    {
        base.OnCreated();
        IsInited = false;
        LevelLayers.Separate();
        BackButtonHandler.IsWaitingScreen = false;   // whoever set it went with the old scene
    }

    protected override void OnFirstFrame() => Run(StartUp());

    protected override void OnDestroyed() => IsInited = false;

    IEnumerator StartUp()
    {
        Clock.Scale = 1;
        Device.Current.KeepAwake = false;
        yield return null;
        while (StartLogoController.IsShowed)
            yield return null;
        ShowFirstBoard();
        appStart = false;
        yield return Wait.EndOfFrame;
        IsInited = true;
        OnGameInited.Invoke();
    }

    /// <summary>Whether <see cref="StartGameplay"/> would start a run now.</summary>
    public bool CanStartGameplay =>
        IsInited && reload is null && !inGameplay && !GameTutorial.IsThirdTutorialEnabled
        && (GameRules.Now.StartsBeforeLevelIsLoaded || IsWorldWhole);

    /// <summary>The level and the vehicle are there. False while one is missing, such as after another one was chosen.</summary>
    public static bool IsWorldWhole =>
        NewCarCounterManager.Instance is not { IsCarLoaded: false } && LevelSelectController.Instance is not { IsLevelLoaded: false };

    /// <summary>Ignored while something that a run needs is still missing, during a run, and once "Main" is to be loaded anew.</summary>
    public void StartGameplay()
    {
        if (!CanStartGameplay)
            return;
        if (liveOps)
            CameraMove.Instance?.SetState(CameraMove.State.start);
        Device.Current.KeepAwake = true;
        GameRun.Now.Stage = GameRun.Stages.On;
        _ = AttemptsEndCounter;   // its first value are the runs before this one
        AttemptsCounter++;
        AttemptsPerLevel++;
        BoardManager.Instance?.ShowBoard(InRunBoard);
        Vibration.PlayMediumVibe();
        EventManager.LogGameplayEvent(EventManager.EventType.LEVEL_START);
        if (GameRules.Now.CameraLeavesAtClick)
            CameraMove.Instance?.SetState(CameraMove.State.afterClick);
        Report.Write(nameof(OnGameplayStart), ("attempt", AttemptsCounter), ("timeScale", Clock.Scale));
        OnGameplayStart.Invoke();
        if (!DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
            HideCanvases();
    }

    /// <summary>For mini-games that run without all the rest.</summary>
    public void EnableGameplayState() => (GameRun.Now.Stage, GameRun.Now.IsAside) = (GameRun.Stages.On, true);

    public void EndGameplay() => EndGameplay(true);

    /// <summary>
    /// Ignored when no run is in progress, or when it is ending already. The result board comes while <see cref="inGameplay"/> is still set.
    /// </summary>
    public void EndGameplay(bool showResutPage)
    {
        if (GameRun.Now.Stage != GameRun.Stages.On)
            return;
        GameRun.Now.Stage = GameRun.Stages.Ending;
        GameRun.Now.IsDecided |= showResutPage;
        AttemptsEndCounter++;
        Device.Current.KeepAwake = false;
        if (showResutPage)
            BoardManager.Instance?.ShowBoard(ResultBoard);
        CoinsManager.Instance?.Save();
        EventManager.LogGameplayEvent(EventManager.EventType.LEVEL_END);
        if (!GameRules.Now.KeepsLoopSounds)
            StopLoopSounds();
        GameRun.Now.Stage = GameRun.Stages.Over;
        Report.Write(nameof(OnGameplayStop), ("win", win), ("coins", CoinsManager.Instance?.Coins ?? 0));
        OnGameplayStop.Invoke();
    }

    /// <summary>Ends a run in progress without a result, and loads "Main" anew: once, however many ask for it in this frame.</summary>
    public void RestartLevel()
    {
        EndGameplay(false);
        reload ??= Scenes.Load("Main");
    }

    /// <summary>The restart after a run that shows no result.</summary>
    public void ResetGameplay()
    {
        PrepareRateMeOrInterstitial();
        LocalNotificationBinding.Instance?.TryRegisterPush();
        RestartLevel();
    }

    public void ButtonResetGameplay()
    {
        EventManager.LogButtonEvent(EventManager.EventType.SKIP_BUTTON);
        Core.Audio?.Play("Button_Click");
        ResetGameplay();
    }

    public void ButtonShowLevelSelect()
    {
        Core.Audio?.Play("Button_Click");
        BoardManager.Instance?.ShowBoard(BoardManager.Board.levelSelect);
    }

    /// <summary>The point of the in-run canvas that shows a place of the world, from the canvas's middle.</summary>
    public Vector3 GetWorldToCanvasPosition(Vector3 worldPos) =>
        Alive(cam) && Alive(canvasRect) ? new Vector3(canvasRect.WorldToCanvas(worldPos, cam), 0) : Vector3.Zero;

    static void StopLoopSounds()
    {
        if (SfxManager.Instance is { } sounds)
            foreach (var loop in loopSounds)
                sounds.StopSound(loop);
    }

    static readonly SfxManager.ClipType[] loopSounds =
    [
        SfxManager.ClipType.boostLoop, SfxManager.ClipType.skidmarksLoop, SfxManager.ClipType.flyLoop, SfxManager.ClipType.engineLoop,
        SfxManager.ClipType.bikeEngineLoop, SfxManager.ClipType.engineElectricLoop, SfxManager.ClipType.enginePlaneLoop,
        SfxManager.ClipType.skateboardLoop, SfxManager.ClipType.planeHelicopter, SfxManager.ClipType.engineLoopMedium,
        SfxManager.ClipType.engineLoopHeavy, SfxManager.ClipType.engineLoopSport,
    ];

    internal static void Reset()
    {
        liveOps = false;
        appStart = true;
        PopupType = PopupTypeEnum.None;
    }

    static void HideCanvases()
    {
        Find.ActiveByName("Canvas-Dynamic")?.SetActive(false);
        if (!GameRules.Now.KeepsGameplayCanvasWithoutHud)
            Find.ActiveByName("Canvas-Gameplay")?.SetActive(false);
    }
}
