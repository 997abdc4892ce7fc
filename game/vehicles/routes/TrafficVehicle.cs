using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>One vehicle of a <see cref="Traffic"/>. Behind the end of the road it begins anew.</summary>
public sealed class TrafficVehicle : Component
{
    /// <summary>Which way is up for one that stays level.</summary>
    public Vector3 vectorUp = Vector3.UnitY;

    HermitSpline? road;
    float progress, speed, maxSize;
    bool forceVectorUp;

    public Traffic? traffic { get; private set; }

    /// <param name="speed">Metres in each physics step.</param>
    public void Initialize(Traffic traffic, HermitSpline spline, float speed, float progress, bool forceVectorUp)
    {
        (this.traffic, road, this.speed, this.progress, this.forceVectorUp) = (traffic, spline, speed, progress, forceVectorUp);
        SetVehicle(progress);
    }

    protected override void OnStep()
    {
        if (road is null)
            return;
        bool beginsAnew = progress == 0;
        progress += road.delta * speed;
        if (beginsAnew || Get<Body>() is not { } body)
            SetVehicle(progress);
        else
        {
            // Sent there it is drawn on its way, smoothly, and pushes what it meets.
            var (place, turn) = PoseAt(progress);
            body.MovePosition(place);
            body.MoveRotation(turn);
        }
        if (progress >= 1)
            progress = 0;
    }

    /// <summary>Puts it on its road.</summary>
    public void SetVehicle(float progress)
    {
        if (road is null)
            return;
        var (place, turn) = PoseAt(progress);
        Transform.Place(place, turn);
    }

    (Vector3 Place, Quaternion Turn) PoseAt(float progress)
    {
        var ahead = road!.GetForward(progress);
        return (road.GetPoint(progress), forceVectorUp ? Angles.Look(Vectors.Unit(ahead.WithY(0)), vectorUp) : Angles.Look(ahead, road.GetUp(progress)));
    }

    /// <summary>The longest side of the box round all that is seen of it.</summary>
    public float MaxSize()
    {
        if (maxSize == 0)
        {
            var size = GetBounds(Object).Size;
            maxSize = MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        }
        return maxSize;
    }

    public static Bounds GetBounds(SceneObject o)
    {
        Bounds? all = null;
        foreach (var renderer in o.AllInChildren<Renderer>(inactiveToo: true))
            all = all is { } so ? so.With(renderer.Bounds.Min).With(renderer.Bounds.Max) : renderer.Bounds;
        return all ?? default;
    }
}
