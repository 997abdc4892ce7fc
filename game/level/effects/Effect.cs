using Tumble.Drawing;

namespace Effects;

/// <summary>What an effect shows; the numbers stand in content.</summary>
public enum EffectTypeEnum { WaterSplash = 0, LENGTH = 1 }

/// <summary>Particles that burst once at a place.</summary>
public sealed class Effect : Component
{
    public EffectTypeEnum effectType;
    public ParticleSystem[] particles = [];

    /// <summary>From the place that is asked for to where it plays.</summary>
    public Vector3 positionOffset;

    public EffectTypeEnum EffectType => effectType;

    /// <summary>Plays now, so it can't be had for another place.</summary>
    public bool IsUsed { get; private set; }

    public void Show(Vector3 position)
    {
        if (IsUsed)
            return;
        IsUsed = true;
        Transform.Position = position + positionOffset;
        foreach (var system in particles)
            system.Play();
    }

    public void UpdateEffect()
    {
        if (IsUsed && !Array.Exists(particles, static p => p.IsPlaying))
            IsUsed = false;
    }
}
