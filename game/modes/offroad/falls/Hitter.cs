using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>What hit an off-road vehicle, and the places on it that a driver can get to.</summary>
readonly struct Hitter
{
    /// <summary>Metres that he keeps from its edges.</summary>
    const float FromEdge = 0.8f;

    readonly Transform it;
    readonly float at, room;
    readonly Vector3 side, along, top, nose, middle, outward;

    public Hitter(in Contact contact, Vector3 vehicle)
    {
        it = contact.Other.Transform;
        Drives = contact.Other.Get<TrafficVehicle>() is not null;
        var box = contact.OtherCollider.WorldBounds;
        var (half, way) = (box.Size / 2, vehicle - box.Centre);
        bool isAlongX = MathF.Abs(way.X) / half.X > MathF.Abs(way.Z) / half.Z;
        var (outer, edge) = isAlongX ? (MathF.Sign(way.X) * Vector3.UnitX, Vector3.UnitZ) : (MathF.Sign(way.Z) * Vector3.UnitZ, Vector3.UnitX);
        var point = contact.Points.Length > 0 ? contact.Points[0].Point : vehicle;
        room = MathF.Max(0, Vector3.Dot(half, edge) - FromEdge);
        at = Math.Clamp(Vector3.Dot(point - box.Centre, edge), -room, room);
        float deep = Vector3.Dot(half, Vector3.Abs(outer));
        var face = box.Centre + at * edge;
        (middle, outward, along) = (it.ToLocal(box.Centre), it.ToLocalDirection(outer), it.ToLocalDirection(edge));
        side = it.ToLocal((face + deep * outer).WithY(box.Min.Y));
        top = it.ToLocal((face + MathF.Max(0, deep - FromEdge) * outer).WithY(box.Max.Y));
        var ahead = it.Forward;
        foreach (var part in contact.Other.AllInChildren<Collider>())
            nose.Z = MathF.Max(nose.Z, Vector3.Dot(part.WorldBounds.Centre - it.Position, ahead) + Vector3.Dot(part.WorldBounds.Size / 2, Vector3.Abs(ahead)));
    }

    /// <summary>It is on its own way.</summary>
    public bool Drives { get; }

    public SceneObject? Object => it.OrNull()?.Object;
    public bool IsThere => it.OrNull() is not null;
    public Vector3 Nose => it.ToWorld(nose);
    public Vector3 Middle => it.ToWorld(middle);
    public Vector3 Top => it.ToWorld(top);

    /// <summary>The foot of the side that hit him, and the way out of it.</summary>
    public Vector3 Side => it.ToWorld(side);

    /// <summary>The same so many metres further that way, as far as it goes.</summary>
    public Vector3 SideTowards(Vector3 way)
    {
        var edge = it.ToWorldDirection(along);
        return Side + (Math.Clamp(at + Vector3.Dot(way, edge), -room, room) - at) * edge;
    }

    public Vector3 Outward => it.ToWorldDirection(outward);
    public Vector3 Ahead => it.Forward;
    public Vector3 Velocity => it.OrNull()?.Object.Get<Body>()?.Velocity ?? default;

    /// <summary>Who hangs on it wants it to drive straight on.</summary>
    public void DriveOn() => it.Object.Get<SkidsRound>()?.Calm();
}
