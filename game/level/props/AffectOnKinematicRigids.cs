using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Marks a body that sets off props, doors and rooms when it touches them, as the vehicle does.</summary>
public sealed class AffectOnKinematicRigids : Component
{
    public Body? rigid { get; private set; }

    protected override void OnCreated() => rigid = Get<Body>();
}
