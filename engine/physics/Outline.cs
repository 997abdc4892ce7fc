using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>A collider's form in its true size, and where it sits in the object that it belongs to.</summary>
sealed class Outline(Collider collider)
{
    Vector3 stretch;

    /// <summary>How large the collider was when it was last measured.</summary>
    public Vector3 Scale { get; private set; }

    /// <summary>The solver's shape around its own centre; none without a mesh, or for a wheel.</summary>
    public RigidBodyShape? Form { get; private set; }

    /// <summary>The form's place in the object.</summary>
    public Pose Local { get; private set; }

    /// <summary>Set when the author's numbers changed.</summary>
    public bool IsOutdated { get; set; } = true;

    /// <summary>Takes size and place anew, seen from the object's pose; says whether they changed.</summary>
    public bool Measure(in Pose from)
    {
        var transform = collider.Transform;
        var size = transform.Scale;
        bool isResized = IsOutdated || Vector3.DistanceSquared(size, Scale) > 1e-9f;
        if (isResized)
        {
            IsOutdated = false;
            Scale = size;
            Form = collider.Shape(size, Form);
        }
        (var centre, var turn, stretch) = collider.Frame(Scale);
        var local = from.ToLocal(Pose.Of(transform).ToWorld(new Pose(centre, turn)));
        if (!isResized && local.IsNear(Local))
            return false;
        Local = local;
        return true;
    }

    /// <summary>The form's place as seen from a frame in the object.</summary>
    public Pose In(in Pose frame) => frame.ToLocal(Local);

    /// <summary>The form's place in the world, if the object is there.</summary>
    public Pose InWorld(in Pose at) => at.ToWorld(Local);

    /// <summary>A shape for the solver that has the form at a place: bare where nothing moves it, which is faster and exact for rays.</summary>
    public RigidBodyShape? At(in Pose place) =>
        Form is null ? null : IsBare(place) ? Form : new TransformedShape(Form, place.Position, Matrix(place.Turn));

    /// <summary>Moves such a shape; false if it takes another one.</summary>
    public bool Move(RigidBodyShape shape, in Pose to)
    {
        if (shape is not TransformedShape moved)
            return shape == Form && IsBare(to);
        if (moved.OriginalShape != Form)
            return false;
        moved.Translation = to.Position;
        moved.Transformation = Matrix(to.Turn);
        return true;
    }

    bool IsBare(in Pose place) => stretch == Vector3.One && place.IsNear(Pose.Origin);

    JMatrix Matrix(Quaternion turn) =>
        stretch == Vector3.One ? JMatrix.CreateFromQuaternion(turn) : JMatrix.CreateFromQuaternion(turn) * JMatrix.CreateScale(stretch);
}
