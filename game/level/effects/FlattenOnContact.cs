using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A prop that is slowly squashed once something has hit it.</summary>
public sealed class FlattenOnContact : Component, IContactEntered
{
    public bool flattenObjectOnCollision;

    /// <summary>Seconds until it is flat.</summary>
    public float flattenTime = 2;

    /// <summary>1 for each axis that gets shorter, and what is left of it.</summary>
    public Vector3 flattenAxis = Vector3.UnitY;
    public float flattenFactor = 0.5f;

    /// <summary>Layers of what can squash it.</summary>
    public LayerMask collLayerMask;

    Vector3 startingScale, minScale;
    float collisionTime;
    bool isCollision;

    public void OnContactEntered(Contact contact)
    {
        if (isCollision || !collLayerMask.Contains(contact.Other.Layer))
            return;
        isCollision = true;
        startingScale = Transform.LocalScale;
        minScale = startingScale * flattenFactor;
    }

    protected override void OnFrame()
    {
        if (!isCollision || !flattenObjectOnCollision || collisionTime > flattenTime)
            return;
        collisionTime += Clock.Delta;
        var flat = Ease.Mix(startingScale, minScale, flattenTime > 0 ? collisionTime / flattenTime : 1);
        Transform.LocalScale = new Vector3(
            flattenAxis.X == 1 ? flat.X : startingScale.X, flattenAxis.Y == 1 ? flat.Y : startingScale.Y, flattenAxis.Z == 1 ? flat.Z : startingScale.Z);
    }
}
