using Hurtle.Cameras;
using Hurtle.Modes.LiveOps;
using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Modes.Doctor;

/// <summary>
/// A treatment: the tool follows the finger, and what it is held on gets mended. It is won once all spots are, and lost when the patient has
/// no more patience. Each kind of treatment says how its tool works.
/// </summary>
public abstract partial class MiniGameBase : Component, ITreatmentEarnings
{
    /// <summary>The ring's number: so many degrees of it are missing.</summary>
    const string Arc = "_Arc2";

    /// <summary>Paid whatever comes, and the range of what a whole treatment is worth, in upgrades.</summary>
    const int FirstReward = 50;
    static readonly (float Least, float Most) worth = (1.5f, 2);

    /// <summary>The tool goes so much further to the side than the finger, which so reaches everything.</summary>
    const float SideReach = 1.5f;

    /// <summary>Seconds without input at the start.</summary>
    const float StartDelay = 0.05f;

    public AuthoredEvent OnStartMGEvent = new(), OnLoseMGEvent = new(), OnWinMGEvent = new(), OnDoneEvent = new();

    /// <summary>The tool: it follows the finger, at this distance in metres.</summary>
    public SceneObject tool = null!;
    public Vector3 fingerOffset = new(0, 5, 0);

    /// <summary>The spots to be treated; if none are named, all that are below this object.</summary>
    public List<DoctorMiniGameTarget> allMiniGameTargets = [];

    /// <summary>By the mean level of the upgrades: metres of reach, seconds of patience, and seconds that a spot takes.</summary>
    public Curve radiusCurve = Curve.Constant(1), patienceCurve = Curve.Constant(4), actionTime = Curve.Constant(0.1f);

    /// <summary>Fills as the spot under the tool is mended.</summary>
    public Sprite? toolProgressBar;

    public Camera camera = null!;

    /// <summary>A place as deep in the picture as the tool is to move.</summary>
    public Transform? cursorDepth;

    protected float inputDelay = 0.1f;
    float time;

    static readonly PerRun<MiniGameBase?> instance = new(null);
    static readonly PerRun<float> progress = new(0), spotProgress = new(0), collected = new(0), newlyCollected = new(0);

    public static MiniGameBase? Instance { get => instance.Value.OrNull(); private set => instance.Value = value; }

    /// <summary>How much of the patient was mended when it ended; and how far the present spot is.</summary>
    public static float MiniGameProgress { get => progress.Value; private set => progress.Value = value; }
    public static float Progress { get => spotProgress.Value; protected set => spotProgress.Value = value; }

    public static float collectedReward { get => collected.Value; private set => collected.Value = value; }
    public static float tmpCollectedReward { get => newlyCollected.Value; internal set => newlyCollected.Value = value; }

    public float currRadius { get; private set; } = 1;
    public float currPatienceTime { get; private set; } = 4;
    public float currActionTime { get; private set; } = 0.1f;
    public float totalReward { get; private set; }
    public float deltaReward { get; private set; }
    public bool isWin { get; private set; }
    public bool isLose { get; private set; }
    public bool isEndGame { get; protected set; }
    public bool isDuring { get; protected set; }
    public bool miniGameStarded { get; protected set; }

    /// <summary>The patience runs, from the first touch of a spot on.</summary>
    public bool allowTimeFlow { get; protected set; }

    /// <summary>What is left of it, 0 to 1.</summary>
    public float Patience => currPatienceTime <= 0 ? allowTimeFlow ? 0 : 1 : Math.Clamp(1 - time / currPatienceTime, 0, 1);

    int ITreatmentEarnings.Collected => (int)collectedReward;
    float ITreatmentEarnings.Progress => MiniGameProgress;

    protected override void OnFirstFrame() => OnStarted();
    protected override void OnFrame() => Tick();

    protected virtual void OnStarted()
    {
        Instance = this;
        if (allMiniGameTargets.Count == 0)
            GetGameTargets();
        ShowRing(0);
        Progress = 0;
        ShowTool(false);
        ShowMiniGame();
        PreGameplayBoard.Instance?.StartPreGameplay();
    }

    /// <summary>Finds all spots below this object, hidden ones too.</summary>
    public void GetGameTargets()
    {
        allMiniGameTargets.Clear();
        Object.AllInChildren(allMiniGameTargets, inactiveToo: true);
    }

