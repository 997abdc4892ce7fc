using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Solid, and gives the vehicle that touches it a push, once; or keeps it from moving sideways as long as it touches.</summary>
public sealed class AffectOnCarVelocity : Component, IContactEntered, IContactStayed
{
    /// <summary>Adds this speed to the vehicle, in m/s along the world's axes, so many times.</summary>
    public bool addVelocity;
    public Vector3 velocityToAdd;
    public float velocityToAddMultiplier = 1;

    /// <summary>Something that moves, and stops as the push is given.</summary>
    public MoveObject? moveObjectToStop;

    /// <summary>Keeps the vehicle's speed to the right as it is.</summary>
    public bool setVelocityX;
    public float velocityXToSet;

    /// <summary>The share of its way that a mover loses in a second.</summary>
    const float MoverStops = 4;

    bool velocityAdded;

    public void OnContactEntered(Contact contact)
    {
        if (velocityAdded || BodyOf(contact) is not { } body)
            return;
        if (!addVelocity)
        {
            HoldSideways(body);
            return;
        }
        body.Velocity += velocityToAdd * velocityToAddMultiplier;
        velocityAdded = true;
        moveObjectToStop.OrNull()?.Stop(MoverStops);
    }

    public void OnContactStayed(Contact contact)
    {
        if (setVelocityX && BodyOf(contact) is { } body)
            HoldSideways(body);
    }

    void HoldSideways(Body body)
    {
        if (setVelocityX)
            body.Velocity = body.Velocity with { X = velocityXToSet };
    }

    static Body? BodyOf(Contact contact) => contact.Other.InParents<IPlayed>()?.Body;
}
