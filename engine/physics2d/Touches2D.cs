using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using SolverContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;

namespace Tumble.Physics2D;

/// <summary>Two colliders that touch.</summary>
sealed class Touch2D : Pair<Collider2D>
{
    /// <summary>Where they do. Only gathered where somebody hears.</summary>
    public List<Vector2> Points { get; } = [];
    public bool IsHeard { get; set; }

    /// <summary>The last step at whose end the two touched.</summary>
    public int FoundAt { get; set; }

    /// <summary>The bodies of the two; null for still ground. Kept for the end, when a collider may have lost its own.</summary>
    public Body2D? BodyA { get; set; }
    public Body2D? BodyB { get; set; }

    /// <summary>How fast B came, seen from A, before the hit.</summary>
    public Vector2 Velocity { get; set; }
}

/// <summary>Reads from the solver who touches whom, and tells it once for each pair of colliders.</summary>
sealed class Touches2D(Simulation2D simulation)
{
    static readonly List<Vector2> none = [];
    static readonly Func<Touch2D, int, bool> isStillOn = static (_, _) => false;
    static readonly Action<Touch2D, bool, News> tell = Tell;

    readonly PairBook<Touch2D, Collider2D> book = new();
    int step = 1;

    public void Reset() => book.Clear();

    /// <summary>Hears of a touch in the midst of a step, before it is solved: the speeds are still those of before the hit.</summary>
    /// <returns>False where the two pass through each other, for this run of the solver.</returns>
    public bool Begin(SolverContact contact)
    {
        contact.GetWorldManifold(out _, out var points);
        var (first, second) = (Collider2D.Of(contact.FixtureA), Collider2D.Of(contact.FixtureB));
        var velocity = (contact.FixtureB.Body.GetLinearVelocityFromWorldPoint(points[0])
            - contact.FixtureA.Body.GetLinearVelocityFromWorldPoint(points[0])).FromSolver();
        var (touch, isFirst) = See(first, second);
        if (isFirst)
        {
            touch.Velocity = touch.A == first ? velocity : -velocity;
            touch.Points.Add(points[0].FromSolver());   // for one that bounces off within the step
        }
        return !(simulation.Loosen(first, second, velocity) | simulation.Loosen(second, first, -velocity));
    }

    (Touch2D Touch, bool IsFirst) See(Collider2D first, Collider2D second)
    {
        var seen = book.See(first, first.Id, second, second.Id, step);
        if (seen.IsFirst)
        {
            var touch = seen.Pair;
            touch.Points.Clear();
            (touch.BodyA, touch.BodyB) = (touch.A.Owner?.Body, touch.B.Owner?.Body);
            touch.IsHeard = Hears(touch.A, touch.BodyA) || Hears(touch.B, touch.BodyB);
        }
        return seen;
    }

    /// <summary>Sees after the step who still touches.</summary>
    public void Find()
    {
        var list = simulation.World.ContactManager.ContactList;
        for (var contact = list.Next; contact != list; contact = contact.Next)
        {
            if (!contact.IsTouching || !contact.Enabled)
                continue;
            var (touch, _) = See(Collider2D.Of(contact.FixtureA), Collider2D.Of(contact.FixtureB));
            if (!touch.IsHeard)
                continue;
            if (touch.FoundAt != step)
                touch.Points.Clear();
            touch.FoundAt = step;
            contact.GetWorldManifold(out _, out var points);
            for (int i = 0; i < contact.Manifold.PointCount; i++)
                touch.Points.Add(points[i].FromSolver());
        }
    }

    public void TellAll(in Step solved)
    {
        book.Tell(step, solved.IsLast, isStillOn, tell);
        step++;
    }

    static bool Hears(Collider2D part, Body2D? body)
    {
        foreach (var component in (body?.Object ?? part.Object).components)
            if (component is IContactEntered2D or IContactStayed2D or IContactLeft2D)
                return true;
        return false;
    }

    static void Tell(Touch2D touch, bool isTurned, News news)
    {
        if (!touch.IsHeard)
            return;
        var (own, other) = isTurned ? (touch.B, touch.A) : (touch.A, touch.B);
        var (ownBody, otherBody) = isTurned ? (touch.BodyB, touch.BodyA) : (touch.BodyA, touch.BodyB);
        var contact = new Contact2D(own, other, otherBody, isTurned ? -touch.Velocity : touch.Velocity, news == News.Ended ? none : touch.Points);
        var listener = ownBody?.Object ?? own.Object;
        if (news == News.Began)
            Listeners.Tell<IContactEntered2D, Contact2D>(listener, contact, static (l, c) => l.OnContactEntered(c), own, other);
        else if (news == News.Goes)
            Listeners.Tell<IContactStayed2D, Contact2D>(listener, contact, static (l, c) => l.OnContactStayed(c), own, other);
        else
            Listeners.Tell<IContactLeft2D, Contact2D>(listener, contact, static (l, c) => l.OnContactLeft(c));
    }
}
