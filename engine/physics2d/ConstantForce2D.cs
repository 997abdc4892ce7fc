using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Physics2D;

/// <summary>Pushes the 2D body of its object in every physics step.</summary>
public sealed class ConstantForce2D : Component
{
    /// <summary>Newtons along the world's axes.</summary>
    [Stored] public Vector2 Force { get; set; }

    protected internal override void OnStep()
    {
        if (Get<Body2D>() is { IsAsleep: false } body)
            body.AddForce(Force);
    }
}
