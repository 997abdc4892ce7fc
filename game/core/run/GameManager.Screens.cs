using Hurtle.Cameras;

namespace Hurtle;

/// <summary>Which screen comes when, live-ops mode, and where the skip key leads.</summary>
public sealed partial class GameManager
{
    internal const float LiveOpsTimeScale = 1.4f;

    /// <summary>Live-ops mode; survives every reload.</summary>
    public static bool liveOps;

    IMissionSeries? missions;

    /// <summary>This game's missions, if it has any. Searches the scene while none are known: not for the frame path.</summary>
    public IMissionSeries? Missions => (missions as EngineObject).OrNull() is not null ? missions : missions = Find.First<IMissionSeries>();

    static bool HasLiveOpsScreens => liveOps || GameRules.Now.AlwaysLiveOpsScreens;

    static BoardManager.Board InRunBoard =>
        GameRules.Now.AlwaysLiveOpsScreens || liveOps && GameRules.Now.LiveOpsRunScreen
            ? BoardManager.Board.gamePlayLO : BoardManager.Board.gamePlay;

    internal static BoardManager.Board ResultBoard => HasLiveOpsScreens ? BoardManager.Board.liveOps_resultPage : BoardManager.Board.resultPage;

    void ShowFirstBoard()
    {
        if (HasLiveOpsScreens)
        {
            Clock.Scale = LiveOpsTimeScale;
            Missions?.InitMissions(startFrom0: false);
        }
        BoardManager.Instance?.ShowBoard(liveOps ? BoardManager.Board.liveOps_playMenu : BoardManager.Board.playMenu);
    }

    /// <summary>A second call changes nothing: one video may ask for it twice.</summary>
    public void ButtonLiveOps()
    {
        if (liveOps)
            return;
        liveOps = true;
        Clock.Scale = LiveOpsTimeScale;
        Missions?.InitMissions(startFrom0: false);
        CarParameterManager.Instance?.UpdateCurrentCarParameters();
        LevelSelectController.Instance?.LoadLiveOpsScene();
        BoardManager.Instance?.ShowBoard(BoardManager.Board.liveOps_playMenu);
        Core.Audio?.Play("Button_Click");
        Run(PlaceLiveOpsCamera());
    }

    static IEnumerator PlaceLiveOpsCamera()
    {
        yield return Wait.EndOfFrame;
        CameraMove.Instance?.SetState(CameraMove.State.startLiveOps);
    }

    public void ButtonExitLiveOps(bool playButtonSound)
    {
        liveOps = false;
        Clock.Scale = 1;
        CarParameterManager.Instance?.UpdateCurrentCarParameters();
        LevelSelectController.Instance?.DisableLiveOps();
        RestartLevel();
        if (playButtonSound)
            Core.Audio?.Play("Button_Click");
    }

    /// <summary>The skip key: what is played decides whether the run ends here or starts again.</summary>
    public void ButtonSoftResetGameplay()
    {
        GameRun.Now.WasSkipped = true;
        EventManager.LogButtonEvent(EventManager.EventType.SKIP_BUTTON);
        Core.Audio?.Play("Button_Click");
        if (GameRules.Now.OffRoad && liveOps)
            EndGameplay(true);
        else if (liveOps && Missions is { AllMissionsDone: true })
            ButtonExitLiveOps(true);
        else if (!GameRules.Now.SkipRestarts && Played.Current is { } played)
            played.End(RunEnding.GivenUp);
        else
            ResetGameplay();
    }
}
