using Hurtle.Services;

namespace Hurtle;

/// <summary>
/// A row of keys on the play menu, each a way to launch with a power of its own. Choosing one starts the run, or makes it ready to start.
/// Builds without it start with a plain play key.
/// </summary>
public sealed partial class PreGameplayBoard : SceneSingleton<PreGameplayBoard>
{
    /// <summary>How long a start waits for a level or a vehicle that isn't there yet, in real seconds.</summary>
    const float Patience = 10;

    /// <summary>From the choice until the chosen key leaves too.</summary>
    const float ChoiceShown = 0.66f;

    /// <summary>The keys in their order, as slides and as objects.</summary>
    public List<GuiRectAnim> preGameplayButtonsGuiAnims = [];
    public List<SceneObject> preGameplayButtonsSceneObjects = [];

    /// <summary>What lies behind each key.</summary>
    public List<SceneObject> buttonSlotBgs = [];

    /// <summary>Objects that hold an icon for every level; the level's own is shown.</summary>
    public List<Transform> iconsParents = [];
    public List<SceneObject> disableAfterStartPreGameplayState = [];

    /// <summary>Choosing a key starts the run, after so many real seconds.</summary>
    public bool startLevelOnButtonDown = true;
    public float startGameplayDelay;

    /// <summary>The keys choose weapons, and the chosen one shoots as the run starts.</summary>
    public bool useWeaponAnimationControllers;

    /// <summary>What the keys throw stands below "HIT OBJECTS" in the level, one for each key; hidden until it is chosen.</summary>
    public bool disableHitObjects = true;

    /// <summary>Before the first run there is one key, large and in the middle.</summary>
    public bool hardcodedCenterFirstItemOnFirstAttempt;

    /// <summary>What says before the first run what its key does.</summary>
    public SceneObject? firstAttemptHint;

    /// <summary>The key of the last run is chosen by itself. If that is locked, it asks for its video.</summary>
    public bool invokeFirstButtonDownOnStartPreGameplay;

    /// <summary>Shown once a key is chosen, for boards on which that doesn't start the run.</summary>
    public SceneObject? tapToPlay, fullScreenButton;
    public GuiRectAnim? tapToPlayAnim;
    public GuiRectAnim? newAvailableLabel, showOnStartPreGameplay, tutorialGuiAnim;

    IReadOnlyList<SceneObject> hitObjects = [];
    bool allowStartGameplay = true;

    /// <summary>The keys are on the screen.</summary>
    public bool isShown { get; private set; }

    static bool IsFirstAttempt => GameManager.Instance is { AttemptsCounter: 0 };

    protected override void OnCreated()
    {
        base.OnCreated();
        tapToPlay.OrNull()?.SetActive(false);
        newAvailableLabel.OrNull()?.HideImmediately();
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
    }

    protected override void OnDestroyed() => LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;

    /// <summary>Shows the keys; called as the play menu comes before a run.</summary>
    public void StartPreGameplay()
    {
        isShown = true;
        if (!DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
            return;
        tutorialGuiAnim.OrNull()?.Show();
        HideControllsOnPlayMenuBoard();
        HideBadgesOfUnlocked();
        foreach (var icons in iconsParents)
            for (int i = 0; i < icons.Object.Children.Count; i++)
                icons.Object.Children[i].SetActive(i == LevelSelectController.CurrentLevelIndex);
        disableAfterStartPreGameplayState.SetActive(false);
        preGameplayButtonsGuiAnims.Show();
        TakeHitObjects();
        if (IsFirstAttempt)
            ShowFirstOnly();
        Find.First<CrosspromoController>()?.Hide();
        showOnStartPreGameplay.OrNull()?.Show();
        if (invokeFirstButtonDownOnStartPreGameplay)
            PreButtonAction(LastButtonIndex);
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots)
    {
        if (isShown && !GameManager.inGameplay)
            TakeHitObjects();   // the player has chosen another level with the keys before him
    }

    void TakeHitObjects()
    {
        hitObjects = Find.ActiveByName("HIT OBJECTS")?.Children ?? [];
        if (disableHitObjects)
            hitObjects.SetActive(false);
    }

    void ShowFirstOnly()
    {
        buttonSlotBgs.SetActive(false);
        for (int i = 1; i < preGameplayButtonsSceneObjects.Count; i++)
            preGameplayButtonsSceneObjects[i].SetActive(false);
        if (!hardcodedCenterFirstItemOnFirstAttempt || preGameplayButtonsSceneObjects.Count == 0)
            return;
        var first = preGameplayButtonsSceneObjects[0].Transform;
        var toMiddle = new Vector3(-first.LocalPosition.X, 0, 0);
        if (preGameplayButtonsGuiAnims.Count > 0)
            preGameplayButtonsGuiAnims[0].EditPositions(toMiddle);   // it is on its way in
        else
            first.LocalPosition += toMiddle;
        first.LocalScale *= 1.5f;
        firstAttemptHint.OrNull()?.SetActive(true);
    }

    /// <summary>Starts the run from a board on which the choice alone doesn't.</summary>
    public void StartGameplay()
    {
        if (!allowStartGameplay)
            return;
        allowStartGameplay = false;
        HideButtons();
        buttonHighlight.Hide();
        tapToPlayAnim.OrNull()?.Hide();
        buttonSlotBgs.SetActive(false);
        tapToPlay.OrNull()?.SetActive(false);
        tutorialGuiAnim.OrNull()?.Hide();
        if (useWeaponAnimationControllers)
        {
            WeaponAnimationController.playShoot = true;
            startGameplayDelay += WeaponAnimationController.Chosen?.startGameplayAdditionalDelay ?? 0;
        }
        Run(Launch());
    }

    public void HideButtons() => preGameplayButtonsGuiAnims.Hide();

    public void ShowTapToPlay()
    {
        tapToPlay.OrNull()?.SetActive(true);
        fullScreenButton.OrNull()?.SetActive(true);
        tapToPlayAnim.OrNull()?.Show();
        disableAfterStartPreGameplayState.SetActive(false);
    }

    /// <summary>The player has chosen: if something that the run needs is still on its way, the start comes with it.</summary>
    IEnumerator Launch()
    {
        if (startGameplayDelay > 0)
            yield return Wait.RealSeconds(startGameplayDelay);
        for (float giveUp = Clock.Real + Patience; GameManager.Instance is { CanStartGameplay: false } && Clock.Real < giveUp;)
            yield return null;
        GameManager.Instance?.StartGameplay();
        if (GameManager.inGameplay)
        {
            isShown = false;
            tapToPlayAnim.OrNull()?.Hide();
            yield break;
        }
        allowStartGameplay = true;
        StartPreGameplay();
    }

    public void HideControllsOnPlayMenuBoard()
    {
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu } boards)
            boards.HideControlls();
    }

    internal static void Reset() => OnButtonDownEvent = OnButtonUnlockEvent = null;
}
