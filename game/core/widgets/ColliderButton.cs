using Tumble.UI;

namespace Hurtle;

/// <summary>Makes a thing in the world, with a collider, a button. What lies before it on the screen is pressed in its place.</summary>
public sealed class ColliderButton : Component, IPointerDown, IPointerUp, IPointerClicked
{
    /// <summary>There between runs only.</summary>
    public bool disableObjectOnGameplay;

    /// <summary>A press that lasts longer, in seconds of game time, isn't told as it ends; 0: every one is.</summary>
    public float maxTimeToClick = 0.5f;

    /// <summary>Shown while it is pressed.</summary>
    public List<SceneObject?> onDownObjects = [];

    /// <summary>Pressed; let go, wherever; let go on it.</summary>
    public AuthoredEvent OnButtonDown = new(), OnButtonUp = new(), OnButtonUpAsButton = new();

    float clickTime;

    bool IsShort => maxTimeToClick < 0.00001f || Clock.Now - clickTime <= maxTimeToClick;

    protected override void OnCreated()
    {
        if (disableObjectOnGameplay)
            GameManager.Instance?.OnGameplayStart.Add(OnGameplayStart);
        ShowPressed(false);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(OnGameplayStart);

    void OnGameplayStart()
    {
        ShowPressed(false);
        Object.SetActive(false);
    }

    public void OnPointerDown(PointerEvent e)
    {
        ShowPressed(true);
        clickTime = Clock.Now;
        OnButtonDown.Invoke();
    }

    public void OnPointerUp(PointerEvent e)
    {
        ShowPressed(false);
        if (IsShort)
            OnButtonUp.Invoke();
    }

    public void OnPointerClicked(PointerEvent e)
    {
        if (IsShort)
            OnButtonUpAsButton.Invoke();
    }

    void ShowPressed(bool pressed) => onDownObjects.SetActive(pressed);
}
