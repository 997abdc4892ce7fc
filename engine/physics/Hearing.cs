namespace Tumble.Physics;

// Implemented by components. Triggers are told to the objects of both colliders and of their bodies; contacts to the object of each body,
// or of a collider without one. A disabled component hears them, an inactive object doesn't.

/// <summary>A collider came into a trigger: this one's, or this one into the other's.</summary>
public interface ITriggerEntered
{
    void OnTriggerEntered(Collider other);
}

/// <summary>In every physics step while a collider is in the trigger.</summary>
public interface ITriggerStayed
{
    void OnTriggerStayed(Collider other);
}

/// <summary>A collider left the trigger. It may have been switched off or destroyed: then it reads as absent.</summary>
public interface ITriggerLeft
{
    void OnTriggerLeft(Collider other);
}

/// <summary>Two bodies began to touch: once, however many colliders and points they have.</summary>
public interface IContactEntered
{
    void OnContactEntered(Contact contact);
}

/// <summary>In every physics step while two bodies touch.</summary>
public interface IContactStayed
{
    void OnContactStayed(Contact contact);
}

/// <summary>Two bodies touch no more. The other one may have been switched off or destroyed: then it reads as absent.</summary>
public interface IContactLeft
{
    void OnContactLeft(Contact contact);
}
