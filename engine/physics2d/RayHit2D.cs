using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics2D;

/// <summary>What a ray met.</summary>
/// <param name="Normal">Away from the collider.</param>
/// <param name="Distance">Metres from the start.</param>
public readonly record struct RayHit2D(Collider2D Collider, Vector2 Point, Vector2 Normal, float Distance)
{
    /// <summary>The object that has the collider.</summary>
    public SceneObject Object => Collider.Object;
}
