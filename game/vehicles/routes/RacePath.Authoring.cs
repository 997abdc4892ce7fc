namespace Hurtle.Vehicles;

/// <summary>What helps while a level is made: its way points get their order, and lie where they should.</summary>
public sealed partial class RacePath
{
    /// <summary>Metres squared within which a way point is already there.</summary>
    const float Same = 1e-10f;

    /// <summary>Height over the ground for <see cref="FixYPosition"/>.</summary>
    public float fixPositionYOffset = 0.5f;

    List<Transform> Points()
    {
        var found = new List<Transform>();
        if (Alive(wayPointsParent))
            AllBelow(wayPointsParent.Object, found);
        return found;
    }

    /// <summary>Numbers them in their order.</summary>
    public void Rename()
    {
        var points = Points();
        for (int i = 0; i < points.Count; i++)
            points[i].Name = i.ToString();
    }

    /// <summary>Turns their order round, with new numbers; the parent is counted in.</summary>
    public void Reverse()
    {
        if (Alive(wayPointsParent))
            Reverse(wayPointsParent, renames: true);
    }

    internal static void Reverse(Transform parent, bool renames)
    {
        var all = new List<Transform> { parent };
        AllBelow(parent.Object, all);
        all.Reverse();
        for (int i = 0; i < all.Count; i++)
        {
            if (renames)
                all[i].Name = i.ToString();
            all[i].Object.SiblingIndex = i;
        }
    }

    /// <summary>Puts them a little over the road.</summary>
    public void ClampWaypoints()
    {
        foreach (var point in Points())
            if (point.Object.Get<PathPoint>() is { } wayPoint)
                MoveTo(point, wayPoint.GetPoint() + new Vector3(0, 0.2f, 0));
    }

    /// <summary>Puts them over the ground beside the road.</summary>
    public void FixYPosition()
    {
        foreach (var point in Points())
            if (PathPoint.LookDown(point.Position, 100, Layers.Mask("Default"), out var hit, triggersToo: false)
                && Vector3.DistanceSquared(point.Position, point.Position.WithY(hit.Point.Y)) >= Same)
                point.Position = point.Position.WithY(hit.Point.Y + fixPositionYOffset);
    }

    static void MoveTo(Transform point, Vector3 place)
    {
        if (Vector3.DistanceSquared(point.Position, place) >= Same)
            point.Position = place;
    }
}
