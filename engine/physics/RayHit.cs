using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>What a ray or a sweep met.</summary>
/// <param name="Normal">Away from the collider; zero where a sweep began inside it.</param>
/// <param name="Distance">Metres from the start; 0 where a sweep began inside.</param>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public Body? Body => Collider.Body;

    /// <summary>The object that has the collider.</summary>
    public SceneObject Object => Collider.Object;
}
