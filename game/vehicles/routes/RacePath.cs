namespace Hurtle.Vehicles;

/// <summary>
/// The level's route: a road through the way points below an object. It is built when somebody first asks for it, as the roads on which the
/// points lie down aren't there any sooner.
/// </summary>
public sealed partial class RacePath : Component
{
    /// <summary>Metres from the first way point to where a vehicle starts, and how far over the road.</summary>
    const float StartsAfter = 15, StartsAbove = 0.5f;

    /// <summary>The path that was created last.</summary>
    public static RacePath? Ins { get => field.OrNull(); private set; }

    /// <summary>The object that holds the way points: all below it, in their order.</summary>
    public Transform? wayPointsParent;

    /// <summary>The place from which a vehicle would start, seen from the usual one.</summary>
    public Vector3 startPositionOffset;

    public float laneWidth = 5;
    public int lanes = 2;

    HermitSpline? road;
    readonly List<Vector3> places = [];
    readonly List<Transform> ptss = [];

    /// <summary>Where a vehicle starts, in the world and along the road.</summary>
    public Vector3 startPosition { get; private set; }
    public float startProgress { get; private set; }

    public float halfRoadWidth { get; private set; }

    /// <summary>The road; null without way points.</summary>
    public HermitSpline? spline
    {
        get
        {
            if (road is null)
                CreateSpline();
            return road;
        }
    }

    /// <summary>The way points, as they lie on the road.</summary>
    public List<Vector3> wayPoints
    {
        get
        {
            if (places.Count == 0)
                GetWaypoints();
            return places;
        }
    }

    protected override void OnCreated()
    {
        Ins = this;
        halfRoadWidth = laneWidth * lanes * 0.5f;
    }

    internal static void Reset() => Ins = null;

    public void CreateSpline()
    {
        if (!Alive(wayPointsParent))
            return;
        GetWaypoints();
        road = new HermitSpline(places);
        startProgress = road.delta * StartsAfter;
        startPosition = road.GetPoint(startProgress) + new Vector3(0, StartsAbove, 0) + startPositionOffset;
    }

    public void GetWaypoints()
    {
        ptss.Clear();
        places.Clear();
        if (!Alive(wayPointsParent))
            return;
        AllBelow(wayPointsParent.Object, ptss);
        foreach (var point in ptss)
            places.Add(point.Object.Get<PathPoint>()?.GetPoint() ?? GetPoint(point));
    }

    internal static void AllBelow(SceneObject parent, List<Transform> found)
    {
        foreach (var child in parent.Children)
        {
            found.Add(child.Transform);
            AllBelow(child, found);
        }
    }

    /// <summary>Where a plain object lies on the road.</summary>
    public static Vector3 GetPoint(Transform point) => PathPoint.OnRoad(point.Position);

    /// <summary>The way from the middle of the road to that of a lane, counted from the left.</summary>
    public Vector3 GetOffset(int lane, float progress)
    {
        float lanesAside = lanes switch
        {
            2 => lane == 0 ? -0.5f : 0.5f,
            3 => lane == 0 ? -1 : lane == 1 ? 0 : 1,
            4 => lane is >= 0 and < 4 ? lane - 1.5f : 0,
            _ => 0,
        };
        return spline!.GetRight(progress) * (laneWidth * lanesAside);
    }

    /// <summary>The nearest place on any road of the scene, and how one looks ahead there.</summary>
    public static RacePoint? FindClosestPath(Vector3 position)
    {
        RacePoint? best = null;
        float least = float.MaxValue;
        foreach (var path in Find.All<RacePath>())
        {
            path.CreateSpline();
            if (path.road is not { } road)
                continue;
            var (point, progress) = road.FindClosest(position, 3);
            float distance = Vector3.DistanceSquared(point, position);
            if (distance >= least)
                continue;
            least = distance;
            best = new RacePoint(path, point, Angles.Look(road.GetForward(progress)), progress, road);
        }
        return best;
    }

    /// <summary>How far to steer towards a point: the sine of the angle to it, as a share of the most. Who drives back along z steers hard.</summary>
    public static float CalculateSteerAngle(Transform transform, Vector3 target, float maxAngle)
    {
        const float Clearly = 0.3f;
        float sine = Vectors.Unit(transform.ToLocal(target)).X;
        if (transform.Up.Y > Clearly && transform.Forward.Z < -Clearly)
            sine = sine >= 0 ? 1 : -1;
        return sine * maxAngle;
    }
}

/// <summary>A place on a road.</summary>
public sealed record RacePoint(RacePath path, Vector3 point, Quaternion rotation, float progress, HermitSpline spline);
