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

    /// <summary>Shown while a car that is seen from the side flies; the last two take turns.</summary>
    public AnimatedObject? inAirAnim;

    /// <inheritdoc cref="inAirAnim"/>
    public SceneObject? inAirContent, inputDownInAirObject, inputUpInAirObject;

    bool inAirState, useObjects, useAirObjects;

    protected override void OnFirstFrame()
    {
        inputDownObject.OrNull()?.SetActive(false);
        inputUpObject.OrNull()?.SetActive(false);
        inputDownInAirObject.OrNull()?.SetActive(false);
        inputUpInAirObject.OrNull()?.SetActive(false);
        inputAnim.OrNull()?.SetStartPosition();
        inAirAnim.OrNull()?.SetStartPosition();
        useObjects = Alive(inputDownObject) && Alive(inputUpObject);
        useAirObjects = (Alive(inAirAnim) || Alive(inAirContent)) && Alive(inputDownInAirObject) && Alive(inputUpInAirObject);
        bool isUsed = useObjects || useAirObjects || Alive(inputAnim) || MouseButtonDownEvent.HasCalls || MouseButtonUpEvent.HasCalls;
        Enabled = isUsed && !(disableOnMarketing && DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD));
    }

    protected override void OnFrame()
    {
        if (useAirObjects && inAirState != Played.Current is IPlayedFlat { Flies: true })
        {
            inAirState = !inAirState;
            inAirContent.OrNull()?.SetActive(inAirState);
            inAirAnim.OrNull()?.Enable(revers: !inAirState);
        }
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
        if (useAirObjects)
        {
            inputDownInAirObject.OrNull()?.SetActive(held);
            inputUpInAirObject.OrNull()?.SetActive(!held);
        }
        inputAnim.OrNull()?.Enable(revers: !held);
        (held ? MouseButtonDownEvent : MouseButtonUpEvent).Invoke();
    }
}
