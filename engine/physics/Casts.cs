using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Tumble.Maths;

namespace Tumble.Physics;

/// <summary>Rays, sweeps and searches through solid things and triggers. Allocates nothing.</summary>
sealed class Casts
{
    const float SmallestBall = 0.001f;

    /// <summary>A ray on the common edge of two triangles meets neither; one so many metres beside it does.</summary>
    public static readonly Vector3 Hair = new(0.0002f, 0.0001f, 0.00015f);

    /// <summary>Metres that such a hit must be nearer to count: else both rays met the same.</summary>
    const float Gap = 0.001f;

    static readonly Comparison<RayHit> Nearest = static (a, b) => a.Distance.CompareTo(b.Distance);

    readonly Simulation simulation;
    readonly DynamicTree.RayCastFilterPre isAimedAt;
    readonly DynamicTree.RayCastFilterPost isFromOutside, collectRay;
    readonly DynamicTree.SweepCastFilterPre isAimedAtBySweep;
    readonly DynamicTree.SweepCastFilterPost collectSweep;
    readonly List<IDynamicTreeProxy> near = [];

    // Of the cast under way.
    int mask;
    Vector3 from, along;
    List<RayHit> hits = [];
    int firstHit;

    public Casts(Simulation simulation)
    {
        this.simulation = simulation;
        isAimedAt = IsAimedAt;
        isAimedAtBySweep = IsAimedAt;
        isFromOutside = static hit => hit.Normal != JVector.Zero;
        collectRay = hit =>
        {
            if (hit.Normal != JVector.Zero)
                Keep(hit.Entity!, from + along * hit.Lambda, hit.Normal, hit.Lambda);
            return false;
        };
        collectSweep = hit =>
        {
            Keep(hit.Entity!, hit.PointB, -hit.Normal, hit.Lambda);   // a sweep's points into what it meets
            return false;
        };
    }

    public bool Ray(Vector3 origin, Vector3 direction, float length, int layers, bool triggersToo, out RayHit hit)
    {
        hit = default;
        if (!Aim(origin, direction, layers))
            return false;
        bool isMet = Ray(simulation.World.DynamicTree, default, length, ref hit);
        isMet |= Ray(simulation.World.DynamicTree, Hair, isMet ? hit.Distance - Gap : length, ref hit);
        isMet |= triggersToo && Ray(simulation.Sensors.Tree, default, isMet ? hit.Distance : length, ref hit);
        return isMet;
    }

    bool Ray(DynamicTree tree, Vector3 aside, float length, ref RayHit hit)
    {
        if (!tree.RayCast(from + aside, along, length, isAimedAt, isFromOutside, out var met, out var normal, out float distance))
            return false;
        hit = new RayHit(ColliderOf(met!), from + along * distance, Vectors.Unit(normal), distance);
        return true;
    }

    /// <summary>Adds every collider on the way, the nearest first, each once.</summary>
    public int RayAll(Vector3 origin, Vector3 direction, List<RayHit> found, float length, int layers, bool triggersToo)
    {
        if (!Aim(origin, direction, layers))
            return 0;
        Begin(found);
        simulation.World.DynamicTree.RayCast(from, along, length, isAimedAt, collectRay, out _, out _, out _);
        simulation.World.DynamicTree.RayCast(from + Hair, along, length, isAimedAt, collectRay, out _, out _, out _);
        if (triggersToo)
            simulation.Sensors.Tree.RayCast(from, along, length, isAimedAt, collectRay, out _, out _, out _);
        return Finish(found);
    }

    /// <summary>
    /// What a ball meets on its way. What it touches at the start counts too, at distance 0; without a direction, only that counts.
    /// </summary>
    public int SphereAll(Vector3 origin, float radius, Vector3 direction, List<RayHit> found, float length, int layers, bool triggersToo)
    {
        Begin(found);
        radius = MathF.Max(radius, SmallestBall);
        if (Aim(origin, direction, layers) && length > 0)
        {
            Sweep(simulation.World.DynamicTree, radius, length);
            if (triggersToo)
                Sweep(simulation.Sensors.Tree, radius, length);
        }
        else
        {
            mask = layers;
            FindNear(origin, radius, triggersToo);
            foreach (var proxy in near)
                Keep(proxy, origin, default, 0);
        }
        return Finish(found);
    }

    void Sweep(DynamicTree tree, float radius, float length) =>
        tree.SweepCastSphere(radius, from, along, MathF.Min(length, float.MaxValue), isAimedAtBySweep, collectSweep, out _, out _, out _, out _, out _);

    /// <summary>Adds every collider that reaches into a ball, each once.</summary>
    public int Sphere(Vector3 centre, float radius, List<Collider> found, int layers, bool triggersToo)
    {
        mask = layers;
        FindNear(centre, MathF.Max(radius, SmallestBall), triggersToo);
        int before = found.Count;
        foreach (var proxy in near)
        {
            var collider = ColliderOf(proxy);
            if (found.IndexOf(collider, before) < 0)
                found.Add(collider);
        }
        return found.Count - before;
    }

    void FindNear(Vector3 centre, float radius, bool triggersToo)
    {
        near.Clear();
        var box = new JBoundingBox(centre - new Vector3(radius), centre + new Vector3(radius));
        simulation.World.DynamicTree.Query(near, box);
        if (triggersToo)
            simulation.Sensors.Tree.Query(near, box);
        var ball = SupportPrimitives.CreateSphere(radius);
        int kept = 0;
        for (int i = 0; i < near.Count; i++)
            if (IsAimedAt(near[i]) && Solver.Overlap(ball, centre, (RigidBodyShape)near[i]))
                near[kept++] = near[i];
        near.RemoveRange(kept, near.Count - kept);
    }

    /// <summary>Whether a ray meets this one collider.</summary>
    public bool Ray(Placement part, Vector3 origin, Vector3 direction, float length, out RayHit hit)
    {
        hit = default;
        if (!Aim(origin, direction, -1))
            return false;
        bool isMet = false;
        foreach (var shape in part.Shapes)
        {
            if (!shape.RayCast(from, along, out var normal, out float distance) || normal == JVector.Zero || distance > length)
                continue;
            isMet = true;
            length = distance;
            hit = new RayHit(part.Collider, from + along * distance, Vectors.Unit(normal), distance);
        }
        return isMet;
    }

    bool Aim(Vector3 origin, Vector3 direction, int layers)
    {
        (from, along, mask) = (origin, Vectors.Unit(direction), layers);
        return along.LengthSquared() > 0;
    }

    bool IsAimedAt(IDynamicTreeProxy proxy) => (mask >> simulation.Shapes[proxy].Layer & 1) != 0;

    Collider ColliderOf(IDynamicTreeProxy proxy) => simulation.Shapes[proxy].Collider;

    void Begin(List<RayHit> found)
    {
        hits = found;
        firstHit = found.Count;
    }

    /// <summary>Of a surface's triangles only the nearest counts.</summary>
    void Keep(IDynamicTreeProxy proxy, Vector3 point, Vector3 normal, float distance)
    {
        var hit = new RayHit(ColliderOf(proxy), point, Vectors.Unit(normal), distance);
        for (int i = firstHit; i < hits.Count; i++)
        {
            if (!ReferenceEquals(hits[i].Collider, hit.Collider))
                continue;
            if (distance < hits[i].Distance)
                hits[i] = hit;
            return;
        }
        hits.Add(hit);
    }

    int Finish(List<RayHit> found)
    {
        System.Runtime.InteropServices.CollectionsMarshal.AsSpan(found)[firstHit..].Sort(Nearest);
        return found.Count - firstHit;
    }
}
