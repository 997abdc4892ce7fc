using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>The balls before him. The player chooses one by its key; that one he kicks, and the run is its.</summary>
public sealed class BallSelection : Component, IFinger
{
    /// <summary>Seconds in which a simulated player looks at the keys, and presses one.</summary>
    const float Look = 0.5f, Press = 0.1f;

    public List<BallController> balls = [];
    public RagdollController? ragdollController;

    static int lastLevelIndex = -1;

    bool isInitialized;
    float fingerTime;

    public static int currentIndex { get; private set; }

    /// <summary>The ball of this run, from the kick on.</summary>
    internal BallController? Kicked { get; private set; }

    protected override void OnCreated()
    {
        PreGameplayBoard.OnButtonDownEvent += OnKey;
        PreGameplayBoard.OnButtonUnlockEvent += TakeNew;
        RagdollController.OnStartJumpEvent += Kick;
    }

    protected override void OnFirstFrame()
    {
        if (Object.InParents<SelectedCharacterController>() is null)
            Initialize();
    }

    protected override void OnDestroyed()
    {
        PreGameplayBoard.OnButtonDownEvent -= OnKey;
        PreGameplayBoard.OnButtonUnlockEvent -= TakeNew;
        RagdollController.OnStartJumpEvent -= Kick;
    }

    /// <summary>Chooses the ball for the level: the first one in a new level, else the same as before.</summary>
    public void Initialize()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        ragdollController = ragdollController.OrNull() ?? Object.InParents<RagdollController>() ?? RagdollController.Ins;
        if (Alive(ragdollController))
            ragdollController.ragdollObject = Object;
        if (lastLevelIndex != LevelSelectController.CurrentLevelIndex)
            currentIndex = 0;
        lastLevelIndex = LevelSelectController.CurrentLevelIndex;
        SelectBall(currentIndex);
    }

    public void SelectBall(int index)
    {
        if (index < 0 || index >= balls.Count)
            return;
        currentIndex = index;
        for (int i = 0; i < balls.Count; i++)
            balls[i].Object.SetActive(i == index);
        var ball = balls[index];
        if (Alive(ragdollController))
            ragdollController.ragdollMainRigid = ball.Rigid;
        LetCamerasFollow(ball.startCameraTarget ?? ball.Rigid.Transform);
        ball.Initialize();
    }

    internal static void LetCamerasFollow(Transform target)
    {
        if (CameraMove.Instance is { } main)
            main.target = target;
        if (CameraController.Instance is { } eye)
            eye.target = target;
    }

    /// <summary>One that was found on the way, or by a ball that still rolls as the run ends, waits for the next run.</summary>
    void TakeNew(int index)
    {
        if (Kicked is null)
            SelectBall(index);
        else if (index >= 0 && index < balls.Count)
            currentIndex = index;
    }

    void OnKey(int index)
    {
        lastLevelIndex = LevelSelectController.CurrentLevelIndex;
        SelectBall(index);
        balls[currentIndex].OnStartGame();
    }

    void Kick()
    {
        Kicked = balls[currentIndex];
        Kicked.OnStartJump();
    }

    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (GameManager.inGameplay || !style.StartsRun() || BoardManager.Instance is not { CurrentBoard: BoardManager.Board.playMenu }
            || PreGameplayBoard.Instance?.preGameplayButtonsSceneObjects is not [var first, ..] || first.Get<Button>() is not { } key)
            return false;
        fingerTime += Clock.Delta;
        if (fingerTime > Look + Press)
            fingerTime = 0;
        else if (fingerTime > Look)
            point = KeyPlace.Of(key);
        return true;
    }

    internal static void Reset() => (currentIndex, lastLevelIndex) = (0, -1);
}
