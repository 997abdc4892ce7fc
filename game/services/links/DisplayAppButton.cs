using Tumble.UI;

namespace Hurtle.Services;

/// <summary>A thing in a level that leads to one of our other games, between runs. It has a <see cref="ColliderButton"/> beside it.</summary>
public sealed class DisplayAppButton : Component, IPointerDown, IPointerUp, IPointerClicked
{
    public DisplayAppEnumType displayApp = DisplayAppEnumType.NONE;

    AnimatedObject? anim;
    bool isWasDown;

    protected override void OnFirstFrame()
    {
        anim = Get<AnimatedObject>();
        if (Get<ColliderButton>() is null)
            EngineLog.Error("Without a ColliderButton beside it nobody can press it", this);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (GameManager.inGameplay)
            return;
        isWasDown = true;
        anim.OrNull()?.Enable();
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (isWasDown)
            anim.OrNull()?.EnableRewers();
        isWasDown = false;
    }

    public void OnPointerClicked(PointerEvent e)
    {
        if (!GameManager.inGameplay)
            DisplayAppController.DisplayAppPage(displayApp, "gameplay");
    }
}
