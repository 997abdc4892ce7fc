using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A splash where something comes in.</summary>
public sealed class TriggerParticle : Component, ITriggerEntered
{
    /// <summary>Layers of what makes a splash.</summary>
    public LayerMask waterLayerMask;

    /// <summary>Effects that take turns, so that one may play on while the next begins.</summary>
    public ParticleSystem[] waterSplashParticles = [];

    /// <summary>A splash comes from the effects that all levels share, too.</summary>
    public bool useParticleController;
    public ParticleController.Type particleType;

    int waterSplashCounter;

    public void OnTriggerEntered(Collider other)
    {
        if (!waterLayerMask.Contains(other.Object.Layer))
            return;
        var place = other.ClosestPoint(Transform.Position);
        if (waterSplashParticles.Length > 0 && waterSplashParticles[waterSplashCounter++ % waterSplashParticles.Length].OrNull() is { } splash)
        {
            splash.Transform.Position = place;
            splash.Object.SetActive(true);
            splash.Play();
        }
        if (useParticleController)
            ParticleController.Instance?.PlayParticles(place, particleType);
    }
}
