using Tumble.Input;

namespace Hurtle;

/// <summary>Shows one thing while the screen is held and another while it isn't, plays an animation to and fro, and calls what its author wants.</summary>
public sealed class EnableOnInput : Component
{
    public AuthoredEvent MouseButtonDownEvent = new(), MouseButtonUpEvent = new();

    /// <summary>Rests while testers take pictures for the shops.</summary>
    public bool disableOnMarketing;

    public AnimatedObject? inputAnim;

    /// <summary>Take turns; it takes both.</summary>
    public SceneObject? inputDownObject, inputUpObject;

    bool useObjects;

    protected override void OnFirstFrame()
    {
        inputDownObject.OrNull()?.SetActive(false);
        inputUpObject.OrNull()?.SetActive(false);
        inputAnim.OrNull()?.SetStartPosition();
        useObjects = Alive(inputDownObject) && Alive(inputUpObject);
        bool isUsed = useObjects || Alive(inputAnim) || MouseButtonDownEvent.HasCalls || MouseButtonUpEvent.HasCalls;
        Enabled = isUsed && !(disableOnMarketing && DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD));
    }

    protected override void OnFrame()
    {
        if (Controls.PointerPressed)
            Show(held: true);
        else if (Controls.PointerReleased)
            Show(held: false);
    }

    void Show(bool held)
    {
        if (useObjects)
        {
            inputDownObject.OrNull()?.SetActive(held);
            inputUpObject.OrNull()?.SetActive(!held);
        }
        inputAnim.OrNull()?.Enable(revers: !held);
        (held ? MouseButtonDownEvent : MouseButtonUpEvent).Invoke();
    }
}
