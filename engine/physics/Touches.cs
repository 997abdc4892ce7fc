using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>Two bodies that touch.</summary>
sealed class Touch : Pair<Placement>
{
    /// <summary>All places where the two touch, as A sees them. Only gathered where somebody hears.</summary>
    public List<ContactPoint> Points { get; } = [];
    public bool IsHeard { get; set; }

    /// <summary>The bodies of the two; null for still ground. Kept for the end, when a collider may have lost its own.</summary>
    public Body? BodyA { get; set; }
    public Body? BodyB { get; set; }

    /// <summary>How fast B came, seen from A, before the step.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>From B to A: where their centres were when they last touched.</summary>
    public Vector3 Way { get; set; }

    /// <summary>From B to A: which way they will part.</summary>
    public Vector3 Normal { get; set; }
}

/// <summary>Reads from the solver who touches whom, and tells it once for each pair of bodies.</summary>
sealed class Touches
{
    /// <summary>
    /// What slides or rolls hops by a hair now and then, and what comes fast is stopped a little before the ground. So two part only when
    /// they are so many metres further from each other, or haven't touched for so many substeps.
    /// </summary>
    const float Hop = 0.04f;
    const int Patience = 80;

    readonly Simulation simulation;
    readonly PairBook<Touch, Placement> book = new();
    readonly Action<Touch, bool, News> tell;
    ContactPoint[] shown = new ContactPoint[16];
    int[] places = [];
    ulong[] keys = [];

    /// <summary>Counts the solver's runs, of which slow motion has as many as full speed.</summary>
    int step = 1;

    public Touches(Simulation simulation)
    {
        this.simulation = simulation;
        tell = Tell;
        Begun = SetGrip;
    }

    /// <summary>Hears of every new touch of two shapes, before it is solved.</summary>
    public Action<Arbiter> Begun { get; }

    public void SetGrip(Arbiter touch)
    {
        ref var contact = ref touch.Handle.Data;
        contact.Friction = (simulation.Shapes[contact.Key.Key1].Grip.Friction + simulation.Shapes[contact.Key.Key2].Grip.Friction) / 2;
    }

    public void Reset()
    {
        book.Clear();
        Array.Clear(shown);
    }

    public void Find()
    {
        var contacts = simulation.World.RawData.ActiveContacts;
        foreach (int place in InOrder(contacts))
        {
            ref var contact = ref contacts[place];
            uint solved = Solved(contact);
            var first = simulation.Shapes[contact.Key.Key1];
            var second = simulation.Shapes[contact.Key.Key2];
            var (touch, isNew) = book.See(first, first.Party, second, second.Party, step);
            if (isNew)
            {
                touch.Points.Clear();
                (touch.BodyA, touch.BodyB) = (touch.A.Actor?.Body, touch.B.Actor?.Body);
                touch.IsHeard = Hears(touch.A, touch.BodyA) || Hears(touch.B, touch.BodyB);
                touch.Velocity = VelocityOf(touch.B) - VelocityOf(touch.A);
                touch.Way = CentreOf(touch.A) - CentreOf(touch.B);
                touch.Normal = first.Party == touch.A.Party ? -(Vector3)contact.Contact0.Normal : contact.Contact0.Normal;
                if (!touch.IsKnown)
                    Bounce.Between(touch, contact, solved);
            }
            if (!touch.IsHeard)
                continue;
            bool isTurned = first.Party != touch.A.Party;
            if ((solved & ContactData.MaskContact0) != 0)
                Add(touch, contact.Body1.Data.Position, contact.Contact0, first, second, isTurned);
            if ((solved & ContactData.MaskContact1) != 0)
                Add(touch, contact.Body1.Data.Position, contact.Contact1, first, second, isTurned);
            if ((solved & ContactData.MaskContact2) != 0)
                Add(touch, contact.Body1.Data.Position, contact.Contact2, first, second, isTurned);
            if ((solved & ContactData.MaskContact3) != 0)
                Add(touch, contact.Body1.Data.Position, contact.Contact3, first, second, isTurned);
        }
    }

