namespace Hurtle.Vehicles;

/// <summary>
/// Vehicles that go round on a road of their own, whatever comes in their way. Road and vehicles are made with the level, unless it brings
/// them along.
/// </summary>
public sealed class Traffic : Component
{
    /// <summary>Metres over the road on which they drive; and between two that are scattered, with so many tries.</summary>
    const float Above = 0.1f, Apart = 3.5f;
    const int Tries = 100;

    /// <summary>The vehicles of which copies are made; each has a <see cref="TrafficVehicle"/>.</summary>
    public List<SceneObject> carTemplates = [];

    public List<TrafficVehicle> vehicles = [];
    public int maxVehicles = 5;

    /// <summary>The object that holds the way points: all below it, in their order.</summary>
    public Transform? wayPointsParent;

    /// <summary>Metres in each physics step, of which there are 50 a second.</summary>
    public float speedMultiplier = 0.5f;

    /// <summary>The vehicles start anywhere, not at even distances.</summary>
    public bool repositioningOnStart;

    /// <summary>By how much they are ahead at the start, as a part of the way from one to the next.</summary>
    [NotStored] public float headStart;

    /// <summary>The vehicles stay level where the road rises.</summary>
    public bool forceVectorUp;

    public HermitSpline? spline { get; private set; }

    readonly List<Transform> wayPoints = [];

    protected override void OnFirstFrame()
    {
        if (spline is null)
            CreateSpline();
        if (spline is null)
            return;
        if (vehicles.Count == 0)
            ShuffleCars();
        else if (repositioningOnStart)
            Repositioning();
        else
            for (int i = 0; i < vehicles.Count; i++)
                Send(vehicles[i], (i + headStart) / vehicles.Count);
    }

    public void CreateTraffic()
    {
        CreateSpline();
        ShuffleCars();
    }

    public void CreateSpline()
    {
        if (!Alive(wayPointsParent))
            return;
        wayPoints.Clear();
        RacePath.AllBelow(wayPointsParent.Object, wayPoints);
        foreach (var point in wayPoints)
            if (PathPoint.GetRay(point.Position, out var hit, "Road"))
                point.Position = point.Position.WithY(hit.Point.Y + Above);
        spline = new HermitSpline(wayPoints.ConvertAll(static p => p.Position));
    }

    /// <summary>Puts other vehicles on the road, at even distances.</summary>
    public void ShuffleCars()
    {
        RemoveCars();
        if (carTemplates.Count == 0 || spline is null)
            return;
        for (int i = 0; i < maxVehicles; i++)
        {
            var car = Dice.Pick(carTemplates).Clone(Object);
            car.SetActive(true);
            if (car.Get<TrafficVehicle>() is not { } vehicle)
            {
                EngineLog.Error($"A vehicle for traffic needs a TrafficVehicle: {car} has none", this);
                Destroy(car);
                continue;
            }
            vehicles.Add(vehicle);
            Send(vehicle, (i + headStart) / maxVehicles);
        }
        if (repositioningOnStart)
            Repositioning();
    }

    public void RemoveCars()
    {
        foreach (var vehicle in vehicles)
            if (Alive(vehicle))
                Destroy(vehicle.Object);
        vehicles.Clear();
    }

    /// <summary>Turns their order round; the parent is counted in.</summary>
    public void Reverse()
    {
        if (Alive(wayPointsParent))
            RacePath.Reverse(wayPointsParent, renames: false);
    }

    public void ClampWaypoints()
    {
        foreach (var point in wayPoints)
            if (PathPoint.GetRay(point.Position, out var hit, "Road", "Default"))
                point.Position = hit.Point;
    }

    void Send(TrafficVehicle vehicle, float progress) => vehicle.Initialize(this, spline!, speedMultiplier, progress, forceVectorUp);

    /// <summary>Scatters them over the road, none too close to another.</summary>
    public void Repositioning()
    {
        for (int i = 0; i < Math.Min(maxVehicles, vehicles.Count); i++)
        {
            var vehicle = vehicles[i];
            vehicle.Object.SetParent(Object);
            float progress = Dice.Real();
            for (int tries = 1; tries < Tries && !HasRoom(vehicle, spline!.GetPoint(progress)); tries++)
                progress = Dice.Real();
            Send(vehicle, progress);
        }
    }

    bool HasRoom(TrafficVehicle vehicle, Vector3 place)
    {
        foreach (var other in vehicles)
            if (other != vehicle && Vector3.Distance(place, other.Transform.Position) < (vehicle.MaxSize() + other.MaxSize()) / 2 + Apart)
                return false;
        return true;
    }
}
