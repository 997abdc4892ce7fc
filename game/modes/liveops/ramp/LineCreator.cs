using Hurtle.Levels;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// The tablet on which the player draws his ramp: a chain of straight pieces that follows his finger, and with it the real ramp. What he has
/// drawn comes back after a missed run, so that he can bend it.
/// </summary>
public sealed partial class LineCreator : Component
{
    const int Pieces = 30;

    /// <summary>Stands for a piece that isn't drawn.</summary>
    internal const float NoPiece = float.MinValue;

    static readonly PerRun<LineCreator?> instance = new(null);

    /// <summary>The piece that is there once, first of the chain; the others are copies of it.</summary>
    public LinePart linePart = null!;

    /// <summary>Where the line ends, or is pulled to; and the way from there to the place of that point among the pieces.</summary>
    public RectTransform handPointer = null!;
    public Vector2 handPointerDeltaPos;

    /// <summary>Canvas units: a piece is placed once the finger has pulled it to its full length.</summary>
    public float minPartHeight = 20, maxPartHeight = 55;

    /// <summary>The run can't start without a line.</summary>
    public bool startOnlyWhenChunks = true;

    public Button? playButton, trashButton, undoButton;

    /// <summary>The pitch of the first piece; each next one sounds a little higher.</summary>
    public float pitchStart = 0.5f, pitchDelta = 0.01f;

    readonly LinePart[] lineParts = new LinePart[Pieces];
    Vector2 partDefaultPos, handPointerDefaultPos;
    DrawedRampController? rampController;
    bool isReady;

    public static LineCreator? Instance => instance.OrFound();

    /// <summary>Pieces in use, with the one that follows the finger.</summary>
    public int partIndex { get; private set; }

    /// <summary>There is a line to drive over, so the run can start.</summary>
    public bool canStartGame { get; private set; }

    static int Allowed => Math.Min(CarParameterManager.AvailableDrawRampChunks, Pieces - 1);

    protected override void OnCreated()
    {
        instance.Value = this;
        partDefaultPos = ((RectTransform)linePart.Transform).AnchoredPosition;
        handPointerDefaultPos = handPointer.AnchoredPosition;
        for (int i = 0; i < Pieces; i++)
        {
            lineParts[i] = i == 0 ? linePart : linePart.Object.Clone(linePart.Object.Parent).Get<LinePart>()!;
            lineParts[i].Object.SetActive(false);
        }
        SetKeys(false);
        ConnectMenu();
        Upgrades.EngineUpgradeEvent += OnEngineUpgrade;
        GameManager.Instance?.OnGameplayStart.Add(OnGameplayStart);
        GameManager.Instance?.OnGameplayStop.Add(OnGameplayStop);
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
        if (LevelSelectController.Instance is { IsLevelLoaded: true })
            Begin();
    }

    protected override void OnDestroyed()
    {
        DisconnectMenu();
        Upgrades.EngineUpgradeEvent -= OnEngineUpgrade;
        GameManager.Instance?.OnGameplayStart.Remove(OnGameplayStart);
        GameManager.Instance?.OnGameplayStop.Remove(OnGameplayStop);
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => Begin();

    /// <summary>Once a level is there that has a ramp to be drawn.</summary>
    void Begin()
    {
        rampController = Find.First<DrawedRampController>();
        if (rampController is null)
            return;
        ChooseTutorialRamp();
        if (GameManager.Instance is { AttemptsCounter: 0 })
            RevertDefaultLines(withSound: false);
        else if (RevertLines())
            cameBack.Invoke();
        SetChunkText();
        isReady = true;
    }

    public void StartGameplay()
    {
        if (canStartGame || !startOnlyWhenChunks)
            GameManager.Instance?.StartGameplay();
    }

    void OnGameplayStart()
    {
        PointerUp();
        SaveLines();
        canStartGame = false;
        tapGuiAnim.OrNull()?.Hide();
        drawGuiAnim.OrNull()?.Hide();
    }

    /// <summary>Who has won begins the next ramp anew.</summary>
    void OnGameplayStop()
    {
        if (GameManager.win || FinishTarget.IsDone)
            RevertLastLinesAndCreateIt = false;
    }

    void OnEngineUpgrade(int level)
    {
        SetChunkText();
        SetPulseAnim(false);
    }

    /// <summary>Lets the real ramp follow the line.</summary>
    public void InitRamp()
    {
        Span<float> angles = stackalloc float[Pieces];
        for (int i = 0; i < Pieces; i++)
            angles[i] = lineParts[i].completed ? lineParts[i].currentRot : NoPiece;
        if (lineParts[0].completed)
            ShowTapHint();
        rampController.OrNull()?.InitRamp(angles);
    }

    void SetKeys(bool usable)
    {
        foreach (var key in new[] { playButton, trashButton, undoButton })
            if (Alive(key))
                key.interactable = usable;
    }

    internal static void Reset()
    {
        RevertLastLinesAndCreateIt = false;
    }
}
