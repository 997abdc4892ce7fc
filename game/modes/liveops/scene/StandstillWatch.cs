namespace Hurtle.Modes.LiveOps;

/// <summary>A sharp bend in the drawn ramp may stop a vehicle for good. Then the mission is missed.</summary>
public sealed class StandstillWatch : Component
{
    /// <summary>m/s from which on it drives, and below which it stands; and for how many seconds of game time it must.</summary>
    const float Drives = 5, Stands = 0.6f, Patience = 1;

    bool hasDriven;
    float stoodFor;

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || JumpTrigger.isTriggered || Played.Current is not { } vehicle)
            return;
        float speed = vehicle.Velocity.Length();
        hasDriven |= speed > Drives;
        stoodFor = hasDriven && speed < Stands ? stoodFor + Clock.Delta : 0;
        if (stoodFor < Patience)
            return;
        Enabled = false;
        vehicle.GiveUp();
    }
}
