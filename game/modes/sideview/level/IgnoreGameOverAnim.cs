/*
 * Subscribes to four static events and turns them into calls on one set of animations. Two report
 * a state, true or false, and loop the animations until the state goes back; the other two carry
 * none and start a single pass. Each is heeded only if its flag is set, and all share animState.
 */
namespace Hurtle.Modes.Sideview;

/// <summary>Hints for zones in which a car may stand still or lie on its roof: they play while it is inside, or when that would have ended its run.</summary>
public sealed class IgnoreGameOverAnim : Component
{
    public bool animOnEnterIgnoreGameOverVelocity, animOnEnterIgnoreGameOverUpsideDown, animOnTryGameOverVelocity, animOnTryGameOverUpsideDown;
    public AnimatedObject[] anims = [];

    bool animState;

    protected override void OnCreated()
    {
        // These events are static and would keep a destroyed component alive and called, so
        // OnDestroyed removes the same four handlers.
        Collider2DTriggerEvent.IgnoreGameOverVelocityEvent += OnIgnoreVelocity;
        Collider2DTriggerEvent.IgnoreGameOverUpsideDownEvent += OnIgnoreUpsideDown;
        CarController.TriggeredGameOverVelocityEvent += OnTryVelocity;
        CarController.TriggeredGameOverUpsideDownEvent += OnTryUpsideDown;
    }

    protected override void OnDestroyed()
    {
        Collider2DTriggerEvent.IgnoreGameOverVelocityEvent -= OnIgnoreVelocity;
        Collider2DTriggerEvent.IgnoreGameOverUpsideDownEvent -= OnIgnoreUpsideDown;
        CarController.TriggeredGameOverVelocityEvent -= OnTryVelocity;
        CarController.TriggeredGameOverUpsideDownEvent -= OnTryUpsideDown;
    }

    void OnIgnoreVelocity(bool state)
    {
        if (animOnEnterIgnoreGameOverVelocity)
            DoAnim(state, allowLoop: true);
    }

    void OnIgnoreUpsideDown(bool state)
    {
        if (animOnEnterIgnoreGameOverUpsideDown)
            DoAnim(state, allowLoop: true);
    }

    void OnTryVelocity()
    {
        if (animOnTryGameOverVelocity)
            PlayOnce();
    }

    void OnTryUpsideDown()
    {
        if (animOnTryGameOverUpsideDown)
            PlayOnce();
    }

    void PlayOnce()
    {
        // Forgets the last state, or DoAnim would drop a second try in a row, as true would equal
        // true.
        animState = false;
        DoAnim(true, allowLoop: false);
    }

    void DoAnim(bool state, bool allowLoop)
    {
        // Repeated reports of one state don't restart the animations.
        if (state == animState)
            return;
        animState = state;
        foreach (var anim in anims)
        {
            if (state && allowLoop)
                anim.EnableLoop();
            else
                anim.DisableLoop();
            // Gets the opposite of state: false at the start, true as the state ends.
            anim.Enable(!state, 0);
        }
    }
}
