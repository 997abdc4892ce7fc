using Talvori;
using Tumble.UI;

namespace Hurtle;

/// <summary>
/// Slides a rectangle between its place and a hidden one beyond an edge of the canvas, in real time. Each frame goes a part of the way
/// that is left, and the part grows with the time since the start: slow, fast, then exactly there.
/// </summary>
public sealed class GuiRectAnim : Component
{
    public enum AnimDirection { up = 0, down = 1, right = 2, left = 3, custom = 4 }

    const float Arrived = 0.03f;

    /// <summary>The edge behind which it hides.</summary>
    public AnimDirection myDirection = AnimDirection.up;

    /// <summary>Leaves through the opposite edge, and comes again from its own.</summary>
    public bool useOppositeExitDirection;

    /// <summary>For a custom direction: where it hides, seen from its place. Else it is worked out.</summary>
    public Vector2 hideOrDeltaPos;

    /// <summary>How fast the part of a frame grows, per second; the slide lasts 1 / speed at the most.</summary>
    public float speed = 0.5f;

    public bool hideImmediatelyOnCreated;
    public bool showShowAnimOnCreated;

    /// <summary>Its object is active only while something of it can be seen.</summary>
    public bool disableObjectOnHide;

    /// <summary>Shown, or on its way to be.</summary>
    public bool show;

    /// <summary>Else its button can be pressed only while it rests in its place.</summary>
    public bool dontChangeButton;

    /// <summary>How far beyond the edge it hides, in parts of the canvas and its own size.</summary>
    public float zakladka = 0.01f;

    /// <summary>Come and go with it.</summary>
    public List<GuiRectAnim> relatedRectAnims = [];
    public List<GuiImageAnim> relatedImageAnims = [];
    public List<SceneObject> relatedSceneObjects = [];

    public AuthoredEvent OnShowStartEvent = new(), OnShowEndEvent = new(), OnHideStartEvent = new(), OnHideEndEvent = new();

    RectTransform? rect, canvas;
    Button? button;
    Vector3 shownPosition, hiddenPosition, hideTarget, oppositeHideTarget;
    Action? onShown, onHidden;
    float startTime;
    bool isInited, isFirstShow = true;

    public bool IsAnimating { get; private set; }

    public AnimDirection oppositeDirection => myDirection switch
    {
        AnimDirection.up => AnimDirection.down,
        AnimDirection.down => AnimDirection.up,
        AnimDirection.right => AnimDirection.left,
        AnimDirection.left => AnimDirection.right,
        _ => myDirection,
    };

    protected override void OnCreated() => Init();

    /// <summary>False without a canvas above it: then there is nowhere to slide.</summary>
    bool Init()
    {
        if (isInited)
            return canvas is not null;
        isInited = true;
        button = Get<Button>();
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
        foreach (var anim in relatedRectAnims)
            anim.Show();
        foreach (var anim in relatedImageAnims)
            anim.Show();
        SetRelatedObjects(true);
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
        foreach (var anim in relatedRectAnims)
            anim.Hide();
        foreach (var anim in relatedImageAnims)
            anim.Hide();
        SetRelatedObjects(false);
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
        foreach (var anim in relatedRectAnims)
            anim.ShowImmediately();
        foreach (var anim in relatedImageAnims)
            anim.ShowWithoutAnim();
        SetRelatedObjects(true);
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
        foreach (var anim in relatedRectAnims)
            anim.HideImmediately();
        foreach (var anim in relatedImageAnims)
            anim.HideImmediately();
    }

    /// <summary>Moves the hidden place to so far from the shown one.</summary>
    public void RefreshHidePos(Vector2 delta, bool setHidePos)
    {
        if (!Init())
            return;
        hiddenPosition = hideTarget = shownPosition + new Vector3(delta, 0);
        if (setHidePos && !IsAnimating)
            Transform.LocalPosition = hiddenPosition;
    }

    public void SetShowPosition(Vector3 position)
    {
        if (!isInited || canvas is null)
            return;
        shownPosition = position;
        ComputeHiddenPosition();
    }

    public void EditPositions(Vector3 delta)
    {
        if (isInited)
        {
            shownPosition += delta;
            hideTarget += delta;
        }
        Transform.LocalPosition += Vector3.Transform(delta, Transform.LocalRotation);
    }

    public void EditHideDeltaPosition(Vector2 delta)
    {
        hideOrDeltaPos += delta;
        hideTarget += new Vector3(delta, 0);
    }

    protected override void OnFrame()
    {
        float elapsed = Clock.Real - startTime;
        var target = show ? shownPosition : useOppositeExitDirection ? oppositeHideTarget : hideTarget;
        var position = Transform.LocalPosition;
        if (Vector3.Distance(position, target) > Arrived)
        {
            Transform.LocalPosition = Ease.Mix(position, target, elapsed * speed);
            return;
        }
        Transform.LocalPosition = target;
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
        startTime = Clock.Real;
        show = showing;
        Enabled = true;
    }

    /// <summary>Just beyond the edge, with a small gap.</summary>
    void ComputeHiddenPosition()
    {
        if (myDirection == AnimDirection.custom)
        {
            if (useOppositeExitDirection)
                oppositeHideTarget = -hiddenPosition;
            return;
        }
        var way = (canvas!.Rect.Size + rect!.Rect.Size) * (zakladka + 0.5f);
        hideOrDeltaPos = myDirection switch
        {
            AnimDirection.up => new Vector2(0, way.Y),
            AnimDirection.down => new Vector2(0, -way.Y),
            AnimDirection.right => new Vector2(way.X, 0),
            _ => new Vector2(-way.X, 0),
        };
        hiddenPosition = hideTarget = shownPosition + new Vector3(hideOrDeltaPos, 0);
        if (useOppositeExitDirection)
            oppositeHideTarget = shownPosition - new Vector3(hideOrDeltaPos, 0);
    }

    void SetInteractable(bool can)
    {
        if (!dontChangeButton && Alive(button))
            button.interactable = can;
    }

    void DeactivateIfHidden()
    {
        if (disableObjectOnHide)
            Object.SetActive(false);
    }

    void SetRelatedObjects(bool active)
    {
        foreach (var o in relatedSceneObjects)
            o.SetActive(active);
    }
}
