using Tumble.Drawing;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle;

/// <summary>Makes a thing in the world, with a collider, a button. What lies before it on the screen is pressed in its place.</summary>
public sealed class ColliderButton : Component, IPointerDown, IPointerUp, IPointerClicked
{
    /// <summary>The button is there only between runs.</summary>
    public bool disableObjectOnGameplay;

    /// <summary>A press that lasts longer, in seconds of game time, isn't told as it ends; 0: every one is.</summary>
    public float maxTimeToClick = 0.5f;

    /// <summary>Shown while the button is pressed.</summary>
    public List<SceneObject?> onDownObjects = [];

    /// <summary>Called when it is pressed; when it is let go, wherever; and when it is let go on itself.</summary>
    public AuthoredEvent OnButtonDown = new(), OnButtonUp = new(), OnButtonUpAsButton = new();

    static readonly List<RayHit> hits = [];
    static int enabledOnes;

    float clickTime;

    bool IsShort => maxTimeToClick < 0.00001f || Clock.Now - clickTime <= maxTimeToClick;

    protected override void OnCreated()
    {
        if (disableObjectOnGameplay)
            GameManager.Instance?.OnGameplayStart.Add(OnGameplayStart);
        ShowPressed(false);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(OnGameplayStart);

    // The pointer looks into the world only while there is something to press.
    protected override void OnEnabled()
    {
        if (enabledOnes++ == 0)
            EventSystem.WorldTarget = UnderPointer;
    }

    protected override void OnDisabled()
    {
        if (--enabledOnes == 0)
            EventSystem.WorldTarget = null;
    }

    /// <summary>The nearest thing there; zones that can't be seen don't hide it.</summary>
    static SceneObject? UnderPointer(Vector2 point)
    {
        if (Camera.Main is not { } camera)
            return null;
        var (from, direction) = camera.RayThrough(point / Canvas.Size);
        hits.Clear();
        PhysicsWorld.RaycastAll(from, direction, hits, camera.far);
        foreach (var hit in hits)
            if (!hit.Collider.IsTrigger || hit.Object.InParents<ColliderButton>() is not null)
                return hit.Object;
        return null;
    }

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

    internal static void Reset()
    {
        enabledOnes = 0;
        EventSystem.WorldTarget = null;
    }
}
