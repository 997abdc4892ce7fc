/*
 * Works out after each solver step which colliders overlap a trigger, and tells the objects on
 * both sides. Find asks the world for the fixtures around each trigger fixture, and Look enters
 * the pairs that truly overlap in the book under the current step number. TellAll then has the
 * book report through Tell what began, goes on or ended. Find must run before TellAll in the same
 * step, since the book is handed the number that Find used.
 */
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Physics2D;

/// <summary>A trigger and what is in it.</summary>
sealed class Entry2D : Pair<Collider2D>
{
    /// <summary>The objects of their bodies, where those aren't their own. Kept for the end, when a collider may have lost its body.</summary>
    public SceneObject? AboveA { get; set; }
    public SceneObject? AboveB { get; set; }
}

/// <summary>Finds who is in which trigger. Each asks in every step who is near, since the solver tells only of some pairs.</summary>
sealed class Triggers2D
{
    static readonly Func<Entry2D, int, bool> isStillIn = static (_, _) => false;
    static readonly Action<Entry2D, bool, News> tell = Tell;

    readonly Simulation2D simulation;
    readonly QueryReportFixtureDelegate look;
    readonly PairBook<Entry2D, Collider2D> book = new();
    /// <summary>
    /// The solver's query passes Look nothing but the fixture it found, so Find leaves the asking
    /// collider and its fixture here before each query.
    /// </summary>
    Collider2D trigger = null!;
    Fixture part = null!;
    int step = 1;

    public Triggers2D(Simulation2D simulation)
    {
        this.simulation = simulation;
        look = Look;
    }

    public void Reset() => book.Clear();

    public void Find()
    {
        foreach (var collider in simulation.Members.Colliders)
        {
            if (!collider.IsTrigger)
                continue;
            trigger = collider;
            foreach (var fixture in collider.Fixtures)
            {
                part = fixture;
                fixture.Body.GetTransform(out var pose);
                fixture.Shape.ComputeAABB(out var around, ref pose, 0);
                simulation.World.QueryAABB(look, ref around);
            }
        }
    }

    bool Look(Fixture near)
    {
        var other = Collider2D.Of(near);
        // The query compares boxes only, so the exact shape test is still needed; it comes last,
        // after the cheaper refusals.
        if (CanMeet(trigger, other) && simulation.Filter.MayMeet(trigger, other) && Overlap(part, near))
        {
            // The book may hold the pair the other way round, so what follows goes by entry.A and
            // entry.B, not by trigger and other.
            var (entry, isFirst) = book.See(trigger, trigger.Id, other, other.Id, step);
            if (isFirst)
                (entry.AboveA, entry.AboveB) = (Above(entry.A), Above(entry.B));
        }
        // True lets the query go on to the next fixture; false would end it at the first.
        return true;
    }

    /// <summary>One of the two needs a body, and not both the same.</summary>
    static bool CanMeet(Collider2D a, Collider2D b) => a.Owner != b.Owner;

    /// <summary>
    /// Null where the collider sits on the body's own object, which would otherwise hear everything
    /// twice. A collider on a child object yields the body's object, so both are told.
    /// </summary>
    static SceneObject? Above(Collider2D part) =>
        part.Owner is { } owner && !ReferenceEquals(owner.Body.Object, part.Object) ? owner.Body.Object : null;

    static bool Overlap(Fixture a, Fixture b)
    {
        a.Body.GetTransform(out var poseA);
        b.Body.GetTransform(out var poseB);
        for (int i = 0; i < a.Shape.ChildCount; i++)
            for (int k = 0; k < b.Shape.ChildCount; k++)
                if (Collision.TestOverlap(a.Shape, i, b.Shape, k, ref poseA, ref poseB))
                    return true;
        return false;
    }

    /// <summary>
    /// The book gets the old number, while the field already holds the next one when the callbacks
    /// run.
    /// </summary>
    public void TellAll(in Step solved) => book.Tell(step++, solved.IsLast, isStillIn, tell);

    static void Tell(Entry2D entry, bool isTurned, News news)
    {
        var (own, other) = isTurned ? (entry.B, entry.A) : (entry.A, entry.B);
        TellObject(own.Object, own, other, news);
        if ((isTurned ? entry.AboveB : entry.AboveA) is { } above)
            TellObject(above, own, other, news);
    }

    static void TellObject(SceneObject o, Collider2D own, Collider2D other, News news)
    {
        if (news == News.Ended)
            Listeners.Tell<ITriggerLeft2D, Collider2D>(o, other, static (listener, c) => listener.OnTriggerLeft(c));
        else if (news == News.Began)
            Listeners.Tell<ITriggerEntered2D, Collider2D>(o, other, static (listener, c) => listener.OnTriggerEntered(c), own, other);
        else
            Listeners.Tell<ITriggerStayed2D, Collider2D>(o, other, static (listener, c) => listener.OnTriggerStayed(c), own, other);
    }
}
