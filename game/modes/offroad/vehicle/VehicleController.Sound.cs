using Tumble.Audio;

namespace Hurtle.Modes.OffRoad;

/// <summary>The engine as it is heard: a small tractor that works harder the faster it goes, and coughs when its tank is dry.</summary>
public sealed partial class VehicleController
{
    /// <summary>Its pitch standing and at full speed, in km/h; and what the throttle adds.</summary>
    const float Idle = 0.55f, Fast = 1.15f, FullSpeed = 57, Effort = 0.12f;

    /// <summary>How loud it is while it only rolls and while it works, and how fast that changes. It is heard for the whole run: the rest needs room.</summary>
    const float Rolling = 0.28f, Working = 0.7f, FadeRate = 5;

    public AudioSource? engineSound;

    /// <summary>0 or 1: all sounds of the vehicle.</summary>
    public float MasterVolume { get; set; } = 1;

    float loudness;

    void Hum()
    {
        if (!Alive(engineSound))
            return;
        bool works = runs && GameManager.inGameplay && GameVehicleController.currentFuelNormalize > 0;
        float throttle = VehicleInputProvider.Combined.Throttle;
        loudness = Ease.Mix(loudness, works ? Ease.Mix(Rolling, Working, throttle) : 0, FadeRate * Clock.Delta);
        engineSound.Volume = loudness * MasterVolume;
        engineSound.Pitch = Ease.Mix(Idle, Fast, Speed * 3.6f / FullSpeed) + Effort * throttle;
        if (works && !engineSound.IsPlaying)
            engineSound.Play();
    }
}
