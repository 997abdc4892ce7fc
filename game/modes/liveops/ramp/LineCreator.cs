using System.Globalization;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// The tablet on which the player draws his ramp: a chain of straight pieces that follows his finger, and with it the real ramp. What he has
/// drawn comes back after a missed run, so that he can bend it.
/// </summary>
public sealed partial class LineCreator : Component, IVideoReward
{
    const int Pieces = 30;

    /// <summary>Stands for a piece that isn't drawn.</summary>
    internal const float NoPiece = float.MinValue;

    static LineCreator? instance;

    /// <summary>The piece that is there once, first of the chain; the others are copies of it.</summary>
    public LinePart linePart = null!;

    /// <summary>Where the line ends, or is pulled to; and from there to the place of that point among the pieces.</summary>
    public RectTransform handPointer = null!;
    public Vector2 handPointerDeltaPos;

    /// <summary>Canvas units: a piece is placed once the finger has pulled it to its full length.</summary>
    public float minPartHeight = 20, maxPartHeight = 55;

    /// <summary>A run needs a line.</summary>
    public bool startOnlyWhenChunks = true;

    public Button? playButton, trashButton, undoButton;

    /// <summary>"5/8"</summary>
    public UiText? chunksText;

    /// <summary>There while another piece can be had for a video.</summary>
    public SceneObject? videoButtonParent;

    /// <summary>Say "draw" and "go", whichever is next.</summary>
    public GuiRectAnim? drawGuiAnim, tapGuiAnim;

    /// <summary>Play while all pieces are used up.</summary>
    public List<AnimatedObject> pulseNoLineAnims = [];

    /// <summary>Each next piece sounds a little higher.</summary>
    public float pitchStart = 0.5f, pitchDelta = 0.01f;

    readonly LinePart[] lineParts = new LinePart[Pieces];
    Vector2 partDefaultPos, handPointerDefaultPos;
    DrawedRampController? rampController;
    bool isReady, pulseAnimState;

    public static LineCreator? Instance => Alive(instance) ? instance : instance = Find.First<LineCreator>();

    /// <summary>Pieces in use, with the one that follows the finger.</summary>
    public int partIndex { get; private set; }

    /// <summary>There is a line to drive over.</summary>
    public bool canStartGame { get; private set; }

    static int Allowed => Math.Min(CarParameterManager.AvailableDrawRampChunks, Pieces - 1);

    protected override void OnCreated()
    {
        instance = this;
        partDefaultPos = ((RectTransform)linePart.Transform).AnchoredPosition;
        handPointerDefaultPos = handPointer.AnchoredPosition;
        for (int i = 0; i < Pieces; i++)
        {
            lineParts[i] = i == 0 ? linePart : linePart.Object.Clone(linePart.Object.Parent).Get<LinePart>()!;
            lineParts[i].Object.SetActive(false);
        }
        SetKeys(false);
        ConnectMenu();
        CarParameterManager.EngineUpgradeEvent += OnEngineUpgrade;
        GameManager.Instance?.OnGameplayStart.Add(OnGameplayStart);
        GameManager.Instance?.OnGameplayStop.Add(OnGameplayStop);
        if (LevelSelectController.Instance is { IsLevelLoaded: true })
            Begin();
        else
            LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
    }

    protected override void OnDestroyed()
    {
        DisconnectMenu();
        CarParameterManager.EngineUpgradeEvent -= OnEngineUpgrade;
        GameManager.Instance?.OnGameplayStart.Remove(OnGameplayStart);
        GameManager.Instance?.OnGameplayStop.Remove(OnGameplayStop);
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots)
    {
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
        Begin();
    }

    void Begin()
    {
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
        rampController = rampController.OrNull() ?? Find.First<DrawedRampController>();
        rampController?.InitRamp(angles);
    }

    void ShowTapHint()
    {
        if (canStartGame || partIndex == 0)
            return;
        canStartGame = true;
        tapGuiAnim.OrNull()?.Show();
        drawGuiAnim.OrNull()?.Hide();
    }

    void HideTapHint()
    {
        canStartGame = false;
        tapGuiAnim.OrNull()?.Hide();
        drawGuiAnim.OrNull()?.Show();
    }

    void SetChunkText()
    {
        int placed = lineParts.Count(static part => part.completed);
        if (Alive(chunksText))
            chunksText.Text = string.Create(CultureInfo.InvariantCulture, $"{placed}/{Allowed}");
        videoButtonParent.OrNull()?.SetActive(
            GameManager.Instance is { AttemptsCounter: >= 2 } && CarParameterManager.AvailableDrawRampChunks < CarParameterManager.MaxDrawRampChunksWithVideo);
    }

    void SetPulseAnim(bool on)
    {
        if (on == pulseAnimState)
            return;
        pulseAnimState = on;
        foreach (var anim in pulseNoLineAnims)
            if (on)
            {
                anim.EnableLoop();
                anim.Enable();
            }
            else
            {
                anim.DisableLoop();
                anim.EnableRewers();
            }
    }

    void SetKeys(bool usable)
    {
        foreach (var key in new[] { playButton, trashButton, undoButton })
            if (Alive(key))
                key.interactable = usable;
    }

    public void TabletChunkVideoButton() => PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.tablet_chunk);

    /// <summary>One more piece, for good.</summary>
    public void TabletChunkVideoSucces()
    {
        CarParameterManager.VideoDrawRampChunks++;
        SetChunkText();
        SetPulseAnim(false);
    }

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.tablet_chunk;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => TabletChunkVideoSucces();

    internal static void Reset()
    {
        instance = null;
        RevertLastLinesAndCreateIt = false;
    }
}
