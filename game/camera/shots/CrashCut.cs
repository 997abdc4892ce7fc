using Hurtle.Ragdolls;
using Tumble.Physics;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>
/// The vehicle's own crash: first it is seen from near and from its side, as its nose gives way; then for a breath together with the driver whom it
/// threw out; and the camera goes on with him.
/// </summary>
public sealed class CrashCut : Cut
{
    /// <summary>Real seconds that it takes; with 0 the camera stays with the driver all the time.</summary>
    public float seconds;

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve timeScale = Curve.Linear();

    /// <summary>The rig's turn, in degrees: nearly level, so that the one is in the lower half of the picture and the other in the upper.</summary>
    public Vector3 turn = new(-86, 24, 0);

    /// <summary>Metres from the two, and what each metre between them adds.</summary>
    public float distance = 2.5f, distancePerMetre = 0.45f;

    /// <summary>Real seconds for which only the vehicle counts, and those after them in which the driver comes into the picture.</summary>
    public float alone = 0.45f, widens = 0.3f;

    /// <summary>The rig's turn until then, the metres from the vehicle, what each metre behind its driver adds, and how far it is below the middle.</summary>
    public Vector3 aloneTurn = new(-81, 62, 0);
    public float aloneDistance = 3, alonePerMetre = 1.1f, aloneBelow = 0.7f;

    /// <summary>The part of the way from the vehicle to the driver where the middle of the picture is, and his metres above it up to which it counts.</summary>
    const float Middle = 0.4f, Within = 22;

    /// <summary>Metres: what hides no more than its wheels may stay. And how far above it the middle of both is at least.</summary>
    const float AboveWheels = 1.2f, LeastHeight = 1.5f;

    readonly ClearView vehicleView = new();
    Transform? crashed;
    Body? body;
    double start;

    public override bool IsOn => crashed is not null;

    /// <summary>The vehicle, as long as it counts alone; else null.</summary>
    public Vector3? Subject => Alive(crashed) && Clock.RealTime < start + alone ? crashed.Position + AboveWheels * Vector3.UnitY : null;

    public void Begin(Transform vehicle)
    {
        (crashed, body, start) = (vehicle, vehicle.Object.Get<Body>(), Clock.RealTime);
        vehicleView.Cut(ShotOfVehicle(vehicle));
        Rig.PlayerView.Cut(ShotOfBoth(vehicle));
    }

    public void End() => crashed = null;

    ClearView.Shot ShotOfVehicle(Transform vehicle) =>
        new(vehicle.Position, aloneTurn, new(0, aloneDistance + alonePerMetre * Rig.ReachBack, aloneBelow), body);

    ClearView.Shot ShotOfBoth(Transform vehicle)
    {
        var way = RagdollController.Ins is { } driver ? driver.position - vehicle.Position : default;
        if (way.Length() > Within)
            way *= Within / way.Length();
        var middle = vehicle.Position + way * Middle;
        float away = distance + Rig.ReachBack + distancePerMetre * way.Length();
        return new(middle.WithY(MathF.Max(middle.Y, vehicle.Position.Y + LeastHeight)), turn, away * Vector3.UnitY, Rig.targetRigid);
    }

    /// <returns>False once the shot is over: so it is when a bone breaks, which has a slow motion of its own.</returns>
    public override bool Frame()
    {
        float since = Clock.RealSince(start);
        if (!Alive(crashed) || since >= seconds || RagdollSkeleton.WasSlowMotion || !GameManager.inGameplay)
        {
            if (!RagdollSkeleton.WasSlowMotion)
                Clock.Scale = 1;
            End();
            return false;
        }
        Clock.Scale = timeScale.At(since);
        float both = Ease.Smooth(0, 1, (since - alone) / widens);
        var (first, then) = (ShotOfVehicle(crashed), ShotOfBoth(crashed));
        Rig.Show(Ease.Mix(first.Player, then.Player, both), Ease.Mix(first.Turn + vehicleView.Seek(first), then.Turn + Rig.PlayerView.Seek(then), both),
            Ease.Mix(first.Offset, then.Offset, both));
        return true;
    }
}
