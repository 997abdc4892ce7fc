using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// Traffic that throws the player's vehicle out of its way, in a bow to the side on which he is. On the way he turns once round, and lands with the
/// road before him. Who runs into its side leaps over it. If it pushed him along, his run would end at the street's end.
/// </summary>
public sealed class ThrowsAside : Component, IContactEntered, IContactStayed
{
    /// <summary>m/s up and to the side, and the share of its own speed that it gives him.</summary>
    public float up = 6.5f, aside = 6.5f, along = 0.3f;

    /// <summary>m/s at which who runs into its side leaps over it, and up.</summary>
    public float over = 6, overUp = 8;

    /// <summary>Seconds of his way that count for the side: who is nearly through gets through. And those for which he flies at least before it throws him again.</summary>
    const float Foresight = 0.3f, Flies = 0.4f;

    /// <summary>Seconds in which the touch still pushes him: that doesn't count.</summary>
    const float LetsGo = 0.04f;

    /// <summary>The cosine between its way and the touch from which on its nose was it.</summary>
    const float AtNose = 0.7f;

    /// <summary>Samples of the road, in thousands.</summary>
    const float Precision = 0.25f;

    Body? own, thrown;
    Vector3 flight;
    float nextThrow, thrownAt, inTheAir, spin;

    protected override void OnFirstFrame() => own = Get<Body>();

    public void OnContactEntered(Contact contact) => Touch(contact);
    public void OnContactStayed(Contact contact) => Touch(contact);

    void Touch(in Contact contact)
    {
        if (Clock.Now < nextThrow || !GameManager.inGameplay || !Alive(own) || contact.Points.Length == 0 || contact.Other.InParents<IPlayed>()?.Body is not { } car)
            return;
        nextThrow = Clock.Now + Flies;
        Get<SkidsRound>()?.Begin();
        var way = car.Transform.Position - Transform.Position;
        if (MathF.Abs(Vector3.Dot(contact.Points[0].Normal, Transform.Forward)) >= AtNose)
            Throw(car, own.Velocity * along + Aside(way + car.Velocity * Foresight) * aside + Vector3.UnitY * up);
        else
            Throw(car, Aside(way) * -over + Vector3.UnitY * overUp);
    }

    void Throw(Body car, Vector3 velocity)
    {
        flight = car.Velocity = velocity;   // at once: the close-up picks its side by where he flies
        inTheAir = 2 * velocity.Y / -PhysicsWorld.Gravity.Y;
        spin = (360 + ToRoad(car.Transform)) * (MathF.PI / 180) / inTheAir;
        (thrown, thrownAt) = (car, Clock.Now);
        Run(PassBelow(car));
        Report.Write("Thrown", ("by", Object.Name));
    }

    /// <summary>It is faster than he: as long as he flies it would push him on.</summary>
    IEnumerator PassBelow(Body car)
    {
        LetMeet(car, false);
        yield return Wait.Seconds(inTheAir);
        if (Alive(car))
            LetMeet(car, true);
    }

    void LetMeet(Body car, bool meet)
    {
        var parts = car.Object.AllInChildren<Collider>();
        foreach (var mine in Object.AllInChildren<Collider>())
            foreach (var his in parts)
                PhysicsWorld.IgnoreCollision(mine, his, !meet);
    }

    protected override void OnStep()
    {
        if (!Alive(thrown))
            return;
        float flown = Clock.Now - thrownAt;
        if (flown < LetsGo)
            thrown.Velocity = flight;
        thrown.AngularVelocity = thrown.AngularVelocity with { Y = flown < inTheAir ? spin : 0 };
        if (flown >= inTheAir)
            thrown = null;
    }

    Vector3 Aside(Vector3 way) => Vector3.Dot(way, Transform.Right) < 0 ? -Transform.Right : Transform.Right;

    /// <summary>Degrees to the right from its nose to the road's way there.</summary>
    static float ToRoad(Transform car)
    {
        if (RacePath.Ins?.spline is not { } road)
            return 0;
        var (ahead, nose) = (road.GetForward(road.FindClosest(car.Position, Precision).progress), car.Forward);
        return Angles.Between(Angles.Heading(nose), Angles.Heading(ahead));
    }
}
