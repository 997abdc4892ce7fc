namespace Tumble.Physics;

/// <summary>Bodies that came out of another one, or off it. They and it pass through each other until all are clear; else they would be shot out.</summary>
sealed class Parting(Body from, IReadOnlyList<Body> bodies)
{
    /// <summary>Metres between the two.</summary>
    const float Clear = 0.15f;

    public Body From => from;

    public void Begin()
    {
        foreach (var body in bodies)
            body.Parting = this;
    }

    /// <summary>Ends it once nobody is near any more; says whether it is over.</summary>
    public bool IsOver()
    {
        if (from.Actor is { } other)
            foreach (var body in bodies)
                if (body is { Actor: { } actor, IsKinematic: false } && body.Parting == this && AreNear(actor, other))
                    return false;
        foreach (var body in bodies)
            if (body.Parting == this)
                body.Parting = null;
        return true;
    }

    static bool AreNear(Actor a, Actor b)
    {
        foreach (var one in a.Rigid.Shapes)
            foreach (var other in b.Rigid.Shapes)
                if (Solver.Distance(one, other) < Clear)
                    return true;
        return false;
    }
}

/// <summary>All that are under way.</summary>
sealed class Partings
{
    readonly List<Parting> open = [];

    public void Add(Body from, params IReadOnlyList<Body> bodies)
    {
        var parting = new Parting(from, bodies);
        parting.Begin();
        open.Add(parting);
    }

    public void Update() => open.RemoveAll(static parting => parting.IsOver());

    public void Clear() => open.Clear();
}
