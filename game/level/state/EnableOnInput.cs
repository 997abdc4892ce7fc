using Tumble.Input;

namespace Hurtle.Levels;

/// <summary>Shows whether the player holds the screen: one thing while he does, another while he doesn't, and others while he flies.</summary>
public sealed class EnableOnInput : Component
{
    public AuthoredEvent MouseButtonDownEvent = new(), MouseButtonUpEvent = new();

    /// <summary>Nothing changes while pictures for the shop are taken.</summary>
    public bool disableOnMarketing;

    public AnimatedObject? inputAnim;
    public SceneObject? inputDownObject, inputUpObject;

    /// <summary>
    /// Shown while the player flies: what plays and what is there all the time, and what comes while he holds the screen or doesn't.
    /// </summary>
    public AnimatedObject? inAirAnim;
    public SceneObject? inAirContent, inputDownInAirObject, inputUpInAirObject;

    /// <summary>Seconds off the ground before he counts as flying: a wreck that slides hops again and again.</summary>
    public float inAirDelay;

    float onGround;
    bool inAirState, useObjects, useObjectAnim, useAirObjects, useEvents;

    protected override void OnFirstFrame()
    {
        foreach (var o in (SceneObject?[])[inputDownObject, inputUpObject, inputDownInAirObject, inputUpInAirObject])
            o.OrNull()?.SetActive(false);
        useObjects = Alive(inputDownObject) && Alive(inputUpObject);
        useObjectAnim = Alive(inputAnim);
        useAirObjects = (Alive(inAirAnim) || Alive(inAirContent)) && Alive(inputDownInAirObject) && Alive(inputUpInAirObject);
        useEvents = MouseButtonDownEvent.HasCalls || MouseButtonUpEvent.HasCalls;
        if (useObjectAnim)
            inputAnim!.SetStartPosition();
        if (useAirObjects)
            inAirAnim.OrNull()?.SetStartPosition();
        Enabled = (useObjects || useObjectAnim || useAirObjects || useEvents) && !(disableOnMarketing && DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD));
    }

    protected override void OnFrame()
    {
        bool isInAir = Played.Current is { IsInAir: true };
        if (!isInAir)
            onGround = Clock.Now;
        if (useAirObjects && inAirState != (isInAir && Clock.Now - onGround >= inAirDelay))
        {
            inAirState = !inAirState;
            inAirContent.OrNull()?.SetActive(inAirState);
            inAirAnim.OrNull()?.Enable(revers: !inAirState);
        }
        if (Controls.PointerPressed)
            Show(true);
        else if (Controls.PointerReleased)
            Show(false);
    }

    void Show(bool isDown)
    {
        if (useObjects)
            Switch(inputDownObject!, inputUpObject!, isDown);
        if (useObjectAnim)
            inputAnim!.Enable(revers: !isDown);
        if (useAirObjects)
            Switch(inputDownInAirObject!, inputUpInAirObject!, isDown);
        if (useEvents)
            (isDown ? MouseButtonDownEvent : MouseButtonUpEvent).Invoke();
    }

    static void Switch(SceneObject down, SceneObject up, bool isDown)
    {
        down.SetActive(isDown);
        up.SetActive(!isDown);
    }
}
