using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Animation;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Modes.OffRoad;

/// <summary>Throws the driver of an off-road vehicle in one of several ways, takes him back to his seat, and says from where that is seen.</summary>
public sealed class Falls : Component
{
    /// <summary>Thrown about by his clips, and the one in which he rides on.</summary>
    public ClipPlayer? driver;
    public string after = "";

    public List<Fall> ways = [];

    /// <summary>Real seconds until he is back in his seat, and those of his ways there and back.</summary>
    public float lasts = 2.6f;
    const float Leaves = 0.22f, Returns = 0.5f;

    /// <summary>Real seconds for which one of them is seen at least: else it would only flash up.</summary>
    const float Glimpse = 0.3f;

    /// <summary>Metres by which these ways rise.</summary>
    const float Bow = 1.4f;

    /// <summary>Seconds by which the picture is behind a bend.</summary>
    const float Follows = 0.3f;

    /// <summary>How many times as far away the camera is in a narrow window: what hit him would be a wall of one colour there.</summary>
    const float Narrow = 1.3f;

    /// <summary>Samples of the road, in thousands.</summary>
    const float Precision = 0.25f;

    /// <summary>Seconds of the vehicle's way that count for where it will be.</summary>
    const float Foresight = 1;

    /// <summary>Metres by which he slides along what he sticks to, out of his vehicle's way.</summary>
    const float FromVehicle = 1.5f;

    /// <summary>Metres round his chest, and from there to the camera, in which nothing loose stays, and m/s at which it goes.</summary>
    const float Round = 0.9f, Shoves = 12;

    /// <summary>Metres over the vehicle's wheels from which he looks for ground, and below them: it may leap high.</summary>
    const float Above = 2, Below = 12;

    readonly int others = ~Layers.Mask("Vehicle", "Car", "VehicleMovablePart");
    readonly List<RayHit> met = [];
    readonly Fall first = new() { at = new(0, 0.5f, 0), side = 20, back = 5.2f, high = 1 };
    Fall? fall, next;
    Hitter hitter;
    (string By, Hitter What)? waits;
    Vector3 seat;
    float way, wayChanges, aim, aimChanges, side;
    bool isAimed;

    /// <summary>Real seconds since he was thrown, or back in his seat before his time.</summary>
    public float Since { get; private set; } = float.PositiveInfinity;

    /// <summary>He isn't back in his seat yet.</summary>
    public bool IsThrown => Since < lasts;

    protected override void OnFirstFrame() => seat = driver.OrNull()?.Transform.LocalPosition ?? default;

    protected override void OnFrame()
    {
        Since += Clock.UnscaledDelta;
        if (waits is not var (by, what) || Since < (fall?.hitFirst ?? 0) + Glimpse)
            return;
        waits = null;
        Throw(by, what);
    }

    /// <summary>He still flies, and it is worth more than what threw him.</summary>
    internal void ThrowOn(string by, in Hitter what) => waits = (by, what);

    /// <param name="by">What it was.</param>
    /// <param name="what">Null if nobody else had a part in it.</param>
    internal void Throw(string by, Hitter? what)
    {
        if (!Alive(driver))
            return;
        fall = Rota.Next(ways, static way => way.name, way => (way.by.Contains(by) || way.by.Count == 0 && what is { Drives: false }) && IsBeforeGoal(way));
        if (fall is null)
            return;
        (hitter, Since, isAimed, next) = (what ?? default, 0, false, null);
        if (fall.place is Fall.Place.Side or Fall.Place.Top or Fall.Place.Nose)
            hitter.DriveOn();
        driver.CrossFade(fall.clip, 0.1f);
        driver.QueueCrossFade(after, 0.3f);
        if (fall.hitFirst > 0)
            (fall, next) = (first, fall);
    }

    /// <summary>From behind the goal its doors would hide him.</summary>
    bool IsBeforeGoal(Fall way)
    {
        float eye = way.at.Z - Narrow * way.back * MathF.Cos(float.DegreesToRadians(way.side));   // metres before the vehicle
        return eye < 0 || SceneTarget.Ins.OrNull() is not { } goal
            || Vector3.Distance(goal.Transform.Position, Transform.Position) > eye + Foresight * (Get<Body>()?.Velocity.Length() ?? 0);
    }

    /// <summary>What carries him, or did it.</summary>
    internal ref readonly Hitter By => ref hitter;

    /// <summary>He is in his seat at once.</summary>
    public void Sit()
    {
        (fall, waits, Since) = (null, null, float.PositiveInfinity);
        if (Alive(driver))
            (driver.Transform.LocalPosition, driver.Transform.LocalRotation) = (seat, Quaternion.Identity);
    }

    /// <summary>In his seat he turns to whoever looks on, however the vehicle spins below him.</summary>
    public void Face(Vector3 eye)
    {
        if (Alive(driver))
            driver.Transform.Rotation = Angles.Look((eye - driver.Transform.Position).WithY(0));
    }

