namespace Hurtle.Services;

/// <summary>A thing in a level that leads to one of our other games, between runs. It has a <see cref="ColliderButton"/> beside it.</summary>
public sealed class DisplayAppButton : Component
{
    public DisplayAppEnumType displayApp = DisplayAppEnumType.NONE;

    AnimatedObject? anim;
    bool isWasDown;

    protected override void OnFirstFrame()
    {
        anim = Get<AnimatedObject>();
        if (Get<ColliderButton>() is not { } button)
        {
            EngineLog.Error("Without a ColliderButton beside it nobody can press it", this);
            return;
        }
        button.OnButtonDown.Add(Press);
        button.OnButtonUp.Add(Release);
        button.OnButtonUpAsButton.Add(Click);
    }

    void Press()
    {
        if (GameManager.inGameplay)
            return;
        isWasDown = true;
        anim.OrNull()?.Enable();
    }

    void Release()
    {
        if (isWasDown)
            anim.OrNull()?.EnableRewers();
        isWasDown = false;
    }

    void Click()
    {
        if (!GameManager.inGameplay)
            DisplayAppController.DisplayAppPage(displayApp, "gameplay");
    }
}
