using Hurtle.Levels;
using Hurtle.Vehicles;

namespace Hurtle.Results;

/// <summary>
/// The result of a run. While it lasts, others feed it with coins and metres; then its page turns them into a payout, reveals it, and pays
/// by whichever key the player presses.
/// </summary>
public sealed partial class ResultScreenManager : SceneSingleton<ResultScreenManager>
{
    /// <summary>The page begins to show; whether the level was finished.</summary>
    public static event Action<bool>? OnResultPageShowEvent;

    /// <summary>Metres in which each one pays three coins, and the next ones in which it pays two.</summary>
    public int firstTotalRewardFloor = 100, secondTotalRewardFloor = 100;

    /// <summary>In a level with variants progress is counted in these, not in metres, and only the last one leads on to the next level.</summary>
    public bool useNextLevelProgressAnim;

    /// <summary>The run's coins: collected, earned on top, and by a special vehicle. Together they are the payout.</summary>
    [NotStored] public int totalReward, totalBonus, totalBonusByCar;

    /// <summary>Metres, written by the vehicle at the end of the run.</summary>
    [NotStored] public int totalDistance;

    readonly StoredValue bestScore = new("bestScore"), bestScoreE = new("bestScoreE"), firstRewardGet = new("Result_FirstRewardGet");
    float? goalDistance;
    bool? countsVariants;
    bool showBoardAnimOnlyOnce = true, isCounted;

    public float TotalReward => totalReward;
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

    bool CountsVariants => countsVariants ??= useNextLevelProgressAnim && LevelVariants.Instance is { VariantCount: > 0 };

    StoredValue Best => ExtremeModeController.IsExtreme ? bestScoreE : bestScore;

    /// <summary>What a press of the collect key gives.</summary>
    int Total => (int)Math.Min((long)totalReward + totalBonus + totalBonusByCar, int.MaxValue);

    protected override void OnFirstFrame()
    {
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

    /// <summary>Coins of the run. Once the page has counted them up, what comes too late is lost: the player gets what he sees.</summary>
    public void AddTotalReward(int val)
    {
        if (!isCounted)
            totalReward = (int)Math.Min(totalReward + Math.Abs((long)val), int.MaxValue);
    }

    /// <summary>Pays for the distance: much for the first metres, less for each later one.</summary>
    public void AddDistanceToTotalReward()
    {
        int first = Math.Min(totalDistance, firstTotalRewardFloor);
        int second = Math.Min(totalDistance - first, secondTotalRewardFloor);
        AddTotalReward(3 * first + 2 * second + (totalDistance - first - second));
    }

    public void SetTotalDistance(int metres) => totalDistance = metres;

    /// <summary>How much of the level was done, 0 to 1.</summary>
    public float Progress01() => finishedLevel ? 1 : Progress01(totalDistance);

    /// <param name="vehiclePos">Metres from the lip.</param>
    public float Progress01(float vehiclePos)
    {
        if (CountsVariants)
            return (LevelVariants.Instance!.CurrentVariant + 1f) / LevelVariants.Instance.VariantCount;
        if (GameRules.Now.Runner && RouteLength.length > 0)
            return Math.Clamp((Played.Current?.Distance ?? 0) / RouteLength.length, 0, 1);
        return endPos == 0 ? 0 : Math.Clamp(vehiclePos / endPos, 0, 1);
    }

    /// <summary>Metres from the lip to the level's goal; -1 for a level without one.</summary>
    public float endPos => goalDistance ??= FindGoal();

    float FindGoal()
    {
        if (GameRules.Now.GoalMovesWithPlayer && finishedLevel)
            return totalDistance;
        float z = (Find.First<IGoal>() ?? SceneTarget.Ins.OrNull())?.EndPos.Z ?? -1;
        if (z < 0)
            z = Find.First<FinishTarget>()?.Transform.Position.Z ?? -1;
        if (z < 0)
            z = Find.First<FinishTrigger>()?.EndPos.Z ?? -1;
        return z;
    }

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
