using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>Says who may meet whom: by layer, by colliders told to ignore each other, and by what bodies are to each other.</summary>
sealed class PairFilter(Simulation simulation) : IBroadPhaseFilter
{
    public LayerPairs Layers { get; } = new();

    /// <summary>Lets two layers meet, or pass through each other. Bodies that touch at the moment notice it too.</summary>
    public void LetLayersMeet(int a, int b, bool meet)
    {
        if (!Layers.Change(a, b, meet))
            return;
        foreach (var placement in simulation.Members.Placements)
            if (placement.Layer == a || placement.Layer == b)
                placement.MeetAnew();
    }

    public static void LetMeet(Collider a, Collider b, bool meet)
    {
        if (!a.Ignore(b, !meet))
            return;
        b.Ignore(a, !meet);
        a.Placement?.MeetAnew();
        b.Placement?.MeetAnew();
    }

    /// <summary>Whether the two may touch or, if one is a trigger, notice each other.</summary>
    public bool MayMeet(Placement a, Placement b) => Layers.Meet(a.Layer, b.Layer) && !a.Collider.Ignores(b.Collider);

    public bool MayCollide(Placement a, Placement b) =>
        MayMeet(a, b) && (a.Actor?.Body is not { } one || b.Actor?.Body is not { } other || MayCollide(one, other));

    static bool MayCollide(Body a, Body b)
    {
        if (!a.HasTies && !b.HasTies)
            return true;
        if (a.Group != 0 && a.Group == b.Group || ReferenceEquals(a.Parting?.From, b) || ReferenceEquals(b.Parting?.From, a) || a.IsJoinedTo(b))
            return false;
        // What hangs on a body would push it along for ever.
        return !(a.IsKinematic && a.Hangs(b)) && !(b.IsKinematic && b.Hangs(a));
    }

    bool IBroadPhaseFilter.Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        var (one, other) = (simulation.Shapes[a], simulation.Shapes[b]);
        return MayCollide(one, other) && !FliesPast(one, a, other, b) && !FliesPast(other, b, one, a);
    }

    bool FliesPast(Placement thing, IDynamicTreeProxy shape, Placement other, IDynamicTreeProxy othersShape) =>
        thing.Actor is { Rigid.EnableCcd: true }
        && Ahead.FliesPast((RigidBodyShape)shape, thing.Reach, (RigidBodyShape)othersShape, other.Reach, simulation.StepLength);
}
