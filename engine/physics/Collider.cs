using System.Numerics;
using Jitter2.Collision.Shapes;
using Tumble.Drawing;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>
/// The outline of an object for physics. It belongs to the nearest <see cref="Physics.Body"/> upwards; without one it is still ground.
/// It follows its transform and scale.
/// </summary>
public abstract class Collider : Component
{
    HashSet<Collider>? ignored;

    /// <summary>Where it is in the solver; none while it is switched off.</summary>
    internal Placement? Placement { get; set; }

    /// <summary>Stops nothing, but tells what enters and leaves it.</summary>
    [Stored] public bool IsTrigger { get; set { if (field != value) { field = value; Placement?.Renew(); } } }

    /// <summary>Without one: <see cref="Physics.Grip.Default"/>.</summary>
    [Stored] public Grip? Grip { get; set { field = value; Placement?.ChangeGrip(); } }

    /// <summary>The nearest body upwards that is switched on, or none.</summary>
    public Body? Body => Placement is { IsSettled: true } placement ? placement.Actor?.Body : FindBody();

    /// <summary>A box along the world's axes that holds the whole shape.</summary>
    public Bounds WorldBounds
    {
        get
        {
            var (centre, turn, half) = Box();
            var m = Matrix4x4.CreateFromQuaternion(turn);
            var reach = new Vector3(
                MathF.Abs(m.M11) * half.X + MathF.Abs(m.M21) * half.Y + MathF.Abs(m.M31) * half.Z,
                MathF.Abs(m.M12) * half.X + MathF.Abs(m.M22) * half.Y + MathF.Abs(m.M32) * half.Z,
                MathF.Abs(m.M13) * half.X + MathF.Abs(m.M23) * half.Y + MathF.Abs(m.M33) * half.Z);
            return new Bounds(centre - reach, centre + reach);
        }
    }

    /// <summary>The point of the shape that is nearest to a point of the world; that point itself if it lies inside.</summary>
    public abstract Vector3 ClosestPoint(Vector3 point);

    /// <summary>Casts a ray at this collider alone. One that starts inside doesn't meet it.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity)
    {
        hit = default;
        PhysicsWorld.Simulation.TakeIn();
        return Placement is { } placement && PhysicsWorld.Simulation.Casts.Ray(placement, origin, direction, length, out hit);
    }

    internal bool Ignores(Collider other) => ignored is not null && ignored.Contains(other);

    internal bool Ignore(Collider other, bool ignore) => ignore ? (ignored ??= []).Add(other) : ignored is not null && ignored.Remove(other);

    internal Body? FindBody()
    {
        for (SceneObject? o = Object; o is not null; o = o.Parent)
            if (o.Get<Body>() is { IsOn: true } body)
                return body;
        return null;
    }

    /// <summary>Whether it becomes one surface with its neighbours, as long as it is still ground.</summary>
    internal virtual bool Welds => false;

    /// <summary>The shape around its own centre, or none. An earlier one is resized and given back where that works.</summary>
    internal abstract RigidBodyShape? Shape(Vector3 scale, RigidBodyShape? earlier);

    /// <summary>Where the shape's centre is in the object, how it is turned there, and by what it is stretched.</summary>
    internal abstract (Vector3 Centre, Quaternion Turn, Vector3 Stretch) Frame(Vector3 scale);

    /// <summary>A box in the world that holds the shape: centre, turn and half its size.</summary>
    private protected abstract (Vector3 Centre, Quaternion Turn, Vector3 Half) Box();

    protected internal override void OnEnabled() => PhysicsWorld.Simulation.Members.Add(this);
    protected internal override void OnDisabled() => PhysicsWorld.Simulation.Members.Remove(this);
}
