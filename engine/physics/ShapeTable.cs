using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Tumble.Physics;

/// <summary>Finds the collider behind a shape by the number that the solver gave it. Numbers only grow, so a plain array does.</summary>
sealed class ShapeTable
{
    Placement?[] byNumber = new Placement?[4096];
    ulong first;

    /// <param name="next">A number below all that will come.</param>
    public void Reset(ulong next)
    {
        Array.Clear(byNumber);
        first = next;
    }

    public Placement this[ulong number] => byNumber[number - first]!;
    public Placement this[IDynamicTreeProxy shape] => this[((RigidBodyShape)shape).ShapeId];

    public void Add(RigidBodyShape shape, Placement owner)
    {
        ulong index = shape.ShapeId - first;
        if (index >= (ulong)byNumber.Length)
            Array.Resize(ref byNumber, (int)Math.Max(index + 1, (ulong)byNumber.Length * 2));
        byNumber[index] = owner;
    }

    public void Remove(RigidBodyShape shape) => byNumber[shape.ShapeId - first] = null;
}
