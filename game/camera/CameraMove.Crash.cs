using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>
/// The vehicle's own crash: first it is seen from near and from its side, as its nose gives way; then for a breath together with the driver whom it
/// threw out; and the camera goes on with him.
/// </summary>
public sealed partial class CameraMove
{
    /// <summary>Real seconds of that shot; with 0 the camera stays with the driver all the time.</summary>
    public float crashTime;

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve crashTimeScale = Curve.Linear();

    /// <summary>The rig's turn, in degrees: nearly level, so that the one is in the lower half of the picture and the other in the upper.</summary>
    public Vector3 crashTurn = new(-86, 24, 0);

    /// <summary>Metres from the two, and what each metre between them adds.</summary>
    public float crashDistance = 2.5f, crashDistancePerMetre = 0.45f;

    /// <summary>Real seconds for which only the vehicle counts, and those after them in which the driver comes into the picture.</summary>
    public float crashAlone = 0.45f, crashWidens = 0.3f;

    /// <summary>The rig's turn until then, the metres from the vehicle, what each metre behind its driver adds, and how far it is below the middle.</summary>
    public Vector3 crashAloneTurn = new(-81, 62, 0);
    public float crashAloneDistance = 3, crashAlonePerMetre = 1.1f, crashAloneBelow = 0.7f;

    /// <summary>The part of the way from the vehicle to the driver where the middle of the picture is, and his metres above it up to which it counts.</summary>
    const float CrashMiddle = 0.4f, CrashWithin = 22;

    /// <summary>Metres: what hides no more than its wheels may stay.</summary>
    const float AboveWheels = 1.2f;

    readonly ClearView vehicleView = new();
    Transform? crashed;
    Body? crashedBody;
    float crashStart;

    /// <summary>The shot is on.</summary>
    public bool ShowsCrash => crashed is not null;

    /// <summary>What has to be in sight: the driver, or his vehicle as long as it counts alone.</summary>
    public Vector3 Subject(Vector3 driver) => Alive(crashed) && Clock.Real < crashStart + crashAlone ? crashed!.Position + AboveWheels * Vector3.UnitY : driver;

    /// <summary>A vehicle had its first hit.</summary>
    public void ShowCrash(Transform vehicle)
    {
        if (crashTime <= 0 || ShowsWin || GameManager.win || RagdollSkeleton.WasSlowMotion || !Alive(target))
            return;
        (crashed, crashedBody, crashStart) = (vehicle, vehicle.Object.Get<Body>(), Clock.Real);
        vehicleView.Cut(ShotOfVehicle());
        clearView.Cut(ShotOfBoth());
    }

    ClearView.Shot ShotOfVehicle() => new(crashed!.Position, crashAloneTurn, new(0, crashAloneDistance + crashAlonePerMetre * reachBack, crashAloneBelow), crashedBody);

    ClearView.Shot ShotOfBoth()
    {
        var way = RagdollController.Ins is { } driver ? driver.position - crashed!.Position : default;
        if (way.Length() > CrashWithin)
            way *= CrashWithin / way.Length();
        var middle = crashed!.Position + way * CrashMiddle;
        return new(middle.WithY(MathF.Max(middle.Y, crashed.Position.Y + 1.5f)), crashTurn, (crashDistance + reachBack + crashDistancePerMetre * way.Length()) * Vector3.UnitY, targetRigid);
    }

    /// <returns>False once the shot is over: so it is when a bone breaks, which has a slow motion of its own.</returns>
    bool FrameCrash()
    {
        float since = Clock.Real - crashStart;
        if (!Alive(crashed) || since >= crashTime || RagdollSkeleton.WasSlowMotion || !GameManager.inGameplay)
        {
            if (!RagdollSkeleton.WasSlowMotion)
                Clock.Scale = 1;
            crashed = null;
            return false;
        }
        Clock.Scale = crashTimeScale.At(since);
        float both = Ease.Smooth(0, 1, (since - crashAlone) / crashWidens);
        var (first, then) = (ShotOfVehicle(), ShotOfBoth());
        Transform.Place(Ease.Mix(first.Player, then.Player, both), Turned(Ease.Mix(first.Turn + vehicleView.Seek(first), then.Turn + clearView.Seek(then), both)));
        camTrans.LocalPosition = Ease.Mix(first.Offset, then.Offset, both);
        if (jolt > 0)
            Quake();
        return true;
    }
}
