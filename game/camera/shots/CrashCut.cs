using Hurtle.Ragdolls;
using Tumble.Physics;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>
/// The vehicle's own crash: first it is seen from near and from its side, as its nose gives way; then for a breath together with the driver whom it
/// threw out; and the camera goes on with him.
/// </summary>
sealed class CrashCut(CameraMove rig) : Cut(rig)
{
    /// <summary>The part of the way from the vehicle to the driver where the middle of the picture is, and his metres above it up to which it counts.</summary>
    const float Middle = 0.4f, Within = 22;

    /// <summary>Metres: what hides no more than its wheels may stay.</summary>
    const float AboveWheels = 1.2f;

    readonly ClearView vehicleView = new();
    Transform? crashed;
    Body? body;
    double start;

    public override bool IsOn => crashed is not null;

    /// <summary>The vehicle, as long as it counts alone; else null.</summary>
    public Vector3? Subject => Alive(crashed) && Clock.RealTime < start + Rig.crashAlone ? crashed.Position + AboveWheels * Vector3.UnitY : null;

    public void Begin(Transform vehicle)
    {
        (crashed, body, start) = (vehicle, vehicle.Object.Get<Body>(), Clock.RealTime);
        vehicleView.Cut(ShotOfVehicle(vehicle));
        Rig.PlayerView.Cut(ShotOfBoth(vehicle));
    }

    public void End() => crashed = null;

    ClearView.Shot ShotOfVehicle(Transform vehicle) =>
        new(vehicle.Position, Rig.crashAloneTurn, new(0, Rig.crashAloneDistance + Rig.crashAlonePerMetre * Rig.ReachBack, Rig.crashAloneBelow), body);

    ClearView.Shot ShotOfBoth(Transform vehicle)
    {
        var way = RagdollController.Ins is { } driver ? driver.position - vehicle.Position : default;
        if (way.Length() > Within)
            way *= Within / way.Length();
        var middle = vehicle.Position + way * Middle;
        float distance = Rig.crashDistance + Rig.ReachBack + Rig.crashDistancePerMetre * way.Length();
        return new(middle.WithY(MathF.Max(middle.Y, vehicle.Position.Y + 1.5f)), Rig.crashTurn, distance * Vector3.UnitY, Rig.targetRigid);
    }

    /// <returns>False once the shot is over: so it is when a bone breaks, which has a slow motion of its own.</returns>
    public override bool Frame()
    {
        float since = (float)(Clock.RealTime - start);
        if (!Alive(crashed) || since >= Rig.crashTime || RagdollSkeleton.WasSlowMotion || !GameManager.inGameplay)
        {
            if (!RagdollSkeleton.WasSlowMotion)
                Clock.Scale = 1;
            End();
            return false;
        }
        Clock.Scale = Rig.crashTimeScale.At(since);
        float both = Ease.Smooth(0, 1, (since - Rig.crashAlone) / Rig.crashWidens);
        var (first, then) = (ShotOfVehicle(crashed), ShotOfBoth(crashed));
        Rig.Show(Ease.Mix(first.Player, then.Player, both), Ease.Mix(first.Turn + vehicleView.Seek(first), then.Turn + Rig.PlayerView.Seek(then), both),
            Ease.Mix(first.Offset, then.Offset, both));
        return true;
    }
}
