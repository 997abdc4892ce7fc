using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// On an off-road vehicle: as its run is over and the camera cuts, it stands on its road near by, in one of the scenes below this object. Each run
/// shows another one.
/// </summary>
public sealed class RoadsideScenes : Component, IContactEntered
{
    /// <summary>The driver in his usual place, who isn't there meanwhile.</summary>
    public SceneObject? driver;

    /// <summary>m/s from which on a hit is a hard one, and the seconds for which one remembers it.</summary>
    public float hard = 5, remembered = 6;

    /// <summary>Metres along the road at which there may be room, and from a lane's middle: nobody is to drive between the scene and the camera.</summary>
    static readonly float[] ways = [0, -3, 3, -6, 6, -9, 9, -12, 12, -16, 16, -20, 20, -24, 24];
    const float FromLane = 10;

    /// <summary>Balls that have to be free: how large, how high, and how far round the middle, in metres.</summary>
    const float Room = 1.2f, RoomHigh = 1.4f, RoomRound = 2;

    /// <summary>Metres above the road from which its ground is looked for, and behind a goal at which a winner stands: it is behind him, in the picture.</summary>
    const float Above = 3, BehindGoal = 23;

    /// <summary>Metres before a goal that are left free: from between it and the vehicle one would look at its door.</summary>
    const float BeforeGoal = 16;

    /// <summary>Metres round the line of sight and round the eye in which nothing may lie or stand that can be moved.</summary>
    const float ClearRound = 1.7f, ClearOfEye = 3.5f;

    /// <summary>Samples of the road, in thousands.</summary>
    const float Precision = 0.25f;

    readonly int vehicles = Layers.Mask("Vehicle", "Car", "VehicleMovablePart");
    readonly List<Collider> near = [];
    readonly List<RayHit> inTheWay = [];

    /// <summary>When something hard hit it last, in game time.</summary>
    public float LastHit { get; private set; } = float.NegativeInfinity;

    public void OnContactEntered(Contact contact)
    {
        if (GameManager.inGameplay && contact.OtherBody is not null && contact.RelativeVelocity.LengthSquared() > hard * hard)
            LastHit = Clock.Now;
    }

    /// <summary>Puts the vehicle and its driver into the next scene that fits; null if there is no room on the road.</summary>
    public RoadsideScene? Show()
    {
        if (Get<Body>() is not { } vehicle || FindRoom() is not var (place, ahead) || Rota.Next(Object.AllInChildren<RoadsideScene>(inactiveToo: true), static scene => scene.Name, Fits) is not { } scene)
            return null;
        vehicle.IsKinematic = true;
        driver.OrNull()?.SetActive(false);
        Get<Battered>()?.souvenirs.OrNull()?.SetActive(false);   // the scene brings its own
        Transform.Place(place, Angles.Look(ahead));
        var turn = Transform.Rotation * Angles.ToTurn(0, Vantage.SideOf(vehicle, place + scene.middle.Y * Vector3.UnitY, scene.ToEye(Transform.Rotation)), 0);
        Transform.Place(place - scene.sunk * Vector3.UnitY, turn * Angles.ToTurn(scene.lean.X, scene.lean.Y, scene.lean.Z));
        scene.Object.SetParent(null);
        scene.Transform.Place(place, turn);
        ClearView(scene);
        scene.Object.SetActive(true);
        scene.OnShown.Invoke();
        return scene;
    }

    /// <summary>What lies about between the scene and the camera, or beside that, has gone as it cuts.</summary>
    void ClearView(RoadsideScene scene)
    {
        inTheWay.Clear();
        near.Clear();
        PhysicsWorld.SphereCastAll(scene.Eye, ClearRound, scene.Middle - scene.Eye, inTheWay, scene.distance);
        PhysicsWorld.OverlapSphere(scene.Eye, ClearOfEye, near);
        near.AddRange(inTheWay.Select(static hit => hit.Collider));
        foreach (var thing in near)
            if (thing.Body is { } body && !body.Object.IsBelow(Object) && body.Object.Get<CameraMove>() is null)
                body.Object.SetActive(false);
    }

    bool Fits(RoadsideScene scene) => scene.after switch
    {
        RoadsideScene.Cause.Won => GameManager.win,
        RoadsideScene.Cause.Dry => !GameManager.win && GameVehicleController.Instance is { currentFuel: <= 0 },
        _ => !GameManager.win && (Clock.Now - LastHit < remembered || GameVehicleController.Instance is not { currentFuel: <= 0 }),
    };

    /// <summary>A free place on the road near by, or behind the goal, and the road's way there.</summary>
    (Vector3 Place, Vector3 Ahead)? FindRoom()
    {
        if (RacePath.Ins?.spline is not { } road)
            return null;
        var (point, progress) = road.FindClosest(Transform.Position, Precision);
        var ahead = road.GetForward(progress);
        float beyond = MathF.Max(0, Vector3.Dot(Transform.Position - point, ahead));
        if (GameManager.win && SceneTarget.Ins is { } goal)
            beyond = MathF.Max(beyond, Vector3.Dot(goal.EndPos - point, ahead) + BehindGoal);
        else if (SceneTarget.Ins is { } missed)
            beyond = MathF.Min(beyond, Vector3.Dot(missed.EndPos - point, ahead) - BeforeGoal);
        foreach (float way in ways)
            if (EndScene.FindGround(point + (beyond + way) * ahead + Above * Vector3.UnitY, ~vehicles, out var ground) && ground.Body is null && IsFree(ground.Point, ahead))
                return (ground.Point, ahead);
        return null;
    }

    bool IsFree(Vector3 place, Vector3 ahead)
    {
        foreach (var passing in Find.All<ThrowsAside>())
            if (MathF.Abs(Vector3.Dot(place - passing.Transform.Position, passing.Transform.Right)) < FromLane)
                return false;
        var right = Vectors.Unit(Vector3.Cross(Vector3.UnitY, ahead));
        foreach (var aside in (ReadOnlySpan<Vector3>)[default, ahead, -ahead, right, -right])
        {
            near.Clear();
            PhysicsWorld.OverlapSphere(place + RoomHigh * Vector3.UnitY + RoomRound * aside, Room, near, triggersToo: false);
            if (near.Exists(other => !other.Object.IsBelow(Object)))
                return false;
        }
        return true;
    }
}
