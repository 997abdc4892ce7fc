using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Stands where the weight of the body above it is.</summary>
public sealed class CenterOfMass : Component
{
    protected override void OnCreated()
    {
        if (Object.InParents<Body>() is { } body)
            body.CentreOfMass = Transform.LocalPosition;
    }
}