    /// <summary>
    /// Where those are that hold anything. The solver solves them in the same order each time but keeps them in another in every process,
    /// and who hears first draws the first random number.
    /// </summary>
    ReadOnlySpan<int> InOrder(ReadOnlySpan<ContactData> contacts)
    {
        if (places.Length < contacts.Length)
            (places, keys) = (new int[contacts.Length * 2], new ulong[contacts.Length * 2]);
        int count = 0;
        for (int i = 0; i < contacts.Length; i++)
        {
            if (Solved(contacts[i]) == 0)
                continue;
            places[count] = i;
            keys[count++] = contacts[i].Key.Key1 << 32 | (uint)contacts[i].Key.Key2;   // numbers of shapes, which only grow
        }
        Array.Sort(keys, places, 0, count);
        return places.AsSpan(0, count);
    }

    static uint Solved(in ContactData contact) => contact.UsageMask >> 4 & ContactData.MaskContactAll;

    /// <summary>The solver's normals point from the first to the second; ours towards the own one.</summary>
    static void Add(Touch touch, JVector centre, in ContactData.Contact contact, Placement first, Placement second, bool isTurned)
    {
        Vector3 point = centre + contact.RelativePosition1, normal = contact.Normal;
        touch.Points.Add(isTurned
            ? new ContactPoint(point, normal, second.Collider, first.Collider)
            : new ContactPoint(point, -normal, first.Collider, second.Collider));
    }

    static Vector3 CentreOf(Placement part) => part.Actor?.Rigid.Data.Position ?? default;
    static Vector3 VelocityOf(Placement part) => part.Actor?.Motion.VelocityBefore ?? default;

    public void TellAll(in Step solved)
    {
        book.Tell(step, solved.IsLast, IsStillOn, tell);
        step += solved.Substeps;
    }

    /// <summary>Sleepers go on touching, and so do two of which neither moves by itself any more, as long as they are close.</summary>
    static readonly Func<Touch, int, bool> IsStillOn = static (touch, step) =>
    {
        if (!touch.A.IsSettled || !touch.B.IsSettled)
            return false;
        if (IsAwake(touch.A) || IsAwake(touch.B))
            return step - touch.SeenAt < Patience && Vector3.Dot(CentreOf(touch.A) - CentreOf(touch.B) - touch.Way, touch.Normal) < Hop;
        touch.SeenAt = step;
        return IsFree(touch.A) || IsFree(touch.B) || AreClose(touch.A.Collider, touch.B.Collider);
    };

    static bool IsFree(Placement part) => part.Actor is { Motion: FreeMotion };
    static bool IsAwake(Placement part) => part.Actor is { Motion: FreeMotion, Rigid.IsActive: true };

    static bool AreClose(Collider a, Collider b)
    {
        const float gap = 0.02f;
        var (one, other) = (a.WorldBounds, b.WorldBounds);
        var apart = Vector3.Max(one.Min - other.Max, other.Min - one.Max);
        return apart.X < gap && apart.Y < gap && apart.Z < gap;
    }

    static bool Hears(Placement part, Body? body)
    {
        foreach (var component in (body?.Object ?? part.Collider.Object).components)
            if (component is IContactEntered or IContactStayed or IContactLeft)
                return true;
        return false;
    }

    void Tell(Touch touch, bool isTurned, News news)
    {
        if (!touch.IsHeard)
            return;
        var (own, other) = isTurned ? (touch.B.Collider, touch.A.Collider) : (touch.A.Collider, touch.B.Collider);
        var (ownBody, otherBody) = isTurned ? (touch.BodyB, touch.BodyA) : (touch.BodyA, touch.BodyB);
        int count = news == News.Ended ? 0 : touch.Points.Count;
        if (count > shown.Length)
            shown = new ContactPoint[count * 2];
        for (int i = 0; i < count; i++)
        {
            var p = touch.Points[i];
            shown[i] = isTurned ? new ContactPoint(p.Point, -p.Normal, p.Other, p.Own) : p;
        }
        var contact = new Contact(own, other, otherBody, isTurned ? -touch.Velocity : touch.Velocity, shown, count);
        var listener = ownBody?.Object ?? own.Object;
        if (news == News.Began)
            Listeners.Tell<IContactEntered, Contact>(listener, contact, static (l, c) => l.OnContactEntered(c), own, other);
        else if (news == News.Goes)
            Listeners.Tell<IContactStayed, Contact>(listener, contact, static (l, c) => l.OnContactStayed(c), own, other);
        else
            Listeners.Tell<IContactLeft, Contact>(listener, contact, static (l, c) => l.OnContactLeft(c));
    }
}
