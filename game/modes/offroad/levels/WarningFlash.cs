using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>As the vehicle comes, all is bright for a moment, and what lies ahead is seen. The thunder follows.</summary>
public sealed class WarningFlash : Component, ITriggerEntered
{
    /// <summary>Seconds: of each of its two lights, of the bolt, and from there to the thunder.</summary>
    public float flash = 0.1f, boltTime = 0.2f, thunderAfter = 1;

    /// <summary>How bright the light is meanwhile.</summary>
    public float brightness = 1.4f;

    public Sun? light;
    public SceneObject? bolt;
    public AudioSource? thunder;

    bool wasSeen;

    public void OnTriggerEntered(Collider other)
    {
        if (wasSeen || !Player.IsOnVehicleLayer(other) || !Alive(light))
            return;
        wasSeen = true;
        Run(Flash(light));
    }

    IEnumerator Flash(Sun sun)
    {
        float usual = sun.intensity;
        bolt.OrNull()?.SetActive(true);
        for (int i = 0; i < 2; i++)
        {
            sun.intensity = brightness;
            yield return Wait.Seconds(flash);
            sun.intensity = usual;
            yield return Wait.Seconds(boltTime / 2);
        }
        bolt.OrNull()?.SetActive(false);
        yield return Wait.Seconds(thunderAfter);
        if (Alive(thunder) && SfxManager.AudioEnabled)
            thunder.Play();
    }
}
