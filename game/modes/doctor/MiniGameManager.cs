using System.Globalization;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.Doctor;

/// <summary>
/// The treatments' side of the screens: the key on the menu that leads there, the start with a treat, the patient's patience, the coins of each
/// spot, and the way to the result. A level's treatment is unlocked by a video, once.
/// </summary>
public sealed class MiniGameManager : SceneSingleton<MiniGameManager>, IVideoReward
{
    const int Unlocked = 5;

    /// <summary>What is left of his patience as it gets short, and very short.</summary>
    const float Short = 0.6f, VeryShort = 0.35f;

    /// <summary>Canvas units above the spot at which its coins rise.</summary>
    const float CoinsAbove = 100;

    /// <summary>What is left of his patience; it beats while that is short.</summary>
    public Bar? patienceBar;
    public AnimatedObject? patienceBarAnimation;

    /// <summary>Upper and lower colour: plenty, short, very short.</summary>
    public Colour[] patienceColours = [];

    public UiText? surgeryProgressLabel;

    /// <summary>Shows what to do while the finger is up.</summary>
    public SceneObject? fingerLoopAnimation;

    /// <summary>What is on the menu's key while the treatment is locked.</summary>
    public SceneObject? buttonNotificationContent, videoIconButton;
    public SceneObject? minigameButton;
    public Talvori.UI.Label? buttonLabel;

    /// <summary>Pictures of what is wrong with him, in the order of the treatments.</summary>
    public List<SceneObject> miniGameIcons = [];

    public List<HitPointAnim> hitPoints = [];
    public RectTransform? canvas;

    MiniGameBase? treatment;
    int shownPercent = -1;

    public bool gameStarted { get; private set; }

    static string Key => "Minigame_" + (LevelSelectController.Instance?.CurrentSelectedLevelIndex ?? 0).ToString(CultureInfo.InvariantCulture);

    public static bool IsMiniGameUnlocked => Prefs.GetInt(Key) == Unlocked;

    protected override void OnCreated()
    {
        base.OnCreated();
        fingerLoopAnimation.OrNull()?.SetActive(false);
        PreGameplayBoard.OnButtonDownEvent += OnTreat;
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
    }

    protected override void OnFirstFrame()
    {
        BoardManager.Instance?.OnBoardShow.Add(HandleBoardShow);
        ShowKey();
    }

    protected override void OnDestroyed()
    {
        PreGameplayBoard.OnButtonDownEvent -= OnTreat;
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
        BoardManager.Instance?.OnBoardShow.Remove(HandleBoardShow);
    }

    void HandleBoardShow(BoardManager.Board board)
    {
        if (board == BoardManager.Board.playMenu)
            ShowKey();
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => ShowKey();

    void SetIcons()
    {
        int wanted = RepairShop.Wanted(miniGameIcons.Count);
        for (int i = 0; i < miniGameIcons.Count; i++)
            miniGameIcons[i].SetActive(i == wanted);
    }

    void ShowKey()
    {
        SetIcons();
        bool isLocked = !IsMiniGameUnlocked;
        buttonNotificationContent.OrNull()?.SetActive(isLocked);
        videoIconButton.OrNull()?.SetActive(isLocked);
        minigameButton.OrNull()?.SetActive(!PomkPluginsBinding.isInReview);
        buttonLabel.OrNull()?.SetText(isLocked ? "Unlock" : "Play");
    }

    /// <summary>Begins a treatment for a video: for the key on the menu.</summary>
    public void PlayMiniGameVideoButton()
    {
        if (IsMiniGameUnlocked)
            OpenMinigame();
        else
            PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.live_ops_unlocked);
    }

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.live_ops_unlocked;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => OpenMinigame();

    public void OpenMinigame()
    {
        if (GameManager.inGameplay || GameManager.liveOps)
            return;
        Prefs.SetInt(Key, Unlocked);
        GameManager.liveOps = true;
        Clock.Scale = GameManager.LiveOpsTimeScale;   // as all menus of that mode
        LevelSelectController.Instance?.LoadLiveOpsScene();
        if (BoardManager.Instance is { } boards)
        {
            if (boards.CurrentBoard == BoardManager.Board.playMenu)
                boards.HideControlls();
            boards.ShowBoard(BoardManager.Board.liveOps_playMenu);
        }
        Core.Audio?.Play("Button_Click");
        Vibration.PlayMediumVibe();
    }

    void OnTreat(int index)
    {
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.liveOps_playMenu })
            StartMiniGame();
    }

    /// <summary>Begins the treatment: the patient has chosen his treat.</summary>
    public void StartMiniGame()
    {
        if (gameStarted || MiniGameBase.Instance.OrNull() is not { } game)
            return;
        game.StartMiniGame();
        EnterTreatment(game);
    }

    /// <summary>A treatment has begun, whoever has started it.</summary>
    internal void EnterTreatment(MiniGameBase game)
    {
        treatment = game;
        Clock.Scale = 1;   // his patience is told in real seconds
        GameManager.Instance?.EnableGameplayState();
        gameStarted = true;
        BoardManager.Instance?.ShowBoard(BoardManager.Board.gamePlayLO);
    }

    /// <summary>For the skip key: as if his patience had run out.</summary>
    public void GiveUp() => treatment.OrNull()?.MiniGameLose();

    protected override void OnFrame()
    {
        if (gameStarted && Alive(fingerLoopAnimation))
            fingerLoopAnimation.SetActive(!Tumble.Input.Controls.PointerHeld && treatment is { isEndGame: false });
    }

    /// <summary>Pays for a treatment, won or lost.</summary>
    public void MiniGameFinished(bool isWin)
    {
        gameStarted = false;
        GameManager.win = isWin;
        GameManager.Instance?.EndGameplay(true);
        fingerLoopAnimation.OrNull()?.SetActive(false);
    }

    public void ShowCoin(Vector3 viewport)
    {
        if (!Alive(canvas) || hitPoints.Find(static h => !h.Object.ActiveSelf) is not { } free)
            return;
        var place = (new Vector2(viewport.X, viewport.Y) - new Vector2(0.5f)) * canvas.Size + new Vector2(0, CoinsAbove);
        free.Show(place, "+" + Digits.Grouped(Math.Max(1, (int)MiniGameBase.tmpCollectedReward)), useTransformPosition: false, forceLocalPosZToMinusOne: false);
        MiniGameBase.tmpCollectedReward = 0;
    }

    public void SetTotalProgressBar(float value)
    {
        int percent = (int)(value * 100);
        if (percent == shownPercent || !Alive(surgeryProgressLabel))
            return;
        shownPercent = percent;
        surgeryProgressLabel.Text = percent.ToString(CultureInfo.InvariantCulture) + "%";
    }

    public void SetPatienceBar(float value)
    {
        if (!Alive(patienceBar))
            return;
        patienceBar.value = value;
        int state = value < VeryShort ? 2 : value < Short ? 1 : 0;
        if (patienceColours.Length >= 6)
            (patienceBar.top, patienceBar.bottom) = (patienceColours[state * 2], patienceColours[state * 2 + 1]);
        if (state > 0 && patienceBarAnimation.OrNull() is { isAnimating: false } beat)
            beat.Enable();
    }
}
