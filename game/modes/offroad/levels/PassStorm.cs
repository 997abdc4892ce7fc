using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>A storm: now and then, and when the vehicle first enters its trigger, all is bright for a moment, and the thunder follows.</summary>
public sealed class PassStorm : Component, ITriggerEntered
{
    /// <summary>Seconds between two flashes; of each of its two lights; of the bolt; and from there to the thunder.</summary>
    public Vector2 interval = new(6, 11);
    public float flash = 0.1f, boltTime = 0.2f, thunderAfter = 1;

    /// <summary>How bright the light is meanwhile.</summary>
    public float brightness = 1.4f;

    public Sun? light;
    public SceneObject? bolt;
    public List<AudioSource> thunder = [];

    float usual;
    bool wasCalled;

    protected override void OnFirstFrame()
    {
        usual = light.OrNull()?.intensity ?? 0;
        Run(Storm());
    }

    public void OnTriggerEntered(Collider other)
    {
        if (wasCalled || !Player.IsOnVehicleLayer(other))
            return;
        wasCalled = true;
        Strike();
    }

    IEnumerator Storm()
    {
        while (true)
        {
            yield return Wait.Seconds(Dice.Real(interval.X, interval.Y));
            Strike();
        }
    }

    public void Strike() => Run(Flash());

    IEnumerator Flash()
    {
        bolt.OrNull()?.SetActive(true);
        for (int i = 0; i < 2; i++)
        {
            Shine(brightness);
            yield return Wait.Seconds(flash);
            Shine(usual);
            yield return Wait.Seconds(flash / 2);
        }
        yield return Wait.Seconds(MathF.Max(boltTime - 3 * flash, 0));
        bolt.OrNull()?.SetActive(false);
        yield return Wait.Seconds(thunderAfter);
        if (thunder.Count > 0 && SfxManager.AudioEnabled)
            Dice.Pick(thunder).Play();
    }

    void Shine(float intensity)
    {
        if (Alive(light))
            light.intensity = intensity;
    }
}
