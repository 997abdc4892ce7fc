using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>Lets all bodies with wheels stand and roll on them, and finds the ground below each wheel.</summary>
sealed class Wheels
{
    readonly Simulation simulation;
    readonly List<Actor> cars = [];
    readonly Func<Wheel, Vector3, Vector3, bool> findGround;
    readonly DynamicTree.RayCastFilterPre canCarry;
    readonly DynamicTree.RayCastFilterPost isFromOutside = static hit => hit.Normal != JVector.Zero;
    Placement asking = null!;
    JVector from, way;

    public Wheels(Simulation simulation)
    {
        this.simulation = simulation;
        findGround = FindGround;
        canCarry = proxy => WasInTheWay(proxy) && simulation.Filter.MayCollide(asking, simulation.Shapes[proxy]) && ((RigidBodyShape)proxy).RigidBody != asking.Actor!.Rigid;
    }

    public void Clear() => cars.Clear();

    public void Remove(Actor actor) => cars.Remove(actor);

    /// <summary>The body's wheels are others, or none any more.</summary>
    public void Renew(Actor actor)
    {
        Remove(actor);
        if (actor.Wheels.Length > 0)
            cars.Add(actor);
    }

    public void Drive(float seconds)
    {
        foreach (var car in cars)
            if (car.Rigid.IsActive && !car.Body!.IsKinematic)
                WheelSolver.Drive(ref car.Rigid.Data, car.Body.Mass, car.Wheels, findGround, seconds);
    }

    /// <summary>
    /// As the step began. The solver looks for shapes in boxes that it widens by chance, another one in each process: what flies past a wheel would
    /// now be found in them and now not, and the same run would end elsewhere.
    /// </summary>
    bool WasInTheWay(IDynamicTreeProxy shape) => shape.WorldBoundingBox.RayIntersect(from, way);

    bool FindGround(Wheel wheel, Vector3 top, Vector3 bottom) =>
        Cast(wheel, top, bottom, default) || Cast(wheel, top, bottom, Casts.Hair);

    bool Cast(Wheel wheel, Vector3 top, Vector3 bottom, Vector3 aside)
    {
        asking = wheel.placement!;
        float length = Vector3.Distance(top, bottom);
        var down = (bottom - top) / length;
        (from, way) = (top + aside, down);
        if (!simulation.World.DynamicTree.RayCast(from, way, length, canCarry, isFromOutside, out var met, out var normal, out float distance))
            return false;
        wheel.point = top + down * distance;
        wheel.normal = Vector3.Normalize(normal);
        wheel.ground = simulation.Shapes[met!];
        return true;
    }
}
