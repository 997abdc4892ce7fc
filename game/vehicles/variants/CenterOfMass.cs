using Tumble.Physics;

namespace Hurtle;

/// <summary>Stands where the weight of the body above it is.</summary>
public sealed class CenterOfMass : Component
{
    protected override void OnCreated()
    {
        if (Object.InParents<Body>() is { } body)
            body.CentreOfMass = Transform.LocalPosition;
    }
}
