namespace Hurtle;

/// <summary>One screen: the widgets, images and objects that come and go together.</summary>
public sealed class BoardAnim : Component
{
    /// <summary>The screen's name, if code asks for it.</summary>
    public BoardManager.Board board = BoardManager.Board.none;

    /// <summary>What slides in and out with the screen.</summary>
    public List<GuiRectAnim> guiRectAnims = [];

    /// <summary>What fades in and out with the screen, dimmers too.</summary>
    public List<GuiImageAnim> guiImageAnims = [];

    /// <summary>What the player presses here; can be hidden alone.</summary>
    public List<GuiRectAnim> controllsAnims = [];

    /// <summary>What stays away in live-ops mode.</summary>
    public List<GuiRectAnim> liveOpsHideAnims = [];

    /// <summary>Keys that cost a video. They take part only if <see cref="cacheBonusTypes"/> names what for.</summary>
    public List<GuiRectAnim> videoButtonAnims = [];

    /// <summary>Objects whose sliding widgets belong to the controls too.</summary>
    public List<SceneObject> additionalControlAnimParent = [];

    /// <summary>Objects that are active only while the screen is shown.</summary>
    public List<SceneObject> sceneObjects = [];

    /// <summary>What this screen's video keys give.</summary>
    public List<PomkPluginsBinding.BonusType> cacheBonusTypes = [];

    /// <summary>Lies over the current screen instead of replacing it.</summary>
    public bool dontHideOther;

    /// <summary>The screen comes at once, without any motion.</summary>
    public bool forceShowImmediately;

    /// <summary>The screen moves to its parent's origin when it is created, wherever it was authored.</summary>
    public bool setZeroOnCreated;

    public AuthoredEvent OnShowEvent = new(), OnHideEvent = new();

    public CallbackList ShowEvent { get; } = new();
    public CallbackList HideEvent { get; } = new();

    /// <summary>Raised once, as soon as the screen is shown and there is a video for each of <see cref="cacheBonusTypes"/>.</summary>
    public CallbackList AllVideoOnBoardAreCached { get; } = new();

    public bool isShown { get; private set; }

    bool hasAllVideos;

    bool HasVideoButtons => cacheBonusTypes.Count > 0;

    protected override void OnCreated()
    {
        if (setZeroOnCreated)
            Transform.LocalPosition = Vector3.Zero;
        RefreshAdditionalContent(false);
        foreach (var anim in AllRectAnims())
            anim.disableObjectOnHide = true;
        foreach (var anim in guiImageAnims)
            anim.disableObjectOnHide = true;
        HideImmediately();
    }

    public void Show()
    {
        if (forceShowImmediately)
        {
            ShowWithoutAnim();
            return;
        }
        isShown = true;
        foreach (var anim in guiRectAnims)
            if (!StaysAway(anim))
                anim.Show();
        guiImageAnims.Show();
        foreach (var anim in controllsAnims)
            if (!StaysAway(anim))
                anim.Show();
        sceneObjects.SetActive(true);
        if (HasVideoButtons)
            videoButtonAnims.Show();
        RaiseShown();
    }

    public void ShowWithoutAnim()
    {
        isShown = true;
        guiRectAnims.ShowImmediately();
        controllsAnims.ShowImmediately();
        guiImageAnims.ShowImmediately();
        liveOpsHideAnims.HideImmediately();
        sceneObjects.SetActive(true);
        if (HasVideoButtons)
            videoButtonAnims.ShowImmediately();
        RaiseShown();
    }

    /// <summary>Without the HUD, a menu is its images and objects.</summary>
    internal void ShowOnlyBackground()
    {
        Show();
        HideControls();
        guiRectAnims.HideImmediately();
    }

    public void Hide()
    {
        isShown = false;
        guiRectAnims.Hide();
        guiImageAnims.Hide();
        controllsAnims.Hide();
        liveOpsHideAnims.Hide();
        sceneObjects.SetActive(false);
        if (HasVideoButtons)
            videoButtonAnims.Hide();
        RaiseHidden();
    }

    /// <summary>What slides is away at once; the images fade.</summary>
    public void HideImmediately()
    {
        isShown = false;
        guiRectAnims.HideImmediately();
        guiImageAnims.Hide();
        controllsAnims.HideImmediately();
        liveOpsHideAnims.HideImmediately();
        sceneObjects.SetActive(false);
        if (HasVideoButtons)
            videoButtonAnims.HideImmediately();
        RaiseHidden();
    }

    public void HideWithoutDimmers()
    {
        guiRectAnims.Hide();
        controllsAnims.Hide();
        sceneObjects.SetActive(false);
        videoButtonAnims.Hide();
    }

    public void HideControls()
    {
        controllsAnims.Hide();
        if (HasVideoButtons)
            videoButtonAnims.Hide();
    }

    public void HideControlsImmediately()
    {
        controllsAnims.HideImmediately();
        if (HasVideoButtons)
            videoButtonAnims.HideImmediately();
    }

    /// <summary>Takes in the widgets that lists have built below <see cref="additionalControlAnimParent"/>.</summary>
    public void RefreshAdditionalContent(bool clearEmptySlots)
    {
        if (additionalControlAnimParent.Count == 0)
            return;
        var controls = new List<GuiRectAnim>(controllsAnims);
        foreach (var parent in additionalControlAnimParent)
            foreach (var anim in parent.AllInChildren<GuiRectAnim>(inactiveToo: true))
                if (!controls.Contains(anim))
                    controls.Add(anim);
        if (clearEmptySlots)
            controls.RemoveAll(anim => !Alive(anim));
        controllsAnims = controls;
    }

    bool StaysAway(GuiRectAnim anim) => GameManager.liveOps && liveOpsHideAnims.Contains(anim);

    IEnumerable<GuiRectAnim> AllRectAnims() =>
        guiRectAnims.Concat(controllsAnims).Concat(liveOpsHideAnims).Concat(videoButtonAnims);

    void RaiseShown()
    {
        ShowEvent.Invoke();
        OnShowEvent.Invoke();
        if (!HasVideoButtons || hasAllVideos)
            return;
        Stop(nameof(AwaitVideos));
        Run(AwaitVideos());
    }

    IEnumerator AwaitVideos()
    {
        do
            yield return Wait.RealSeconds(0.5f);
        while (isShown && !cacheBonusTypes.TrueForAll(static bonus => PomkPluginsBinding.Instance is { } binding && binding.IsVideoAvailable(bonus)));
        if (!isShown)
            yield break;
        hasAllVideos = true;
        AllVideoOnBoardAreCached.Invoke();
    }

    void RaiseHidden()
    {
        HideEvent.Invoke();
        OnHideEvent.Invoke();
    }
}
