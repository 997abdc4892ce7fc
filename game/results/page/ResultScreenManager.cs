namespace Hurtle.Results;

/// <summary>
/// The result of a run: its page makes a payout of the coins and metres that <see cref="GameRun"/> has collected, reveals it, and pays by
/// whichever key the player presses.
/// </summary>
public sealed partial class ResultScreenManager : SceneSingleton<ResultScreenManager>
{
    /// <summary>The page begins to show; whether the level was finished.</summary>
    public static event Action<bool>? OnResultPageShowEvent;

    /// <summary>For the first so many metres each one pays three coins, for the next so many two.</summary>
    public int firstTotalRewardFloor = 100, secondTotalRewardFloor = 100;

    /// <summary>In a level with variants progress is counted in these, not in metres, and only the last one leads on to the next level.</summary>
    public bool useNextLevelProgressAnim;

    /// <summary>What comes on top of the run's reward, and for a special vehicle. Together they are the payout.</summary>
    [NotStored] public int totalBonus, totalBonusByCar;

    readonly StoredValue bestScore = new("bestScore"), bestScoreE = new("bestScoreE"), firstRewardGet = new("Result_FirstRewardGet");
    bool showBoardAnimOnlyOnce = true;
    int? reward;

    /// <summary>What the run has earned so far; once it is over, the first part of the payout.</summary>
    public int totalReward => reward ?? GameRun.Now.Coins;
    public float TotalReward => totalReward;

    /// <summary>The run's metres.</summary>
    public int totalDistance { get => GameRun.Now.Metres; set => GameRun.Now.Metres = value; }

    public bool finishedLevel { get; private set; }

    /// <summary>Metres of the best run; the extreme mode has its own.</summary>
    public int BestScore
    {
        get => Best.ValueInt;
        set => Best.ValueInt = value;
    }

    public bool FirstRewardGet
    {
        get => firstRewardGet.ValueInt != 0;
        set => firstRewardGet.ValueInt = value ? 5 : 0;
    }

    StoredValue Best => ExtremeModeController.IsExtreme ? bestScoreE : bestScore;

    /// <summary>What a press of the collect key gives.</summary>
    int Total => (int)Math.Min((long)totalReward + totalBonus + totalBonusByCar, int.MaxValue);

    protected override void OnFirstFrame()
    {
        BestScore = Math.Max(BestScore, CoinsManager.OwedMetres);   // of a run whose page never came
        if (BoardManager.Instance is { } boards)
        {
            boards.OnBoardShow.Add(HandleBoardShow);
            boards.OnBoardHide.Add(HandleBoardHide);
        }
        getButtonAnim!.HideImmediately();
        videoAdRewardAnim!.HideImmediately();
        downGradientAnim.OrNull()?.HideImmediately();
        foreach (var anim in superHeroGUI)
        {
            anim.HideImmediately();
            anim.Object.SetActive(false);
        }
    }

    protected override void OnDestroyed()
    {
        BoardManager.Instance?.OnBoardShow.Remove(HandleBoardShow);
        BoardManager.Instance?.OnBoardHide.Remove(HandleBoardHide);
    }

    /// <inheritdoc cref="GameRun.Earn"/>
    public void AddTotalReward(int val) => GameRun.Now.Earn(val);

    /// <summary>Pays for the distance: much for the first metres, less for each later one.</summary>
    public void AddDistanceToTotalReward() => AddTotalReward(DistanceCoins);

    int DistanceCoins
    {
        get
        {
            int first = Math.Min(totalDistance, firstTotalRewardFloor);
            int second = Math.Min(totalDistance - first, secondTotalRewardFloor);
            return 3 * first + 2 * second + (totalDistance - first - second);
        }
    }

    public void SetTotalDistance(int metres) => totalDistance = metres;

    /// <summary>How much of the level was done, 0 to 1.</summary>
    public float Progress01() => finishedLevel ? 1 : Progress01(totalDistance);

    /// <inheritdoc cref="RunProgress.Of"/>
    public float Progress01(float vehiclePos) => RunProgress.Of(vehiclePos);

    /// <inheritdoc cref="RunProgress.Goal"/>
    public float endPos => RunProgress.Goal;

    void HandleBoardShow(BoardManager.Board board)
    {
        if (board != BoardManager.Board.resultPage)
            return;
        if (showBoardAnimOnlyOnce)
        {
            showBoardAnimOnlyOnce = false;
            ShowResultPage();
        }
        else
            ShowButtonsAgain();
    }

    void HandleBoardHide(BoardManager.Board board)
    {
        if (board == BoardManager.Board.resultPage)
            HideResultPage();
    }

    internal static void Reset() => OnResultPageShowEvent = null;
}
