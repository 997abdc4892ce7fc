using Hurtle.Ragdolls;
using Tumble.Physics;
using Tumble.UI;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>
/// The vehicle's own crash: it is seen from near, as its nose gives way, unless its driver has left it already; then he flies towards us, and below him
/// one sees what becomes of it, until the camera closes in on his face. After that it flies on behind him. Two who ride together are seen both at once.
/// </summary>
public sealed class CrashCut : Cut
{
    /// <summary>Real seconds that it takes; with 0 the camera stays with the driver all the time. For the first of them only the vehicle counts.</summary>
    public float seconds, alone = 0.25f;

    /// <summary>Real seconds after the hit for which the vehicle stays in the picture with its driver.</summary>
    public float together = 0.85f;

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve timeScale = Curve.Linear();

    /// <summary>From where one sees the vehicle, and then whoever was in it or on it: in each crash from another place.</summary>
    public CrashView[] ofVehicle = [], ofDriver = [];

    /// <summary>Real seconds that the driver's face stays longer, unless a bone breaks: else he would be small before what he is about to hit.</summary>
    const float Longer = 0.5f;

    /// <summary>The share of the distance to him that is left in a wide window, which has room beside him.</summary>
    const float InWide = 0.8f;

    /// <summary>
    /// Metres that the camera is further away from two who ride together: as long as their vehicle is in the picture too, and what is left of that
    /// once they are out of it, in a wide window and in a narrow one; and the share of the way there in a real second.
    /// </summary>
    const float ForTwo = 1, ForTwoThrown = -0.4f, ForTwoThrownInNarrow = 0.5f, ComesNear = 3;

    /// <summary>Metres that two may be apart for that, in a narrow window; and what each metre more adds, for both to stay whole in the picture.</summary>
    const float Together = 0.8f, PerMetreApart = 1.3f;

    /// <summary>Metres by which the picture's middle is then above them in a narrow window: below them there would be nothing but ground.</summary>
    const float SkyInNarrow = 0.65f;

    /// <summary>How near it may come to the eye, as a part of their distance: nearer, it would fill the picture.</summary>
    const float Near = 0.6f;

    /// <summary>Real seconds before that: until then what they hit seems to fly out of the way, and the camera would stand in it.</summary>
    const float Knocked = 0.15f;

    /// <summary>Metres by which a driver has to be above his vehicle to be seen with it from the hit on.</summary>
    const float Above = 2;

    /// <summary>How far up his head may be as long as his vehicle is below him, as a part of half the picture's height; in a wide window his way to the goal is told lower down.</summary>
    const float AboveVehicle = 0.78f, AboveVehicleInWide = 0.53f;

    /// <summary>Real seconds in which the camera closes in on him.</summary>
    const float ClosesIn = 0.3f;

    /// <summary>How far he is above the picture's middle until then, his vehicle below it, and either to its side, as parts of their distance; and the degrees from above at most.</summary>
    const float HimUp = 0.18f, VehicleDown = 0.37f, ToSide = 0.14f, Steepest = 62;

    readonly Vantage vehicleView = new();
    CrashView first = new(), then = new();
    Transform? crashed;
    Body? body;
    BetweenTwo? riders;
    double start;
    float forTwo, sky;
    bool showsDriver, hasLeft, fliesAtUs;

    /// <summary>The crash itself is over, and the picture stays with his face: what he has reached may be told.</summary>
    public bool Lingers => Clock.RealSince(start) >= seconds;

    /// <summary>It is part of the picture, even before who was in it: two who ride together are seen as they part from it, unless it flies at us.</summary>
    public bool ShowsVehicle => !showsDriver || (Rig.Rider.OrNull() is null ? Clock.RealSince(start) < together : !fliesAtUs);

    /// <summary>The vehicle, as long as it alone counts; else null.</summary>
    public Vector3? Subject => IsOn && Alive(crashed) && !showsDriver && !hasLeft ? crashed.Position + CameraMove.AboveWheels * Vector3.UnitY : null;

    /// <summary>From where one will see the driver once the vehicle doesn't count any more: he turns that way before.</summary>
    public Vector3? NextEye => IsOn && !showsDriver && RagdollController.Ins is { } driver ? driver.position + Vector3.Transform(then.distance * Vector3.UnitY, Angles.ToTurn(then.turn)) : null;

    internal override float Clears => showsDriver ? base.Clears : 0;   // what flies about is part of the crash
    internal override bool FollowsHead => showsDriver && Rig.Rider.OrNull() is null;
    internal override float FreeTop => Ease.Mix(Canvas.HasRoomBeside ? AboveVehicleInWide : AboveVehicle, base.FreeTop, Nearness);

    public void Begin(Transform vehicle)
    {
        (IsOn, crashed, body, start, showsDriver, fliesAtUs) = (true, vehicle, vehicle.Object.Get<Body>(), Clock.RealTime, false, false);
        first = Rota.Next(ofVehicle, static view => $"crash {view.turn}") ?? first;
        then = Rota.Next(ofDriver, static view => $"face {view.turn}") ?? then;
        hasLeft = RagdollController.Ins is { animatedRagdollEnabled: true } driver && driver.position.Y > vehicle.Position.Y + Above;
        if (!hasLeft)
            vehicleView.Cut(ShotOfVehicle(vehicle));
    }

