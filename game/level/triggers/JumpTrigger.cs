namespace Hurtle.Levels;

/// <summary>Stands at the lip of the ramp. The vehicle that comes here leaves the ground; only the first one in a run counts.</summary>
public sealed class JumpTrigger : Component
{
    /// <summary>Seconds after which a vehicle with a flying animation drops its wheels; at once for 0 or less.</summary>
    public float delayDisableWheelForFlyingAnimation = -1;

    /// <summary>Turns the vehicle as this trigger is turned.</summary>
    public bool forcePlayerRotation;

    /// <summary>Keeps the vehicle turning for a second: radians a second about the world's axes.</summary>
    public bool forcePlayerAngularVelocity;
    public Vector3 playerAngularVelocity;

    public AuthoredEvent OnTriggeredEvent = new();

    /// <summary>The player's vehicle leaves the ramp.</summary>
    public static event Action? OnJumpEvent;

    static readonly PerRun<float> lastDelay = new(-1);

    /// <summary>The last trigger's, for the vehicle.</summary>
    public static float DelayDisableWheelForFlyingAnimation { get => lastDelay.Value; private set => lastDelay.Value = value; }

    static readonly PerRun<bool> hasJumped = new(false);

    /// <summary>Somebody has jumped in this run.</summary>
    public static bool isTriggered { get => hasJumped.Value; private set => hasJumped.Value = value; }

    protected override void OnFirstFrame() => DelayDisableWheelForFlyingAnimation = delayDisableWheelForFlyingAnimation;

    public void TriggerNow()
    {
        if (isTriggered)
            return;
        isTriggered = true;
        OnTriggeredEvent.Invoke();
        Events.Raise(OnJumpEvent);
        if (forcePlayerRotation && Player.Vehicle is { Body: { } body })
            body.MoveRotation(Transform.Rotation);
        if (forcePlayerAngularVelocity)
            Run(KeepTurning());
    }

    IEnumerator KeepTurning()
    {
        float end = Clock.Now + 1;
        while (Clock.Now < end)
        {
            if (Player.Vehicle is { Body: { } body })
                body.AngularVelocity = playerAngularVelocity;
            yield return null;
        }
    }

    internal static void Reset() => OnJumpEvent = null;
}
