using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics2D;

// As in 3D: implemented by components. Triggers are told to the objects of both colliders and of their bodies; contacts to the object of
// each body, or of a collider without one. A disabled component hears them, an inactive object doesn't.

/// <summary>A collider came into a trigger: this one's, or this one into the other's.</summary>
public interface ITriggerEntered2D
{
    void OnTriggerEntered(Collider2D other);
}

/// <summary>In every physics step while a collider is in the trigger.</summary>
public interface ITriggerStayed2D
{
    void OnTriggerStayed(Collider2D other);
}

/// <summary>A collider left the trigger. It may have been switched off or destroyed: then it reads as absent.</summary>
public interface ITriggerLeft2D
{
    void OnTriggerLeft(Collider2D other);
}

/// <summary>Two colliders began to touch.</summary>
public interface IContactEntered2D
{
    void OnContactEntered(Contact2D contact);
}

/// <summary>In every physics step while two colliders touch.</summary>
public interface IContactStayed2D
{
    void OnContactStayed(Contact2D contact);
}

/// <summary>Two colliders touch no more. The other one may have been switched off or destroyed: then it reads as absent.</summary>
public interface IContactLeft2D
{
    void OnContactLeft(Contact2D contact);
}

/// <summary>A joint of this object, or of one that it holds, broke. It is destroyed after this.</summary>
public interface IJointBroke2D
{
    void OnJointBroke(Joint2D joint);
}

/// <summary>A kinematic body that a hard hit knocks loose.</summary>
public interface IKnockedLoose2D
{
    /// <summary>
    /// Asked in the midst of a step, before the hit is solved, so nothing may be changed here. With true the body moves by itself from this
    /// instant on, and what hits it throws it in place of stopping at a wall.
    /// </summary>
    /// <param name="velocity">How fast the other one comes, seen from this body.</param>
    bool GivesWay(Collider2D other, Vector2 velocity);
}
