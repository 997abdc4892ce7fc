namespace Hurtle.Modes.LiveOps;

/// <summary>
/// Shows the player's vehicle, as it stands at the start, here too: where the drawn ramp begins. It can't be touched, and goes once the run has
/// taken the eye away from here.
/// </summary>
public sealed class VehicleTwin : Component
{
    /// <summary>Seconds of game time in which a vehicle comes to rest at the start, and real ones in which the eye leaves.</summary>
    const float Settles = 0.5f, Leaves = 0.5f;

    float restedFor;
    SceneObject? twin;

    protected override void OnFrame()
    {
        if (GameManager.wasInGameplay)
        {
            Enabled = false;
            Later(Leave, Leaves);
        }
        else if (twin is null && Played.Current is { } vehicle && (restedFor += Clock.Delta) > Settles)
            Copy(vehicle.Object);
    }

    void Leave() => twin.OrNull()?.SetActive(false);

    void Copy(SceneObject vehicle)
    {
        twin = Lookalike.Of(vehicle);
        twin.SetParent(Object, keepWorld: false);
    }
}