    Vantage.Shot ShotOfVehicle(Transform vehicle) =>
        new(vehicle.Position, first.turn, new(0, first.distance + Rig.ReachBack, first.below)) { Followed = body, Above = CameraMove.AboveWheels };

    /// <summary>How far the camera has closed in on him, 0 to 1.</summary>
    float Nearness => Ease.Smooth(0, 1, (Clock.RealSince(start) - together) / ClosesIn);

    Vantage.Shot ShotOfDriver(Vector3 driver, Vector3 vehicle)
    {
        float wide = Canvas.HasRoomBeside ? InWide : 1, far = then.withVehicle * wide;
        var way = Vector3.Transform(vehicle - driver, Angles.ToTurn(0, -then.turn.Y, 0));
        float aside = far * Math.Clamp(way.X / (far + MathF.Max(way.Z, 0)) / 2, -ToSide, ToSide);
        return Rig.ShotOf(driver, then.turn with { X = Ease.Mix(TiltForBoth(way, far), then.turn.X, Nearness) },
            Ease.Mix(new Vector3(aside, far, -HimUp * far), new(0, then.distance * wide, then.below), Nearness));
    }

    /// <summary>The rig's tilt with which both keep their heights in the picture: as he flies away from his vehicle, the eye sinks from over him to beside him.</summary>
    /// <param name="way">From him to his vehicle, as one looks from there, but level.</param>
    float TiltForBoth(Vector3 way, float far)
    {
        float along = way.Z - VehicleDown * way.Y, down = -way.Y - VehicleDown * way.Z, apart = MathF.Max(new Vector2(along, down).Length(), 0.1f);
        float steepness = MathF.Atan2(down, along) - MathF.Asin(MathF.Min(far * (HimUp + VehicleDown) / apart, 1));
        return Math.Clamp(float.RadiansToDegrees(steepness) - 90, then.turn.X, Steepest - 90);
    }

    /// <summary>From ahead, or from wherever no wall is, as they have likely hit one: rather from a little higher than that one would see their backs until they have turned.</summary>
    Vantage.Shot ShotOfRiders =>
        Rig.ShotOf(Rig.target!.Position, then.turn, new(0, then.distance + forTwo, sky)) with { Aside = 3, Up = 0.5f, Cuts = true };

    /// <returns>False once the shot is over: so it is when a bone breaks, which has a slow motion of its own.</returns>
    public override bool Frame()
    {
        float since = Clock.RealSince(start);
        if (Rig.Rider.OrNull() is not null)
            return ShowRiders(since);
        if (!Alive(crashed) || since >= seconds + Longer || RagdollSkeleton.WasSlowMotion || !GameManager.inGameplay)
        {
            if (!RagdollSkeleton.WasSlowMotion || !Rig.HasTimeForBreak)   // a lost run has none for a bone
                GameRun.SetPace(1);
            return GoOn();
        }
        GameRun.SetPace(timeScale.At(since));
        if (since < alone && !hasLeft || RagdollController.Ins is not { ragdollEnabled: true } driver)
            Rig.Show(ShotOfVehicle(crashed), vehicleView);
        else
            ShowPeople(ShotOfDriver(driver.position, crashed.Position));
        return true;
    }

    /// <summary>From before him the camera cuts to behind him: easing would turn the picture round.</summary>
    bool GoOn()
    {
        End();
        if (showsDriver)
            Rig.CutToView();
        return false;
    }

    void ShowPeople(in Vantage.Shot shot)
    {
        if (!showsDriver)
        {
            showsDriver = true;
            Rig.LookFromNear();
            Rig.Vantage.Cut(shot);
            Rig.CutSight();
        }
        Rig.Show(shot, Rig.Vantage);
    }

    bool ShowRiders(float since)
    {
        if (since >= seconds || !GameManager.inGameplay)
            return GoOn();
        if (since < Knocked)
            return false;
        if (!showsDriver)
            (forTwo, sky, riders) = (ForTwo, 0, Rig.target!.Object.Get<BetweenTwo>());
        if (since > alone)
        {
            float share = MathF.Min(ComesNear * Clock.UnscaledDelta, 1);
            forTwo = Ease.Mix(forTwo, Canvas.HasRoomBeside ? ForTwoThrown : ForTwoThrownInNarrow + PerMetreApart * MathF.Max((riders.OrNull()?.Apart ?? 0) - Together, 0), share);
            sky = Ease.Mix(sky, Canvas.HasRoomBeside ? 0 : SkyInNarrow, share);
        }
        ShowPeople(ShotOfRiders);
        var eye = Rig.Cam.Transform.Position;
        fliesAtUs |= !Alive(crashed) || Vector3.Distance(crashed.Position, eye) < Near * Vector3.Distance(Rig.target!.Position, eye);
        return true;
    }
}
