using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>How a collider grips and bounces. Where two touch, the mean of both counts. Assign another one to change a collider.</summary>
public sealed class Grip
{
    /// <summary>What colliders without one have.</summary>
    public static readonly Grip Default = new();

    /// <summary>0 is ice, 0.6 wood on tarmac, 1 and more rubber.</summary>
    [Stored] public float Friction { get; set => field = Finite.Or(value, field); } = 0.6f;

    /// <summary>0 stays down, 1 comes back as fast as it came.</summary>
    [Stored] public float Bounciness { get; set => field = Finite.Or(value, field); }
}
