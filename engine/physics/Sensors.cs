using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>A trigger and what is in it.</summary>
sealed class Meeting : Pair<Placement>
{
    /// <summary>The objects of the two colliders' bodies, which hear of it too. They may lose the collider before it ends.</summary>
    public SceneObject? aboveA, aboveB;
}

/// <summary>
/// Finds who is in which trigger. Triggers stand in a tree of their own, outside the solver, which would report only some of the pairs.
/// Whatever moved or changed asks there; pairs at rest stay as they are.
/// </summary>
sealed class Sensors(Simulation simulation)
{
    readonly PairBook<Meeting, Placement> book = new();
    readonly List<IDynamicTreeProxy> near = [];
    readonly List<Placement> stirred = [];
    int step = 1;

    public DynamicTree Tree { get; private set; } = NewTree();

    static DynamicTree NewTree() => new(static (_, _) => false);

    public void Reset()
    {
        Tree = NewTree();
        book.Clear();
        stirred.Clear();
    }

    /// <summary>Says that a trigger moved or changed: in the next search it will be asked whom it meets.</summary>
    public void Stir(Placement part)
    {
        if (part.StirredAt == step)
            return;
        part.StirredAt = step;
        stirred.Add(part);
    }

    public void Find()
    {
        // By index: a surface stirs the triggers near it.
        for (int i = 0; i < stirred.Count; i++)
            if (stirred[i].Shapes is [var shape])
                FindFor(stirred[i], shape);
            else if (stirred[i].Shapes.Length > 1)
                StirNear(stirred[i].Collider);
        stirred.Clear();
    }

    void FindFor(Placement part, RigidBodyShape shape)
    {
        near.Clear();
        Tree.Query(near, shape.WorldBoundingBox);
        if (part.IsSensor)
            simulation.World.DynamicTree.Query(near, shape.WorldBoundingBox);
        foreach (var proxy in near)
        {
            var other = (RigidBodyShape)proxy;
            var met = simulation.Shapes[other];
            if (CanMeet(part, met) && simulation.Filter.MayMeet(part, met) && Solver.Overlap(shape, other))
                book.See(part, part.Id, met, met.Id, step);
        }
    }

    void StirNear(Collider surface)
    {
        near.Clear();
        var bounds = surface.WorldBounds;
        Tree.Query(near, new JBoundingBox(bounds.Min, bounds.Max));
        foreach (var proxy in near)
            Stir(simulation.Shapes[proxy]);
    }

    /// <summary>One of the two needs a body, and not both the same.</summary>
    static bool CanMeet(Placement a, Placement b) =>
        a.Actor != b.Actor && (a.Actor?.Body is not null || b.Actor?.Body is not null);

    /// <summary>Tells who came, stays and left.</summary>
    public void TellAll(in Step solved) => book.Tell(step++, solved.IsLast, IsStillIn, Tell);

    static readonly Func<Meeting, int, bool> IsStillIn = static (pair, step) =>
        pair.A.IsSettled && pair.B.IsSettled && pair.A.StirredAt != step && pair.B.StirredAt != step;

    static readonly Action<Meeting, bool, News> Tell = static (pair, isTurned, news) =>
    {
        var (own, other) = isTurned ? (pair.B.Collider, pair.A.Collider) : (pair.A.Collider, pair.B.Collider);
        ref var above = ref isTurned ? ref pair.aboveB : ref pair.aboveA;
        var now = news != News.Ended && own.Body is { } body && !ReferenceEquals(body.Object, own.Object) ? body.Object : null;
        TellObject(own.Object, own, other, news);
        if (above is not null && !ReferenceEquals(above, now))
            TellObject(above, own, other, News.Ended);
        if (now is not null)
            TellObject(now, own, other, ReferenceEquals(above, now) ? news : News.Began);
        above = now;
    };

    static void TellObject(SceneObject o, Collider own, Collider other, News news)
    {
        if (news == News.Ended)
            Listeners.Tell<ITriggerLeft, Collider>(o, other, static (listener, c) => listener.OnTriggerLeft(c));
        else if (news == News.Began)
            Listeners.Tell<ITriggerEntered, Collider>(o, other, static (listener, c) => listener.OnTriggerEntered(c), own, other);
        else
            Listeners.Tell<ITriggerStayed, Collider>(o, other, static (listener, c) => listener.OnTriggerStayed(c), own, other);
    }
}
