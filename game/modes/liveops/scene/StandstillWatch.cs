using Hurtle.Levels;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// Ends the run of a mission as soon as the vehicle can't win it any more, so that the next try is near: after it has come to a standstill, at
/// a sharp bend of the drawn ramp or behind it. The driver may fly on, but only the vehicle counts.
/// </summary>
public sealed class StandstillWatch : Component
{
    /// <summary>m/s from which on it drives, and below which it stands; and for how many seconds of game time it must.</summary>
    const float Drives = 5, Stands = 0.6f, Patience = 1, StandsAfterJump = 4, PatienceAfterJump = 0.5f;

    bool hasDriven;
    float stoodFor;

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || Played.Current is not { } vehicle)
            return;
        bool hasJumped = JumpTrigger.isTriggered;
        float speed = vehicle.Velocity.Length();
        hasDriven |= speed > Drives;
        stoodFor = hasDriven && speed < (hasJumped ? StandsAfterJump : Stands) ? stoodFor + Clock.Delta : 0;
        if (stoodFor < (hasJumped ? PatienceAfterJump : Patience))
            return;
        Enabled = false;
        vehicle.End(hasJumped ? RunEnding.Arrived : RunEnding.GivenUp);
    }
}