    /// <summary>Takes him where he is by now, and the camera to where one sees it.</summary>
    public void Film(OrbitCamera eye)
    {
        if (fall is null || !Alive(driver) || Get<Body>() is not { } vehicle)
            return;
        if (next is not null && Since > next.hitFirst)
            (fall, next, isAimed) = (next, null, false);
        float ahead = Angles.Heading(RacePath.Ins?.spline is { } road ? road.GetForward(road.FindClosest(Transform.Position, Precision).progress) : Transform.Forward);
        if (!isAimed)
            (way, wayChanges) = (ahead, 0);
        way = Spring.Damp(way, way + Angles.Between(way, ahead), ref wayChanges, Follows, Clock.Delta);
        Aim(vehicle);
        (eye.LooksTo, eye.headingBias, eye.back, eye.high, eye.fieldOfView, eye.down) = (aim, 0, fall.back * (Canvas.HasRoomBeside ? 1 : Narrow), fall.high, fall.view, fall.down);
        Place(eye);
        ShoveAside(driver.Transform.Position + Vector3.UnitY, eye.Transform.Position);
    }

    void Aim(Body vehicle)
    {
        bool isCarried = fall!.place >= Fall.Place.Side && hitter.IsThere;
        var seen = !isCarried ? default : fall.place == Fall.Place.Side ? hitter.Outward : hitter.Ahead;
        if (!isAimed && isCarried)
        {
            // who is carried along is seen from where his vehicle isn't
            var (right, aside) = (Vector3.Cross(Vector3.UnitY, seen), Transform.Position - (fall.place == Fall.Place.Side ? hitter.Side : hitter.Middle) + Foresight * (vehicle.Velocity - hitter.Velocity));
            side = Vector3.Dot(aside, right) > 0 ? -fall.side : fall.side;
        }
        float wanted = isCarried ? Angles.Heading(-seen) + side : way + fall.side;
        if (!isAimed)
            (aim, aimChanges, isAimed) = (wanted, 0, true);
        aim = Spring.Damp(aim, aim + Angles.Between(aim, wanted), ref aimChanges, Follows, Clock.Delta);
    }

    void Place(OrbitCamera eye)
    {
        var his = driver!.Transform;
        var home = his.Object.Parent!.Transform.ToWorld(seat);
        float share = Ease.Smooth(0, 1, MathF.Min((Since + fall!.hitFirst) / Leaves, (lasts - Since) / Returns));
        if (fall.place == Fall.Place.Seat || Spot() is not { } spot)
        {
            his.Position = home + share * MathF.Max(0, fall.at.Y) * Vector3.UnitY;
            Face(eye.Transform.Position);
            return;
        }
        his.Position = Vector3.Lerp(home, spot, share) + 4 * share * (1 - share) * Bow * Vector3.UnitY;
        if (fall.place == Fall.Place.Side)
            his.Rotation = Angles.Look(hitter.Outward + Vectors.Unit((eye.Transform.Position - his.Position).WithY(0)));
        else if (fall.place is Fall.Place.Top or Fall.Place.Nose)
            Face(eye.Transform.Position);
        else
            his.Rotation = Angles.ToTurn(0, way + fall.turned, 0);
    }

    /// <summary>Where he is until he comes back.</summary>
    Vector3? Spot()
    {
        var near = Transform.Position + Vector3.Transform(fall!.at, Angles.ToTurn(0, way, 0));
        return fall.place switch
        {
            Fall.Place.Vehicle => near,
            Fall.Place.Ground => near.WithY(GroundAt(near) ?? near.Y),
            Fall.Place.Side when hitter.IsThere => hitter.SideTowards(MathF.CopySign(FromVehicle, side) * Vector3.Cross(Vector3.UnitY, hitter.Outward)) + fall.at.Y * Vector3.UnitY + fall.at.Z * hitter.Outward,
            Fall.Place.Top when hitter.IsThere => hitter.Top + fall.at.Y * Vector3.UnitY,
            Fall.Place.Nose when hitter.IsThere => hitter.Nose + fall.at.Y * Vector3.UnitY + fall.at.Z * hitter.Ahead,
            _ => null,
        };
    }

    float? GroundAt(Vector3 place)
    {
        met.Clear();
        PhysicsWorld.RaycastAll(place + Above * Vector3.UnitY, -Vector3.UnitY, met, Above + Below, others, triggersToo: false);
        foreach (var hit in met)
            if (hit.Body is null)
                return hit.Point.Y;
        return null;
    }

    /// <summary>Nothing that flies about sticks in him, or hides him.</summary>
    void ShoveAside(Vector3 chest, Vector3 eye)
    {
        met.Clear();
        var sight = eye - chest;
        PhysicsWorld.SphereCastAll(chest, Round, sight, met, sight.Length(), others);
        foreach (var hit in met)
        {
            if (hit.Body is not { IsKinematic: false } loose)
                continue;
            var off = loose.Transform.Position - chest;
            off = Vectors.Unit(off - Vector3.Dot(off, sight) / sight.LengthSquared() * sight);
            loose.Velocity += MathF.Max(0, Shoves - Vector3.Dot(loose.Velocity, off)) * off;
        }
    }
}
