using Hurtle.Levels;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>A lamp that comes on slowly as the player's vehicle drives in; in high quality only.</summary>
public sealed class ForwardLightScript : Component, ITriggerEntered
{
    /// <summary>What a second adds to its strength, and where that ends.</summary>
    public float speed = 0.1f, targetLightIntensity = 0.8f;

    Lamp? light;

    protected override void OnFirstFrame()
    {
        light = Get<Lamp>();
        if (light is not null)
            (light.intensity, light.Enabled) = (0, false);
        Enabled = false;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (Player.VehicleOf(other) is not null && QualityManager.HqEnabledStatic && Alive(light) && !light.Enabled)
            light.Enabled = Enabled = true;
    }

    protected override void OnFrame()
    {
        if (!Alive(light))
            return;
        light.intensity = Ease.Towards(light.intensity, targetLightIntensity, speed * Clock.Delta);
        Enabled = light.intensity != targetLightIntensity;
    }
}
