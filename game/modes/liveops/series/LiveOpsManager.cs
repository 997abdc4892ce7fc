namespace Hurtle.Modes.LiveOps;

/// <summary>How the missions of a live-ops scene are played.</summary>
public enum LiveOpsEnumType
{
    /// <summary>Over a ramp that the player draws, into a target.</summary>
    DrawMode = 0,

    /// <summary>With a sling, until no parked car is whole.</summary>
    Slingshot2D = 1,
}

/// <summary>
/// The series of missions: which one is at hand, what it pays, and whether it was won. A mission lasts from one load of "Main" to the next;
/// after the last one the series begins anew, with the scene's next variant.
/// </summary>
public sealed partial class LiveOpsManager : SceneSingleton<LiveOpsManager>, IMissionSeries
{
    /// <summary>One mission.</summary>
    public sealed class LiveOpsParameters
    {
        /// <summary>The levels of the vehicle's upgrades while the mission runs. Cars that are seen from the side keep their own.</summary>
        public int engineUpgrade, boostUpgrade;

        /// <summary>The coins that the mission pays, before the earnings upgrade.</summary>
        public int rewardValue;
    }

    public LiveOpsEnumType liveOpsType;

    /// <summary>The missions, in the order in which they are played.</summary>
    public List<LiveOpsParameters> missionsParameters = [];

    readonly StoredValue mi = new("lomi"), vi = new("lovi");
    bool isInited, isLost;

    /// <summary>Raised once, when the mission is won.</summary>
    public CallbackList LevelWin { get; } = new();

    /// <summary>The mission that is played in this load, also once it is won.</summary>
    public int currentMissionIndex { get; private set; }
    public LiveOpsParameters currentParameters { get; private set; } = new();

    public bool win { get; private set; }
    public bool allMissionsDone { get; private set; }

    /// <summary>The next mission to be played. A number from a time when there were more of them stands for the first.</summary>
    public int missionIndex
    {
        get => mi.ValueInt >= 0 && mi.ValueInt < missionsCount ? mi.ValueInt : 0;
        private set => mi.ValueInt = value;
    }

    /// <summary>Coins of a mission, with what the earnings upgrade adds.</summary>
    public int Pay(int mission)
    {
        int reward = missionsParameters[mission].rewardValue;
        return (int)Math.Min(reward + (long)Rounding.ToInt((Upgrades.Current?.CoinsMultiplier ?? 0) * reward), int.MaxValue);
    }

    /// <summary>How often the series was played to its end.</summary>
    public int variantIndex { get => Math.Max(vi.ValueInt, 0); private set => vi.ValueInt = value; }

    public int missionsCount => missionsParameters.Count;

    /// <summary>The speed of ordinary play in the present mode.</summary>
    public static float liveOpsTimeScale =>
        GameManager.liveOps || GameRules.Now.AlwaysLiveOpsScreens ? GameManager.LiveOpsTimeScale : 1;

    public static bool ItsLiveOpsType(LiveOpsEnumType type) => Instance is { } manager && manager.liveOpsType == type;

    int IMissionSeries.EngineLevel => currentParameters.engineUpgrade;
    int IMissionSeries.TiresLevel => currentParameters.boostUpgrade;
    bool IMissionSeries.AllMissionsDone => allMissionsDone;
    public bool IsLiveOpsFail => GameManager.liveOps && !win;

    protected override void SetUp()
    {
        foreach (var group in new[] { normalModeGui, shotGui, pointsGui })
            group.HideImmediately();
        outOfAmmoObject.OrNull()?.SetActive(false);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);

    public void InitMissions(bool startFrom0)
    {
        if (isInited)
            return;
        isInited = true;
        if (startFrom0)
            missionIndex = 0;
        win = allMissionsDone = isLost = false;
        currentMissionIndex = missionIndex;
        if (missionsCount > 0)
            currentParameters = missionsParameters[currentMissionIndex];
        ShowMission();
        if (hideGuiOnBoards.Count > 0)
            BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
    }

    /// <summary>Ends the mission as lost for good: something may still roll on behind the page.</summary>
    public void EndLost() => isLost = GameRun.Now.IsDecided = true;

    /// <summary>The mission at hand is won. Whoever reports it a second time is ignored.</summary>
    public void LiveOpsSuccess()
    {
        if (win || isLost)
            return;
        win = GameRun.Now.IsDecided = true;
        outOfAmmoObject.OrNull()?.SetActive(false);
        normalModeGui.Hide();
        shotGui.Hide();
        if (Sling is { } sling)
            sling.blockInput = true;
        if (liveOpsType == LiveOpsEnumType.Slingshot2D)
        {
            GameManager.Instance?.EndGameplay(showResutPage: false);
            BoardManager.Instance?.ShowBoard(BoardManager.Board.liveOps_resultPage);
        }
        else
            GameManager.Instance?.EndGameplay(showResutPage: true);
        Advance();
        LineCreator.RevertLastLinesAndCreateIt = false;   // the next ramp begins with an empty tablet
        LevelWin.Invoke();
    }

    void Advance()
    {
        Report.Write("MissionWon", ("mission", currentMissionIndex), ("variant", variantIndex));
        if (currentMissionIndex + 1 < missionsCount)
        {
            missionIndex = currentMissionIndex + 1;
            return;
        }
        allMissionsDone = true;
        missionIndex = 0;
        variantIndex++;
    }

    /// <summary>No car is left for the sling. The mission is there again when the player comes back.</summary>
    public void LiveOpsFailed()
    {
        if (!win)
            DisableLiveOpsSilent();
    }

    public void EnableLiveOps()
    {
        GameManager.Instance?.ButtonLiveOps();
        pointsGui.Show();
    }

    public void DisableLiveOps() => Leave(withClick: true);
    public void DisableLiveOpsSilent() => Leave(withClick: false);

    void Leave(bool withClick)
    {
        GameManager.Instance?.ButtonExitLiveOps(withClick);
        pointsGui.Hide();
    }
}
