using Hurtle.Ragdolls;
using Tumble.Audio;
using Tumble.Physics;

namespace Hurtle.Audio;

/// <summary>The air that rushes past a driver whom nothing carries any more, or past a ball: the faster it flies, the louder and the higher.</summary>
public sealed class Slipstream : Component
{
    /// <summary>Seconds of real time in which it comes and goes.</summary>
    const float Swell = 0.4f;

    const float LowestPitch = 0.75f, HighestPitch = 1.3f;

    public AudioClip? clip;

    /// <summary>m/s from which on it is heard, and at which it is as loud as it gets.</summary>
    public float from = 4, full = 32;

    AudioSource source = null!;
    RagdollController? driver;
    Body? body;

    protected override void OnCreated()
    {
        driver = Get<RagdollController>();
        body = Get<Body>();
        source = Object.Add<AudioSource>();
        (source.Clip, source.Loop, source.Volume) = (clip, true, 0);
    }

    protected override void OnFrame()
    {
        bool flies = GameManager.inGameplay && SfxManager.AudioEnabled && driver is null or { ragdollEnabled: true } or { physicRagdollEnabled: true };
        var velocity = driver?.velocity ?? body.OrNull()?.Velocity ?? default;
        float goal = flies ? Math.Clamp((velocity.Length() - from) / (full - from), 0, 1) : 0;
        source.Volume = Ease.Towards(source.Volume, goal, Clock.UnscaledDelta / Swell);
        source.Pitch = Ease.Mix(LowestPitch, HighestPitch, source.Volume);
        if (source.Volume <= 0)
            source.Stop();
        else if (!source.IsPlaying)
            source.Play();
    }
}
