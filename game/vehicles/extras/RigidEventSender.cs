using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Tells of its body's contacts collider by collider. All of these are silent until a vehicle that has jumped can be damaged.</summary>
public sealed class RigidEventSender : Component, IContactEntered, IContactStayed, IContactLeft
{
    public delegate void OnCollisionDelegate(Collider collider);

    public event OnCollisionDelegate? OnCollisionEnterEvent, OnCollisionStayEvent, OnCollisionExitEvent;

    /// <summary>Whether any of them tells anything.</summary>
    public static bool AllowSendEvents { get; set; } = true;

    readonly List<Collider> collisionColliders = new(100);

    public void OnContactEntered(Contact contact) => Tell(contact, OnCollisionEnterEvent);
    public void OnContactStayed(Contact contact) => Tell(contact, OnCollisionStayEvent);
    public void OnContactLeft(Contact contact) => Tell(contact, OnCollisionExitEvent);

    void Tell(in Contact contact, OnCollisionDelegate? listeners)
    {
        if (!AllowSendEvents || listeners is null)
            return;
        GrabColliders(contact);
        foreach (var collider in collisionColliders)
            listeners(collider);
    }

    /// <summary>Gathers all colliders that touch, each once, the other's first.</summary>
    public void GrabColliders(in Contact contact)
    {
        collisionColliders.Clear();
        foreach (var point in contact.Points)
        {
            Note(point.Other);
            Note(point.Own);
        }
        if (contact.Points.Length > 0)
            return;
        Note(contact.OtherCollider);   // as it ends it has no points left
        Note(contact.OwnCollider);
    }

    void Note(Collider collider)
    {
        if (Alive(collider) && !collisionColliders.Contains(collider))
            collisionColliders.Add(collider);
    }

    internal static void Reset() => AllowSendEvents = true;
}
