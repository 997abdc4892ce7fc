using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>Pushes the body of its object in every physics step.</summary>
public sealed class ConstantForce : Component
{
    /// <summary>Newtons along the world's axes.</summary>
    [Stored] public Vector3 Force { get; set => field = Finite.Or(value, field, this); }

    /// <summary>Newtons along the object's own axes.</summary>
    [Stored] public Vector3 LocalForce { get; set => field = Finite.Or(value, field, this); }

    protected internal override void OnStep()
    {
        // A steady force holds nobody awake: what it can't move may sleep under it.
        if (Get<Body>() is { IsAsleep: false } body)
            body.AddForce(Force + Transform.ToWorldDirection(LocalForce));
    }
}
