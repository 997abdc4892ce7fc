/*
 * Sets off a prepared scene when a bumper of the player first enters the trigger. OnTriggerEntered
 * flings the bodies at once through Fling, then hands effects and sounds to two InTurn routines,
 * which run side by side with random pauses of their own. Nothing here clears wasTriggered, so
 * later entries do nothing.
 */
using Hurtle.Audio;
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>As the vehicle comes, once: a row of things flies up, with effects and sounds one after another.</summary>
public sealed class TriggerActivateParticleAndAddForce : Component, ITriggerEntered
{
    public List<Body> rigidsToAddForce = [];
    public List<ParticleSystem> particlesToEnabled = [];
    public List<AudioSource> audioToPlay = [];
    public List<SceneObject> disableObjects = [];

    /// <summary>Seconds of game time from one to the next, between these two.</summary>
    public Vector2 particleInterval = new(0, 0.1f), audioInterval = new(0, 0.1f);

    bool wasTriggered;

    public void OnTriggerEntered(Collider other)
    {
        if (wasTriggered || !Player.IsBumper(other))
            return;
        wasTriggered = true;
        foreach (var body in rigidsToAddForce)
            if (Alive(body))
                Fling(body, Dice.Looks.Real(10, 50));
        Run(InTurn(particlesToEnabled, static effect => effect.Object.SetActive(true), particleInterval));
        if (SfxManager.AudioEnabled)
            Run(InTurn(audioToPlay, static sound => sound.Play(), audioInterval));
        disableObjects.SetActive(false);
    }

    static void Fling(Body body, float strength)
    {
        body.Object.SetActive(true);
        // A kinematic body ignores forces, so this has to come before them.
        body.IsKinematic = false;
        // Three draws of 0.5 at strength 30 give (0, 7.5, 15) m/s; as a velocity change, mass
        // plays no part.
        var way = new Vector3((Dice.Looks.Real() - 0.5f) / 3, Dice.Looks.Real() * 0.5f, Dice.Looks.Real());
        body.AddForce(strength * way, ForceMode.VelocityChange);
        body.AddTorque(strength * Dice.Looks.InSphere());
    }

    static IEnumerator InTurn<T>(List<T> things, Action<T> start, Vector2 interval) where T : Component
    {
        foreach (var thing in things)
        {
            if (Alive(thing))
                start(thing);
            // An entry that is gone is skipped but still costs its pause.
            yield return Wait.Seconds(Dice.Looks.Real(interval.X, interval.Y));
        }
    }
}
