using Hurtle.Audio;
using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>How a prop flies off, sounds, looks and pays.</summary>
public sealed partial class KinematicRigid
{
    /// <summary>Radians a second that a spun prop may turn.</summary>
    const float MostSpin = 16;

    static float nextSoundTime, soundInterval = 0.66f;

    /// <summary>The prop flies along its own axis, so many m/s faster.</summary>
    public bool addForwardVelocity;
    public float forwardVelocityFactor = 15;

    /// <summary>The prop takes this share of the vehicle's speed. That counts if it doesn't fly along its axis.</summary>
    public bool addCarVelocity = true;
    public float addCarVelocityMultiplier = 0.625f;

    /// <summary>The prop is pushed for one physics step, in m/s² along its own axes. That counts if neither of the others does.</summary>
    public bool addCustomLocalVelocity;
    public Vector3 customLocalVelocity = new(0, 0, 555), customLocalAngularMinVelocity = new(4, -1, -3), customLocalAngularMaxVelocity = new(6, 1, 3);

    /// <summary>The prop spins as it flies off: in radians a second, the same each time or between two values.</summary>
    public bool addTorque, useTorqueRandom;
    public Vector3 torqueAfterCollision, torqueAfterCollisionMax;

    /// <summary>A sound is heard, one of these, after a delay between two numbers of seconds. Props that go off together share one.</summary>
    public bool playSound = true;
    public SfxManager.ClipType[] playSoundClips = [SfxManager.ClipType.szlabanCrack, SfxManager.ClipType.woodBreak1, SfxManager.ClipType.woodBreak2];
    public Vector2 playSoundDelay;

    /// <summary>How loud they are, 0 to 1.</summary>
    public float playSoundVolume = 1;

    /// <summary>An effect shows where something comes in, in its own colour or in this one.</summary>
    public bool showTriggerEnterParticles, setParticleColor;
    public ParticleController.Type triggerEnterParticles;
    public Colour particleColor = Colour.Clear;

    /// <summary>What the hit pays: the first number, or up to just below the second. Nothing if one of them is 0.</summary>
    public int[] pointsToAdd = [0, 0];

    bool pointsAdded;

    bool Pays => pointsToAdd is [> 0, > 0];

    void Throw(Body body)
    {
        if (addTorque)
        {
            body.MaxAngularSpeed = MostSpin;
            body.AddTorque(useTorqueRandom ? Dice.Real(torqueAfterCollision, torqueAfterCollisionMax) : torqueAfterCollision, ForceMode.VelocityChange);
        }
        if (addForwardVelocity)
            body.AddForce(Transform.Forward * forwardVelocityFactor, ForceMode.VelocityChange);
        else if (addCarVelocity)
        {
            body.Velocity = (Played.Current?.Velocity ?? default) * (Dice.Real(0.875f, 1.125f) * addCarVelocityMultiplier);
            body.AngularVelocity = (Played.Current?.Body.OrNull()?.AngularVelocity ?? default) * Dice.Real(0.15f, 0.3f);
        }
        else if (addCustomLocalVelocity)
        {
            body.AddLocalForce(customLocalVelocity * Dice.Real(0.875f, 1.125f), ForceMode.Acceleration);
            body.AddLocalTorque(Dice.Real(customLocalAngularMinVelocity, customLocalAngularMaxVelocity), ForceMode.Acceleration);
        }
    }

    void PlaySound()
    {
        if (!playSound || playSoundClips.Length == 0 || Clock.Now <= nextSoundTime)
            return;
        nextSoundTime = Clock.Now + soundInterval;
        SfxManager.Instance?.PlaySound(Dice.Pick(playSoundClips), playSoundVolume, Dice.Real(0.85f, 1.15f), Dice.Real(playSoundDelay.X, playSoundDelay.Y));
    }

    void ShowParticles()
    {
        if (showTriggerEnterParticles)
            ParticleController.Instance?.ShowParticle(Transform.Position, triggerEnterParticles, setParticleColor ? particleColor : null);
    }

    /// <summary>Pays for the hit. Only the first one counts.</summary>
    public void AddPoints(Vector3 position)
    {
        if (pointsAdded || !Pays)
            return;
        pointsAdded = true;
        var place = collTab.Count > 0 ? collTab[0].ClosestPoint(position) : position;
        PointsManager.Instance?.ShowHitNotification(place, Dice.Whole(pointsToAdd[0], pointsToAdd[1]));
    }

    internal static void Reset() => nextSoundTime = 0;
}
