using Tumble.UI;

namespace Hurtle;

/// <summary>
/// Slides a rectangle between its place and a hidden one beyond an edge of the canvas, in real time. Each frame goes a part of the way
/// that is left, and the part grows with the time since the start: slow, fast, then exactly there.
/// </summary>
public sealed partial class GuiRectAnim : Component
{
    const float Arrived = 0.03f;

    /// <summary>How fast the part of a frame grows, per second; the slide lasts 1 / speed at the most.</summary>
    public float speed = 0.5f;

    public bool hideImmediatelyOnCreated;
    public bool showShowAnimOnCreated;

    /// <summary>The object is active only while something of it can be seen.</summary>
    public bool disableObjectOnHide;

    /// <summary>The rectangle is shown, or on its way to be.</summary>
    public bool show;

    /// <summary>A button on the object, or all in its canvas group, can be pressed at any time. Without this, only while it rests in its place.</summary>
    public bool dontChangeButton;

    /// <summary>Real seconds from the start of its way in for which that rests at least: so nobody presses what has only just come below his finger.</summary>
    public float buttonRests;

    /// <summary>Others that come and go together with this one.</summary>
    public List<GuiRectAnim> relatedRectAnims = [];
    public List<GuiImageAnim> relatedImageAnims = [];
    public List<SceneObject> relatedSceneObjects = [];

    public AuthoredEvent OnShowStartEvent = new(), OnShowEndEvent = new(), OnHideStartEvent = new(), OnHideEndEvent = new();

    RectTransform? rect, canvas;
    Button? button;
    CanvasGroup? group;
    Action? onShown, onHidden;
    double startTime;
    bool isInited, isFirstShow = true;

    public bool IsAnimating { get; private set; }

    protected override void OnCreated() => Init();

    /// <summary>False without a canvas above it: then there is nowhere to slide.</summary>
    bool Init()
    {
        if (isInited)
            return canvas is not null;
        isInited = true;
        button = Get<Button>();
        group = Get<CanvasGroup>();
        rect = Transform as RectTransform;
        canvas = Object.InParents<Canvas>()?.Transform as RectTransform;
        if (canvas is null || rect is null)
        {
            canvas = null;
            EngineLog.Error("canvas==null " + Name);
            Object.SetActive(false);
            return false;
        }
        shownPosition = Transform.LocalPosition;
        hiddenPosition = hideTarget = shownPosition + new Vector3(hideOrDeltaPos, 0);
        Enabled = false;
        if (showShowAnimOnCreated)
            Show();
        if (hideImmediatelyOnCreated)
        {
            ComputeHiddenPosition();
            show = false;
            Transform.LocalPosition = hideTarget;
            DeactivateIfHidden();
        }
        return true;
    }

    public void Show() => Show(null);

    /// <summary>Slides in; on what is shown already, the callback comes at once.</summary>
    public void Show(Action? onComplete)
    {
        if (!Init())
            return;
        if (isFirstShow)
        {
            isFirstShow = false;
            ComputeHiddenPosition();
            show = false;
            Transform.LocalPosition = hiddenPosition;
        }
        if (show)
        {
            onShown = onHidden = null;
            onComplete?.Invoke();
            return;
        }
        if (useOppositeExitDirection)
            Transform.LocalPosition = hideTarget;
        (onShown, onHidden) = (onComplete, null);
        Begin(showing: true);
        if (disableObjectOnHide)
            Object.SetActive(true);
        OnShowStartEvent.Invoke();
        relatedRectAnims.Show();
        relatedImageAnims.Show();
        relatedSceneObjects.SetActive(true);
        GameManager.Instance?.CancelInvokeAfter(Show);
    }

    /// <summary>Slides in after so many real seconds; a direct show or hide cancels it.</summary>
    public void Show(float delay)
    {
        if (MathF.Abs(delay) < 1e-6f)
            Show();
        else
            GameManager.Instance?.InvokeAfter(Show, delay);
    }

    public void Hide() => Hide(null);

    public void Hide(Action? onComplete)
    {
        if (!Init())
            return;
        OnHideStartEvent.Invoke();
        relatedRectAnims.Hide();
        relatedImageAnims.Hide();
        relatedSceneObjects.SetActive(false);
        ComputeHiddenPosition();
        (onShown, onHidden) = (null, onComplete);
        Begin(showing: false);
        GameManager.Instance?.CancelInvokeAfter(Show);
    }

    /// <summary>Slides out after so many real seconds, whatever happens meanwhile.</summary>
    public void Hide(float delay) => Core.RuntimeHost?.InvokeAfterRealtime(Hide, delay);

    public void ShowImmediately()
    {
        if (!Init())
            return;
        SetInteractable(true);
        IsAnimating = false;
        show = true;
        isFirstShow = false;
        Transform.LocalPosition = shownPosition;
        if (disableObjectOnHide)
            Object.SetActive(true);
        OnShowStartEvent.Invoke();
        relatedRectAnims.ShowImmediately();
        relatedImageAnims.ShowImmediately();
        relatedSceneObjects.SetActive(true);
        OnShowEndEvent.Invoke();
        GameManager.Instance?.CancelInvokeAfter(Show);
    }

    public void HideImmediately()
    {
        if (!Init())
            return;
        Hide();
        Transform.LocalPosition = hiddenPosition;
        DeactivateIfHidden();
        relatedRectAnims.HideImmediately();
        relatedImageAnims.HideImmediately();
    }

    protected override void OnFrame()
    {
        float elapsed = Clock.RealSince(startTime);
        var target = show ? shownPosition : useOppositeExitDirection ? oppositeHideTarget : hideTarget;
        var position = Transform.LocalPosition;
        if (Vector3.Distance(position, target) > Arrived)
        {
            Transform.LocalPosition = Ease.Mix(position, target, elapsed * speed);
            return;
        }
        Transform.LocalPosition = target;
        if (show && elapsed < buttonRests)
            return;
        IsAnimating = false;
        Enabled = false;
        if (show)
            FinishShow();
        else
            FinishHide();
    }

    void FinishShow()
    {
        SetInteractable(true);
        var callback = onShown;
        onShown = null;
        callback?.Invoke();
        OnShowEndEvent.Invoke();
    }

    void FinishHide()
    {
        DeactivateIfHidden();
        var callback = onHidden;
        onHidden = null;
        callback?.Invoke();
        OnHideEndEvent.Invoke();
    }

    void Begin(bool showing)
    {
        SetInteractable(false);
        IsAnimating = true;
        startTime = Clock.RealTime;
        show = showing;
        Enabled = true;
    }

    void SetInteractable(bool can)
    {
        if (dontChangeButton)
            return;
        button.OrNull()?.interactable = can;
        group.OrNull()?.isInteractable = can;
    }

    void DeactivateIfHidden()
    {
        if (disableObjectOnHide)
            Object.SetActive(false);
    }
}
