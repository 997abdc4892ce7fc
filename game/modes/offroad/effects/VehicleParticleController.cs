using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Sparks where the vehicle hits something.</summary>
public sealed class VehicleParticleController : Component, IContactEntered
{
    /// <summary>Real seconds between two.</summary>
    const float Interval = 0.3f;

    /// <summary>Layers that it may touch without sparks.</summary>
    public LayerMask ignoreLayerMask;

    /// <summary>Sparks for hits. They take turns; each goes to where the hit was.</summary>
    public ParticleSystem[] hitSparkleParticle = [];

    int hitParticleCounter;
    float lastSpark = float.MinValue;

    public void OnContactEntered(Contact contact)
    {
        if (!GameManager.inGameplay || ignoreLayerMask.Contains(contact.Other.Layer) || Clock.Real <= lastSpark + Interval)
            return;
        lastSpark = Clock.Real;
        if (contact.Points.Length == 0 || hitSparkleParticle.Length == 0)
            return;
        var sparks = hitSparkleParticle[hitParticleCounter++ % hitSparkleParticle.Length];
        sparks.Transform.Place(contact.Points[0].Point, Angles.Look(-contact.Points[0].Normal));
        sparks.Play();
    }
}
