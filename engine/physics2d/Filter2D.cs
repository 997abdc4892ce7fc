using nkast.Aether.Physics2D.Dynamics;
using Tumble.Objects;

namespace Tumble.Physics2D;

/// <summary>Says who may meet whom: by layer, by colliders told to ignore each other, and by what bodies are to each other.</summary>
sealed class Filter2D(Members2D members)
{
    public LayerPairs Layers { get; } = new();

    /// <summary>Lets two layers meet, or pass through each other. Bodies that touch at the moment notice it too.</summary>
    public void LetLayersMeet(int a, int b, bool meet)
    {
        if (!Layers.Change(a, b, meet))
            return;
        foreach (var collider in members.Colliders)
            if (collider.Object.Layer == a || collider.Object.Layer == b)
                collider.MeetAnew();
    }

    /// <summary>Whether the two may touch or, if one is a trigger, notice each other.</summary>
    public bool MayMeet(Collider2D a, Collider2D b) => Layers.Meet(a.Object.Layer, b.Object.Layer) && !a.Ignores(b) && !b.Ignores(a);

    public bool MayCollide(Fixture first, Fixture second)
    {
        if (first.IsSensor || second.IsSensor)
            return false;   // triggers are found by themselves: the solver would tell of some only
        var (a, b) = (Collider2D.Of(first), Collider2D.Of(second));
        // What hangs on a body would push it along for ever.
        return MayMeet(a, b) && !IsLedBy(a.Owner, b.Owner) && !IsLedBy(b.Owner, a.Owner);
    }

    static bool IsLedBy(Actor2D? one, Actor2D? other) =>
        one is { Body.IsFree: false } && other is not null && one.Body.Object.IsBelow(other.Body.Object);
}
