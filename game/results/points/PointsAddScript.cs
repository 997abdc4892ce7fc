using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Results;

/// <summary>Pays the player for the first time that his vehicle touches this object, instead of the usual points for a hit.</summary>
public sealed class PointsAddScript : Component, ITriggerEntered, IContactEntered
{
    public const string hitPointAdded = "hitPointAdded";

    /// <summary>Coins from the first number up to, but without, the second.</summary>
    public int[] pointsToAdd = [1000, 1501];

    /// <summary>His driver's touch pays as well.</summary>
    public bool driverToo;

    bool pointsAdded;

    protected override void OnCreated()
    {
        pointsAdded = pointsToAdd is not [> 0, > 0];
        if (pointsAdded)
            return;
        foreach (var collider in Object.AllInChildren<Collider>(inactiveToo: true))
            collider.Object.Tag = hitPointAdded;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (Counts(other.Object))
            Award(other.Transform.Position);
    }

    public void OnContactEntered(Contact contact)
    {
        if (Counts(contact.Other))
            Award(contact.Points.Length > 0 ? contact.Points[0].Point : contact.Other.Transform.Position);
    }

    bool Counts(SceneObject o) =>
        o.Layer == RearWheelDrive.CarLayerValue || driverToo && (o.Layer == RearWheelDrive.Ragdoll0LayerValue || o.Layer == RearWheelDrive.Ragdoll1LayerValue);

    void Award(Vector3 position)
    {
        if (pointsAdded)
            return;
        pointsAdded = true;
        PointsManager.Instance?.ShowHitNotification(position, Dice.Whole(pointsToAdd[0], pointsToAdd[1]));
    }
}
