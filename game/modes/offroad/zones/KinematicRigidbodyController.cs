using Hurtle.Vehicles;
using Talvori.Audio;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>A prop that stands like a rock until the vehicle, or something that wakes props, touches it. From then on it falls as it must.</summary>
public sealed class KinematicRigidbodyController : Component, IContactEntered
{
    public AuthoredEvent OnActiveRigidBodyEvent = new();

    /// <summary>Others that wake together with this one.</summary>
    public List<KinematicRigidbodyController> relatedKinematics = [];

    public bool useOnCollisionEnter = true;

    /// <summary>Once awake, it leaves what it hangs on, and may wake others in its turn, with this chance.</summary>
    public bool unparent, addKinematicRigidbodyActivator;
    public float propabilityAddKRA = 1;

    /// <summary>Keys of the sounds that it makes as it wakes.</summary>
    [SoundKey] public List<string> soundsKeysOnActivateRigidbody = [];
    public float volume = 1;

    Body? rigid;

    public Body? Rigid => rigid ??= Get<Body>();

    public void ActivateRigidBody()
    {
        if (Rigid is not { IsKinematic: true } body)
            return;
        body.IsKinematic = false;
        foreach (var other in relatedKinematics)
            other.OrNull()?.ActivateRigidBody();
        if (unparent)
            Object.SetParent(null);
        if (addKinematicRigidbodyActivator && Dice.Real() <= propabilityAddKRA)
            Object.Add<KinematicRigidbodyActivator>();
        foreach (string key in soundsKeysOnActivateRigidbody)
            if (Core.Audio?.Play(key) is { } source)
                source.Volume = volume;
        OnActiveRigidBodyEvent.Invoke();
    }

    public void OnContactEntered(Contact contact)
    {
        var other = contact.Other;
        if (useOnCollisionEnter && (other.Tag is "Wheel" or "Vehicle" || other.Layer == RearWheelDrive.CarLayerValue || other.Get<KinematicRigidbodyActivator>() is not null))
            ActivateRigidBody();
    }
}

/// <summary>Wakes the props that enter its trigger.</summary>
public sealed class KinematicRigidbodyActivator : Component, ITriggerEntered
{
    public void OnTriggerEntered(Collider other) => other.Object.Get<KinematicRigidbodyController>()?.ActivateRigidBody();
}
