using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Vector2 = System.Numerics.Vector2;
using Vector3 = System.Numerics.Vector3;

namespace Tumble.Physics2D;

/// <summary>
/// The outline of an object for 2D physics, in its plane of x and y. It belongs to the nearest <see cref="Body2D"/> upwards; without one it
/// is still ground. It follows its transform and scale.
/// </summary>
public abstract class Collider2D : Component, IMeeting
{
    static int lastId;
    readonly int id = ++lastId;
    readonly List<Fixture> fixtures = [];
    HashSet<Collider2D>? ignored;
    int seenWrite, seenBodyWrite, seenLayer;
    Vector3 seenScale;
    bool isSettled;

    /// <summary>Says in which order two that meet hear of it.</summary>
    internal int Id => id;

    /// <summary>The body that it is a part of in the solver.</summary>
    internal Actor2D? Owner { get; private set; }

    internal List<Fixture> Fixtures => fixtures;

    /// <summary>Stops nothing, but tells what enters and leaves it.</summary>
    [Stored] public bool IsTrigger { get; set { if (field != value) { field = value; Leave(); } } }

    /// <summary>Without one: <see cref="Grip.Default"/>. Where two touch, what counts lies between them: the root of their product.</summary>
    [Stored] public Grip? Grip { get; set { field = value; ChangeGrip(); } }

    /// <summary>Metres in the object.</summary>
    [Stored] public Vector3 Offset { get; set { field = value; Leave(); } }

    /// <summary>The nearest body upwards that is switched on, or none.</summary>
    public Body2D? Body => isSettled ? Owner?.Body : FindBody();

    internal static Collider2D Of(Fixture part) => (Collider2D)part.Tag;

    internal bool Ignores(Collider2D other) => ignored is not null && ignored.Contains(other);

    internal void Ignore(Collider2D other, bool ignore)
    {
        if (ignore)
            (ignored ??= []).Add(other);
        else
            ignored?.Remove(other);
        MeetAnew();
    }

    /// <summary>Adds the forms that make it up.</summary>
    /// <param name="place">Where a point of the object lies in its body.</param>
    private protected abstract void AddShapes(List<Shape> to, Func<Vector3, Vector2> place);

    Body2D? FindBody()
    {
        for (SceneObject? o = Object; o is not null; o = o.Parent)
            if (o.Get<Body2D>() is { IsOn: true } body)
                return body;
        return null;
    }

    /// <param name="hasOtherBodies">A body came: it may be the nearest by now.</param>
    internal void NoticeChanges(bool hasOtherBodies)
    {
        if (isSettled && (HasMovedInBody || hasOtherBodies && !ReferenceEquals(FindBody()?.Actor, Owner)))
            Leave();
        if (!isSettled)
            Settle();
        else if (seenLayer != Object.Layer)
            MeetAnew();
        seenLayer = Object.Layer;
    }

    bool HasMovedInBody
    {
        get
        {
            if (seenWrite != NewestWrite())
                return true;
            if (Owner is null || seenBodyWrite == Owner.Body.Transform.OwnVersion)
                return false;
            seenBodyWrite = Owner.Body.Transform.OwnVersion;
            return seenScale != Owner.Body.Transform.LocalScale;
        }
    }

    /// <summary>The last write to its own transform or to one between it and its body.</summary>
    int NewestWrite()
    {
        int newest = 0;
        for (SceneObject? o = Object; o is not null && !ReferenceEquals(o, Owner?.Body.Object); o = o.Parent)
            newest = Math.Max(newest, o.Transform.OwnVersion);
        return newest;
    }

    void Settle()
    {
        isSettled = true;
        Owner = FindBody()?.Actor;
        var frame = Owner is null ? default : Pose2D.Of(Owner.Body.Transform);
        seenWrite = NewestWrite();
        if (Owner is not null)
            (seenBodyWrite, seenScale) = (Owner.Body.Transform.OwnVersion, Owner.Body.Transform.LocalScale);
        shapes.Clear();
        AddShapes(shapes, local => frame.ToLocal(Transform.ToWorld(local + Offset).Flat()));
        foreach (var shape in shapes)
        {
            var part = new Fixture(shape) { Tag = this, IsSensor = IsTrigger };
            fixtures.Add(part);
            (Owner?.Solid ?? PhysicsWorld2D.Simulation.Ground).Add(part);
        }
        ChangeGrip();
        Owner?.MarkIncomplete();
    }

    static readonly List<Shape> shapes = [];

    /// <summary>Leaves the solver until it next looks.</summary>
    internal void Leave()
    {
        foreach (var part in fixtures)
            part.Body.Remove(part);
        Owner?.MarkIncomplete();
        Forget();
    }

    internal void Forget()
    {
        fixtures.Clear();
        Owner = null;
        isSettled = false;
    }

    void ChangeGrip()
    {
        var grip = Grip ?? Grip.Default;
        foreach (var part in fixtures)
        {
            (part.Friction, part.Restitution) = (grip.Friction, grip.Bounciness);
            for (var edge = part.Body.ContactList; edge is not null; edge = edge.Next)
            {
                edge.Contact.ResetFriction();
                edge.Contact.ResetRestitution();
            }
        }
    }

    /// <summary>Whom it may meet changed.</summary>
    internal void MeetAnew()
    {
        foreach (var part in fixtures)
            part.CollisionGroup = (short)(part.CollisionGroup ^ MeetAgain);
    }

    /// <summary>The solver asks again about all that is near when this number changes. It means nothing else here.</summary>
    const short MeetAgain = 1;

    /// <summary>The outline around some points; none where they lie in one line.</summary>
    private protected static void AddHull(List<Shape> to, params Vector2[] points)
    {
        Array.Sort(points, static (a, b) => a.X != b.X ? a.X.CompareTo(b.X) : a.Y.CompareTo(b.Y));
        var hull = new Vertices(points.Length);
        for (int side = 0; side < 2; side++, Array.Reverse(points))
        {
            int first = hull.Count;
            foreach (var point in points)
            {
                while (hull.Count > first + 1 && !TurnsLeft(hull[^2].FromSolver(), hull[^1].FromSolver(), point))
                    hull.RemoveAt(hull.Count - 1);
                hull.Add(point.ForSolver());
            }
            hull.RemoveAt(hull.Count - 1);   // the other side begins with it
        }
        if (hull.Count >= 3 && hull.GetArea() > 1e-5f)
            to.Add(new PolygonShape(hull, 1));
    }

    static bool TurnsLeft(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X) > 1e-6f;

    private protected static CircleShape Circle(Vector2 centre, float radius) => new(MathF.Max(radius, 0.001f), 1) { Position = centre.ForSolver() };

    protected internal override void OnEnabled() => PhysicsWorld2D.Simulation.Members.Colliders.Add(this);

    protected internal override void OnDisabled()
    {
        PhysicsWorld2D.Simulation.Members.Colliders.Remove(this);
        Leave();
    }
}
