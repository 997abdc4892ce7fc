using Hurtle.Levels;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// The ways to play a level: the vehicle keeps to the road, or the player has the wheel or a stick. The choice and whether he has heard of the
/// wheel yet are stored.
/// </summary>
public sealed class LevelModesManager : Component
{
    public const string Auto = "play_auto", Manual = "play_manual", Stick = "play_stick";

    const string ModeKey = "RUD_CurrentLevelMode", PromptKey = "RUD_ShowLevelModePrompt", Showed = "showed";

    /// <summary>A level that was won once, by its number.</summary>
    const string WonKey = "RUD_WonLevel_";

    static readonly PerRun<LevelModesManager?> ins = new(null);

    /// <summary>With the present mode: also when somebody only made sure of it.</summary>
    public static event Action<string>? OnLevelModeChanged;

    /// <summary>Tells the player that he may steer with the wheel now.</summary>
    public SceneObject? newModePrompt;

    public static bool useLevelModes => GameRules.Now.HasLevelModes;

    public static LevelModesManager? Ins => ins.OrFound();

    /// <summary>Empty until one was chosen.</summary>
    public static string CurrentLevelMode { get => Prefs.GetString(ModeKey); set => Prefs.SetString(ModeKey, value); }

    /// <summary>Empty: not due yet; <see cref="Manual"/>: due; "showed": never again.</summary>
    public static string ShowLevelModePrompt { get => Prefs.GetString(PromptKey); set => Prefs.SetString(PromptKey, value); }

    protected override void OnCreated()
    {
        ins.Value = this;
        NewMobileVehicleInputProvider.OnSteeringTypeChanged += FollowSteering;
        SceneTarget.sceneWinEventStaticEvent += CountWin;
        if (BoardManager.Instance is { } boards)
        {
            boards.OnBoardShow.Add(OnBoardShow);
            boards.OnBoardHide.Add(OnBoardHide);
        }
        UpdateCurrentLevelMode();
    }

    protected override void OnDestroyed()
    {
        NewMobileVehicleInputProvider.OnSteeringTypeChanged -= FollowSteering;
        SceneTarget.sceneWinEventStaticEvent -= CountWin;
        if (BoardManager.Instance is not { } boards)
            return;
        boards.OnBoardShow.Remove(OnBoardShow);
        boards.OnBoardHide.Remove(OnBoardHide);
    }

    void FollowSteering(NewMobileVehicleInputProvider.SteeringType steering)
    {
        UpdateCurrentLevelMode();
        Events.Raise(OnLevelModeChanged, CurrentLevelMode);
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (useLevelModes && board == BoardManager.Board.playMenu)
            TryShowPrompt();
    }

    void OnBoardHide(BoardManager.Board board)
    {
        if (useLevelModes && board == BoardManager.Board.levelSelect)
            PromptShowed();
        else if (board == BoardManager.Board.playMenu)
            newModePrompt.OrNull()?.SetActive(false);   // until the menu comes again
    }

    /// <summary>All levels are open, so what opens the next one to the player is that he wins his first time here.</summary>
    void CountWin(SceneObject by)
    {
        string key = WonKey + LevelSelectController.CurrentPrefsID;
        if (!useLevelModes || GameManager.liveOps || Prefs.GetInt(key) == 1)
            return;
        Prefs.SetInt(key, 1);
        NewLevelUnlocked();
    }

    /// <summary>Chooses how the level is driven: until the next level is open, the vehicle keeps to the road by itself.</summary>
    public void UpdateCurrentLevelMode() =>
        SetCurrentLevelMode(LevelSelectController.Instance is { } levels && !levels.IsNextLevelUnlocked() ? Auto : CurrentLevelMode);

    public void SetCurrentLevelMode(string mode)
    {
        CurrentLevelMode = mode;
        Events.Raise(OnLevelModeChanged, mode);
    }

    public void NewLevelUnlocked()
    {
        SetCurrentLevelMode(Auto);
        if (ShowLevelModePrompt.Length == 0)
            ShowLevelModePrompt = Manual;
    }

    public void TryShowPrompt()
    {
        if (ShowLevelModePrompt == Manual)
            newModePrompt.OrNull()?.SetActive(true);
    }

    public void PromptShowed()
    {
        if (ShowLevelModePrompt != Manual)
            return;
        ShowLevelModePrompt = Showed;
        newModePrompt.OrNull()?.SetActive(false);
    }

    internal static void Reset()
    {
        OnLevelModeChanged = null;
    }
}
