namespace Hurtle.Modes.OffRoad;

/// <summary>What somebody wants the vehicle to do: throttle and brakes 0 to 1, steering -1 (left) to 1.</summary>
public readonly record struct VehicleInput(float Throttle, float Brakes, float Steering);

/// <summary>
/// Whoever drives the vehicle: the player by his keys, or something that steers by itself. There may be several: their wishes add up.
/// </summary>
public abstract class VehicleInputProvider : Component
{
    static readonly List<VehicleInputProvider> all = [];
    static VehicleInput combined;
    static int combinedIn = -1;

    public virtual float Throttle() => 0;
    public virtual float Brakes() => 0;
    public virtual float Steering() => 0;

    /// <summary>Of all of them. Each is asked once a frame, however many want to know.</summary>
    public static VehicleInput Combined
    {
        get
        {
            if (combinedIn == Clock.Frame)
                return combined;
            combinedIn = Clock.Frame;
            float throttle = 0, brakes = 0, steering = 0;
            foreach (var driver in all)
            {
                throttle += driver.Throttle();
                brakes += driver.Brakes();
                steering += driver.Steering();
            }
            return combined = new(Math.Clamp(throttle, 0, 1), Math.Clamp(brakes, 0, 1), Math.Clamp(steering, -1, 1));
        }
    }

    protected override void OnEnabled() => all.Add(this);
    protected override void OnDisabled() => all.Remove(this);

    internal static void Reset()
    {
        all.Clear();
        (combined, combinedIn) = (default, -1);
    }
}