    void ShowTool(bool state)
    {
        tool.SetActive(state);
        toolProgressBar.OrNull()?.Object.SetActive(state);
    }

    public virtual void ShowMiniGame()
    {
        Object.SetActive(true);
        TakePicture();
    }

    void TakePicture()
    {
        camera.Enabled = true;
        if (CameraMove.Instance is { } main)
            main.Cam.Enabled = false;
    }

    /// <summary>Begins the treatment: the patient has his treat.</summary>
    public virtual void StartMiniGame()
    {
        float value = RemoteValue.GetParameter("_GAME_END_COIN_MULTIPLIER", 1f) * Upgrades.MeanPrice * Dice.Real(worth.Least, worth.Most);
        totalReward = MathF.Truncate(value);
        deltaReward = allMiniGameTargets.Count == 0 ? 0 : totalReward / allMiniGameTargets.Count;
        (collectedReward, tmpCollectedReward) = (FirstReward, 0);
        ShowRing(0);
        float level = CarParameterManager.Instance?.AvgUpgradesLvl ?? 0;
        currPatienceTime = patienceCurve.At(level) * PowerIndicator.power;
        currActionTime = MathF.Max(actionTime.At(level), 0.001f);
        currRadius = radiusCurve.At(level);
        TakePicture();
        ShowTool(true);
        isDuring = miniGameStarded = true;
        OnStartMGEvent.Invoke();
        inputDelay = StartDelay;
    }

    protected virtual void Tick() => GoOn();

    /// <summary>What all treatments share: the tool follows the finger, his patience runs, and one or the other ends it.</summary>
    protected void GoOn()
    {
        if (!miniGameStarded || isEndGame)
            return;
        MiniGameManager.Instance?.SetTotalProgressBar(CalculateProgress(allMiniGameTargets));
        inputDelay -= Clock.Delta;
        if (Controls.AnyHeld && inputDelay < 0)
            MoveTool();
        if (allMiniGameTargets.TrueForAll(static t => t.done))
        {
            allowTimeFlow = false;
            MiniGameWin();
        }
        if (allowTimeFlow)
            time += Clock.Delta;
        MiniGameManager.Instance?.SetPatienceBar(Patience);
        if (Patience <= 0)
            MiniGameLose();
    }

    void MoveTool()
    {
        var finger = camera.ToWorld(new Vector3(Controls.PointerPosition / new Vector2(Controls.CanvasWidth, Controls.CanvasHeight), ToolDepth)) + fingerOffset;
        tool.Transform.Position = finger with { X = finger.X * SideReach };
    }

    float ToolDepth => camera.ToViewport((cursorDepth ?? tool.Transform).Position).Z;

    public static float CalculateProgress(List<DoctorMiniGameTarget> spots)
    {
        float sum = 0;
        foreach (var spot in spots)
            sum += spot.progress;
        return spots.Count == 0 ? 0 : sum / spots.Count;
    }

    protected void ShowRing(float part)
    {
        if (Alive(toolProgressBar))
            toolProgressBar.Material.numbers[Arc] = 360 - part * 360;
    }

    /// <summary>The distance as it is seen on the screen: the depth doesn't count.</summary>
    protected static float Distance(Vector3 a, Vector3 b) => new Vector2(a.X - b.X, a.Y - b.Y).Length();

    /// <summary>Moves something softly to a place in the world, or within its parent.</summary>
    protected static IEnumerator MoveTo(Transform moved, Vector3 to, float duration, bool isLocal = false, float delay = 0)
    {
        var from = isLocal ? moved.LocalPosition : moved.Position;
        if (delay > 0)
            yield return Wait.Seconds(delay);
        for (float start = Clock.Now; Alive(moved) && Clock.Now - start <= duration;)
        {
            Put(Vector3.Lerp(from, to, Ease.Smooth(0, 1, (Clock.Now - start) / duration)));
            yield return Wait.EndOfFrame;
        }
        if (Alive(moved))
            Put(to);

        void Put(Vector3 place)
        {
            if (isLocal)
                moved.LocalPosition = place;
            else
                moved.Position = place;
        }
    }
}
