using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Can be pressed, on its own graphic or on any below it; the key face there shows it.</summary>
public sealed class Button : Component, ISelectable, IPointerDown, IPointerUp, IPointerClicked, IPointerEntered, IPointerLeft
{
    public AuthoredEvent clicked = new();

    public bool interactable = true;

    /// <summary>What sinks when it is pressed. Left out: the first key face on its object or below.</summary>
    public KeyFace? face;

    bool isHeld;

    public bool IsInteractable => interactable && Enabled && CanvasGroup.AllowsPressing(Object);

    /// <summary>Presses the key as a touch does: nothing happens while it can't be pressed or isn't on the screen.</summary>
    public void Click()
    {
        if (Object.ActiveInTree && IsInteractable)
            clicked.Invoke();
    }

    protected internal override void OnCreated() => face ??= Object.InChildren<KeyFace>(inactiveToo: true);

    protected internal override void OnDisabled() => Show(isHeld = false);

    public void OnPointerDown(PointerEvent e) => Show(isHeld = IsInteractable);
    public void OnPointerUp(PointerEvent e) => Show(isHeld = false);
    public void OnPointerEntered(PointerEvent e) => Show(isHeld && IsInteractable);
    public void OnPointerLeft(PointerEvent e) => Show(false);
    public void OnPointerClicked(PointerEvent e) => Click();

    void Show(bool pressed)
    {
        if (Alive(face))
            face.IsPressed = pressed;
    }
}
