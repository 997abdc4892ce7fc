using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>
/// A collider's place in the solver: as a part of an <see cref="Physics.Actor"/>, in a <see cref="Weld"/> of still ground, or, for a
/// trigger, among the <see cref="Sensors"/>. Notices when its transform, its layer or its settings changed.
/// </summary>
sealed class Placement(Simulation simulation, Collider collider) : IMeeting
{
    static readonly RigidBodyShape[] None = [];

    int seenWrite;
    bool isWelded;
    float reach;

    /// <summary>Has its role. Until then nobody meets it.</summary>
    public bool IsSettled { get; private set; }

    public Collider Collider => collider;
    public bool IsOn => collider.IsOn;
    public Outline Outline { get; } = new(collider);

    /// <summary>What it is part of. Welded ground has none, nor has a trigger without a body.</summary>
    public Actor? Actor { get; private set; }

    public int Id { get; } = Simulation.NextId();

    /// <summary>Who touches, as contacts count it: the body, or without one the collider itself.</summary>
    public int Party => Actor is { Body: not null } actor ? actor.Id : Id;

    public int Layer { get; private set; } = collider.Object.Layer;

    public bool IsSensor { get; private set; }

    /// <summary>The collider's shapes in the solver: one, or each triangle of a surface.</summary>
    public RigidBodyShape[] Shapes { get; private set; } = None;

    /// <summary>How far its solid form gets from the body's centre.</summary>
    public float Reach
    {
        get
        {
            if (reach > 0 || Shapes is not [var shape])
                return reach;
            shape.CalculateBoundingBox(JQuaternion.Identity, JVector.Zero, out var box);
            return reach = JVector.Max(JVector.Abs(box.Min), JVector.Abs(box.Max)).Length();
        }
    }

    /// <summary>The last step in which it moved or changed.</summary>
    public int StirredAt { get; set; }

    Pose Origin => Pose.Of(Actor?.Transform ?? collider.Transform);

    /// <summary>Finds the body that the collider belongs to, and takes its role there.</summary>
    public void Settle()
    {
        IsSettled = true;
        IsSensor = collider.IsTrigger;
        seenWrite = collider.Transform.NewestWrite;
        Actor = collider.FindBody()?.Actor;
        if (Actor is null && !IsSensor)
            Actor = new Actor(simulation, collider.Transform, null);
        Actor?.Add(this);
        Outline.Measure(Origin);
        if (IsSensor)
            FollowObject();
        simulation.Sensors.Stir(this);
    }

    /// <summary>Becomes part of a surface made of many colliders.</summary>
    public void Settle(RigidBody weld, RigidBodyShape[] triangles)
    {
        IsSettled = isWelded = true;
        seenWrite = collider.Transform.NewestWrite;
        Show(triangles, weld);
        simulation.Sensors.Stir(this);
    }

    /// <summary>Leaves the solver until it is settled anew.</summary>
    public void Leave()
    {
        Show(None, null);
        Actor?.Remove(this);
        Actor = null;
        Outline.IsOutdated = true;
        IsSettled = isWelded = false;
    }

    /// <summary>What decides its role changed: leaves, to be settled anew.</summary>
    public void Renew()
    {
        Leave();
        simulation.Members.Unsettled(this);
    }

    /// <summary>Makes the shapes anew, after the author's numbers changed.</summary>
    public void Reshape()
    {
        Outline.IsOutdated = true;
        seenWrite = -1;
        simulation.Members.HasNews = true;
    }

    /// <summary>Whom it may meet changed.</summary>
    public void MeetAnew()
    {
        Actor?.ForgetTouches();
        if (IsSettled)
            simulation.Sensors.Stir(this);
    }

    public Grip Grip => collider.Grip ?? Grip.Default;

    /// <summary>Gives the collider another grip from now on.</summary>
    public void ChangeGrip()
    {
        if (Shapes is [{ RigidBody: { } body }, ..])
            foreach (var touch in body.Contacts)
                simulation.Touches.SetGrip(touch);
    }

    public void NoticeChanges()
    {
        if (Layer != collider.Object.Layer)
        {
            Layer = collider.Object.Layer;
            MeetAnew();
        }
        int write = collider.Transform.NewestWrite;
        if (write == seenWrite)
            return;
        seenWrite = write;
        if (isWelded || BelongsElsewhere)
        {
            Leave();
            Settle();
        }
        else if (Outline.Measure(Origin) && Actor is not null)
        {
            Actor.MarkIncomplete();
        }
        if (IsSensor)
            FollowObject();
    }

    /// <summary>Whether another body is the nearest by now.</summary>
    public bool BelongsElsewhere => !ReferenceEquals(collider.FindBody()?.Actor, Actor is { Body: not null } ? Actor : null);

    /// <summary>Moves a trigger to where its object is.</summary>
    public void FollowObject()
    {
        Put(Outline.InWorld(Origin), null);
        simulation.Sensors.Stir(this);
    }

    /// <summary>The mesh that is in the solver triangle by triangle, and its size.</summary>
    public (Drawing.Mesh Mesh, Vector3 Scale)? Surface => !IsSensor && collider is MeshCollider { IsSurface: true, Mesh: { } mesh } ? (mesh, Outline.Scale) : null;

    /// <summary>Puts a solid form into the actor's body, whose frame in the object is given.</summary>
    public void FillIn(RigidBody body, in Pose frame)
    {
        if (IsSensor)
            return;
        if (Surface is var (mesh, scale))
            Show([.. TriangleShape.CreateAllShapes(MeshShapes.Surface(mesh, scale))], body);
        else
            Put(Outline.In(frame), body);
    }

    static void Take(RigidBodyShape[] shapes, RigidBody from)
    {
        Waking.WakeAround(from);
        from.RemoveShapes(shapes, MassInertiaUpdateMode.Preserve);
    }

    void Put(in Pose place, RigidBody? body)
    {
        reach = 0;
        if (Shapes is [var present] && Outline.Move(present, place))
            TreeOf(present).Update(present);
        else
            Show(Outline.At(place) is { } shape ? [shape] : None, body);
    }

    DynamicTree TreeOf(RigidBodyShape shape) => shape.RigidBody is null ? simulation.Sensors.Tree : simulation.World.DynamicTree;

    void Show(RigidBodyShape[] shapes, RigidBody? body)
    {
        foreach (var old in Shapes)
            simulation.Shapes.Remove(old);
        if (Shapes is [{ RigidBody: null } sensor])
            simulation.Sensors.Tree.RemoveProxy(sensor);
        else if (Shapes.Length > 0)
            Take(Shapes, Shapes[0].RigidBody);
        Shapes = shapes;
        foreach (var shape in shapes)
            simulation.Shapes.Add(shape, this);
        if (body is not null)
            body.AddShapes(shapes, MassInertiaUpdateMode.Preserve);
        else if (shapes.Length > 0)
            simulation.Sensors.Tree.AddProxy(shapes[0], active: false);
    }
}
