using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>Switches all particles of an effect on and off together.</summary>
public sealed class ParticlesEnabler : Component
{
    /// <summary>The object isn't there until the effect is switched on.</summary>
    public bool disableObjectAtAwake = true;

    /// <summary>Starts by itself as soon as its object is there.</summary>
    public bool startParticlesAtStart;

    List<ParticleSystem>? particles;
    bool isEnabled;

    List<ParticleSystem> Particles => particles ??= Object.AllInChildren<ParticleSystem>(inactiveToo: true);

    // Who switches it on wakes its object, which creates it: then it stays.
    protected override void OnCreated()
    {
        if (disableObjectAtAwake && !isEnabled)
            Object.SetActive(false);
    }

    protected override void OnFirstFrame()
    {
        if (startParticlesAtStart)
            EnableParticles();
    }

    public void EnableParticles()
    {
        if (isEnabled)
            return;
        isEnabled = true;
        CancelLater(nameof(DisableObject));
        Object.SetActive(true);
        foreach (var system in Particles)
            system.Play();
    }

    /// <summary>No more come; those that fly end their way.</summary>
    /// <param name="disableObject">Takes the whole object away, after so many seconds of game time.</param>
    public void DisableParticles(bool disableObject = false, float disableDelay = 0)
    {
        if (!isEnabled)
            return;
        isEnabled = false;
        foreach (var system in Particles)
            system.Stop();
        TakeAway(disableObject, disableDelay);
    }

    /// <summary>Switches the effects off, and also takes away the particles that fly, whether it was on or not.</summary>
    /// <inheritdoc cref="DisableParticles"/>
    public void DisableAndClearParticles(bool disableObject = false, float disableDelay = 0)
    {
        foreach (var system in Particles)
        {
            if (isEnabled)
                system.Stop();
            system.Clear();
        }
        isEnabled = false;
        TakeAway(disableObject, disableDelay);
    }

    void TakeAway(bool disableObject, float delay)
    {
        if (!disableObject)
            return;
        if (delay < 0.001f)
            DisableObject();
        else
            Later(DisableObject, delay);
    }

    void DisableObject() => Object.SetActive(false);

    public void SetColor(Colour colour)
    {
        foreach (var system in Particles)
            system.StartColour = colour;
    }
}
