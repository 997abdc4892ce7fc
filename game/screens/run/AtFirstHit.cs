namespace Hurtle;

/// <summary>What changes on the screen when the vehicle first hits something after the jump: from then on the crash is the show.</summary>
public sealed class AtFirstHit : Component
{
    public AuthoredEvent happens = new();

    protected override void OnCreated() => RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent += happens.Invoke;
    protected override void OnDestroyed() => RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent -= happens.Invoke;
}
