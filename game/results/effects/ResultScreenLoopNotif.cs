namespace Hurtle.Results;

/// <summary>Tells a player, a few times in his life, that he has been through all levels: on the result page, or at the next start of the game.</summary>
public sealed class ResultScreenLoopNotif : Component
{
    const string ShownKey = "RSLN_WSOLS";

    /// <summary>This notice comes at the start of the game, not on the result page.</summary>
    public bool showOnStart;

    /// <summary>What keeps the player from pressing what lies behind.</summary>
    public SceneObject? inputBlock;

    public List<GuiImageAnim> guiImage = [];
    public List<GuiRectAnim> guiAnims = [];

    bool isShowed;

    /// <summary>It was closed in this start of the game or an earlier one, and no level was finished since.</summary>
    static bool wasShownOnLastSession
    {
        get => Prefs.GetInt(ShownKey) == 1;
        set => Prefs.SetInt(ShownKey, value ? 1 : 0);
    }

    static (int Level, int Count, int Passes) Progress =>
        LevelSelectController.Instance is { } levels ? (levels.TotalLevelID, levels.levelParameters.Count, levels.TotalLoopCount) : default;

    /// <summary>The level that is being played is the last of a pass.</summary>
    public static bool canShow => Progress is { Level: >= 2, Count: > 0 } p && p.Level % p.Count == 0;

    /// <summary>The one before it was.</summary>
    public static bool canShowAtStart => Progress is { Level: >= 2, Count: > 0 } p && (p.Level - 1) % p.Count == 0;

    protected override void OnCreated()
    {
        guiImage.HideImmediately();
        guiAnims.HideImmediately();
        ResultScreenManager.OnResultPageShowEvent += OnBoardAnimationsEvent;
        Transform.LocalPosition = Vector3.Zero;
    }

    protected override void OnDestroyed() => ResultScreenManager.OnResultPageShowEvent -= OnBoardAnimationsEvent;

    protected override void OnFirstFrame() => Run(ShowAtStart());

    IEnumerator ShowAtStart()
    {
        while (StartLogoController.IsShowed)
            yield return null;
        if (showOnStart && canShowAtStart && !wasShownOnLastSession)
            Show();
    }

    public void OnBoardAnimationsEvent(bool finish)
    {
        if (!finish)
            return;
        if (showOnStart)
            wasShownOnLastSession = false;
        else if (canShow)
            Show();
    }

    public void Show()
    {
        int most = GameRules.Now.RemarksOnPasses + (showOnStart ? 1 : 0);
        if (isShowed || Progress.Passes > most)
            return;
        isShowed = true;
        inputBlock.OrNull()?.SetActive(true);
        guiImage.Show();
        guiAnims.Show();
    }

    public void Hide()
    {
        if (!isShowed)
            return;
        isShowed = false;
        wasShownOnLastSession = true;
        inputBlock.OrNull()?.SetActive(false);
        guiImage.Hide();
        guiAnims.Hide();
    }
}
