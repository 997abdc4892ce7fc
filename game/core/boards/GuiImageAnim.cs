/*
 * Fades by mixing the graphic's colour towards its authored colour or the same colour at alpha 0.
 * Show and Hide pick the direction and enable the component, which then stays enabled only until
 * the fade ends. On arrival OnFrame calls FinishShow or FinishHide, which set the exact colour,
 * disable the component and raise the end event; the immediate variants go straight to these.
 */
using Tumble.UI;

namespace Hurtle;

/// <summary>Fades a picture or a panel in and out, in real time.</summary>
public sealed class GuiImageAnim : Component
{
    /// <summary>
    /// Alpha still to go, out of 1, at which the fade snaps to its end.
    /// </summary>
    const float Arrived = 0.03f;

    /// <summary>How fast the part of the way that a frame goes grows, per second.</summary>
    public float speed = 0.5f;

    public bool hideImmediatelyOnCreated;

    /// <summary>The object is active only while something of it can be seen.</summary>
    public bool disableObjectOnHide;

    /// <summary>The picture is shown, or on its way to be.</summary>
    public bool show;

    public AuthoredEvent OnShowStartEvent = new(), OnShowEndEvent = new(), OnHideStartEvent = new(), OnHideEndEvent = new();

    Graphic image = null!;
    Button? button;
    Colour showColour, hideColour;
    double startTime;
    bool isInited;

    protected override void OnCreated() => Init();

    /// <summary>
    /// Runs once, from OnCreated or an earlier public call; a second run would take a half-faded
    /// colour for the shown one and stop the fade.
    /// </summary>
    void Init()
    {
        if (isInited)
            return;
        isInited = true;
        image = Get<Graphic>()!;
        button = Get<Button>();
        showColour = image.colour;
        hideColour = showColour.WithAlpha(0);
        if (hideImmediatelyOnCreated)
        {
            image.colour = hideColour;
            image.Enabled = false;
            SetInteractable(false);
            if (disableObjectOnHide)
                Object.SetActive(false);
        }
        Enabled = false;
    }

    public void Show()
    {
        Init();
        OnShowStartEvent.Invoke();
        SetInteractable(true);
        Begin(showing: true);
        image.Enabled = true;
        if (disableObjectOnHide)
            Object.SetActive(true);
    }

    public void Hide()
    {
        Init();
        OnHideStartEvent.Invoke();
        // The button locks at once, while the graphic stays enabled until FinishHide so the fade
        // is seen.
        SetInteractable(false);
        Begin(showing: false);
    }

    public void ShowWithoutAnim()
    {
        Init();
        OnShowStartEvent.Invoke();
        show = true;
        if (disableObjectOnHide)
            Object.SetActive(true);
        FinishShow();
    }

    public void HideImmediately()
    {
        Init();
        OnHideStartEvent.Invoke();
        show = false;
        FinishHide();
    }

    public void SetColor(Colour newShowColor)
    {
        Init();
        showColour = newShowColor;
        hideColour = newShowColor.WithAlpha(0);
        // During a fade this jumps to the end colour, so the next frame finishes it.
        image.colour = show ? showColour : hideColour;
    }

    protected override void OnFrame()
    {
        var target = show ? showColour : hideColour;
        // At speed 0.5, a frame 1 s after the start covers half the remaining way, one at 2 s all
        // of it.
        if (MathF.Abs(target.A - image.colour.A) > Arrived)
            image.colour = Colour.Mix(image.colour, target, Clock.RealSince(startTime) * speed);
        else if (show)
            FinishShow();
        else
            FinishHide();
    }

    void Begin(bool showing)
    {
        startTime = Clock.RealTime;
        show = showing;
        Enabled = true;
    }

    void FinishShow()
    {
        image.colour = showColour;
        image.Enabled = true;
        SetInteractable(true);
        Enabled = false;
        OnShowEndEvent.Invoke();
    }

    void FinishHide()
    {
        image.colour = hideColour;
        image.Enabled = false;
        SetInteractable(false);
        // Comes before the end event, so a handler that calls Show can enable it again.
        Enabled = false;
        if (disableObjectOnHide)
            Object.SetActive(false);
        OnHideEndEvent.Invoke();
    }

    void SetInteractable(bool can)
    {
        if (Alive(button))
            button.interactable = can;
    }
}
