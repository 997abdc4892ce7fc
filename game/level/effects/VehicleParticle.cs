using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>On a vehicle: a burst where it hits something, not too often.</summary>
public sealed class VehicleParticle : Component, IContactEntered
{
    /// <summary>Real seconds from one burst to the next.</summary>
    const float Pause = 0.3f;

    public LayerMask ignoreLayerMask;

    /// <summary>Effects below this object; they take turns.</summary>
    public ParticleSystem[] hitParticle = [];

    /// <summary>What is put where the hit was, if it isn't this object itself.</summary>
    public Transform? holder;

    int hitParticleCounter;
    float hitParticleInterval;

    public void OnContactEntered(Contact contact)
    {
        if (!GameManager.inGameplay || ignoreLayerMask.Contains(contact.Other.Layer) || Clock.Real <= hitParticleInterval + Pause)
            return;
        hitParticleInterval = Clock.Real;
        if (contact.Points.Length == 0 || hitParticle.Length == 0)
            return;
        var point = contact.Points[0];
        (holder.OrNull() ?? Transform).Place(point.Point, Angles.Look(-point.Normal));
        hitParticle[hitParticleCounter++ % hitParticle.Length].Play();
    }
}
