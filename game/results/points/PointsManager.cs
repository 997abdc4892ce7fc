using Tumble.Physics;

namespace Hurtle.Results;

/// <summary>
/// Turns what happens during a run into coins: flips, drifting, speed, distance and hits. The vehicle and the driver report to it; it shows
/// what was earned, and feeds the run's reward.
/// </summary>
public sealed partial class PointsManager : SceneSingleton<PointsManager>
{
    public enum PointsType
    {
        barrelRolls = 0, frontFlips = 1, backFlips = 2, airTime = 3, jumpSpeed = 4, landingDistance = 5, totalDistance = 6, hit = 7, drift = 8, none = 9,
    }


    static readonly string[] pointTypeLabelsKeys =
        ["barrel_roll", "front_flip", "back_flip", "airTime", "jump_speed", "landing_distance", "total_distance", "", "drift"];

    /// <summary>What earns at all; a place for each <see cref="PointsType"/>, as in the next two.</summary>
    public bool[] enabledPointsType = new bool[9];

    /// <summary>Coins for a flip, a km/h, a metre, a hit, and a point of air time or drift.</summary>
    public float[] pointsToCoinsFactor = new float[9];

    /// <summary>This run's: completed flips, and coins for all else.</summary>
    [NotStored] public int[] currentPoints = new int[9];

    /// <summary>The thing whose flips and turns are counted.</summary>
    public Transform? targetParent;

    Body? targetRigid;
    bool addedLandingDistance, addedTotalDistance;

    /// <summary>Coins for the jump and for hits, in a live-ops level that pays by itself.</summary>
    public static event Action<int>? LiveOpsCoinsEvent;

    static bool IsOnLiveOps => GameManager.liveOps;

    protected override void OnFirstFrame()
    {
        if (Alive(notificationAnim))
            notificationAnimSpeed = notificationAnim.speed;
        if (GameManager.Instance is { } game)
        {
            game.OnGameplayStart.Add(HandleGameplayStart);
            game.OnGameplayStop.Add(HandleGameplayStop);
        }
        Enabled = false;
    }

    protected override void OnDestroyed()
    {
        if (GameManager.Instance is not { } game)
            return;
        game.OnGameplayStart.Remove(HandleGameplayStart);
        game.OnGameplayStop.Remove(HandleGameplayStop);
    }

    void HandleGameplayStart() => addedTotalDistance = false;

    void HandleGameplayStop()
    {
        Enabled = false;
        StopStint();
        if (Alive(notificationAnim) && notificationAnim.show)
            notificationAnim.Hide();
    }

    /// <summary>The player's vehicle has come.</summary>
    public void ChangeTargetTrans(Body body)
    {
        targetParent = body.Transform;
        targetRigid = body;
    }

    /// <summary>Begins to count turns: the vehicle has left the ground.</summary>
    public void StartCheckingPoints()
    {
        if (Alive(targetParent))
            Enabled = true;
    }

    protected override void OnFrame()
    {
        CountTurns();
        CountStint();
        if (!IsOnLiveOps)
            AnnounceTurns();
    }

    /// <summary>Pays for the speed at the jump, in the unit that the speedometer shows.</summary>
    public void AddJumpSpeedPoints(float speed)
    {
        if (!IsEnabled(PointsType.jumpSpeed) || IsOnLiveOps && LiveOpsCoinsEvent is null)   // a mission pays for its goal
            return;
        Earn(PointsType.jumpSpeed, speed);
        TellLiveOps(currentPoints[(int)PointsType.jumpSpeed]);
    }

    /// <summary>Metres of the jump; once a run.</summary>
    public void AddDistancePoints(float metres)
    {
        if (!addedLandingDistance && EarnDistance(PointsType.landingDistance, metres))
            addedLandingDistance = true;
    }

    /// <summary>Metres of the whole run; once a run.</summary>
    public void AddTotalDistancePoints(float metres)
    {
        if (!addedTotalDistance && EarnDistance(PointsType.totalDistance, metres))
            addedTotalDistance = true;
    }

    public int GetCurrentTotalDistance() => currentPoints[(int)PointsType.totalDistance];

    bool EarnDistance(PointsType type, float metres)
    {
        if (IsOnLiveOps || !IsEnabled(type))
            return false;
        Earn(type, metres);
        return true;
    }

    void Earn(PointsType type, float measure)
    {
        int coins = Rounding.ToInt(FactorOf(type) * measure);
        currentPoints[(int)type] = coins;
        Announce(type, coins);
    }

    bool IsEnabled(PointsType type) => enabledPointsType[(int)type];
    float FactorOf(PointsType type) => pointsToCoinsFactor[(int)type];

    static void TellLiveOps(int coins)
    {
        if (IsOnLiveOps)
            Events.Raise(LiveOpsCoinsEvent, coins);
    }

    internal static void Reset() => LiveOpsCoinsEvent = null;
}
