using Hurtle.Ragdolls;
using Tumble.Physics;
using Tumble.UI;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>
/// The vehicle's own crash: first it is seen from near, as its nose gives way, or from above its driver if he has left it already; then, from as
/// near, his face. After that the camera flies on behind him. Two who ride together are seen both at once.
/// </summary>
public sealed class CrashCut : Cut
{
    /// <summary>Real seconds that it takes; with 0 the camera stays with the driver all the time. For the first of them only the vehicle counts.</summary>
    public float seconds, alone = 0.25f;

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

    /// <summary>Real seconds for which they are still on it, whatever it hides.</summary>
    const float OnBoard = 0.5f;

    /// <summary>Real seconds before that: until then what they hit seems to fly out of the way, and the camera would stand in it.</summary>
    const float Knocked = 0.15f;

    /// <summary>Metres from a driver who flies above his crash to the eye, the degrees by which it is above him, and how far above it he has to be.</summary>
    const float FromFlier = 3.2f, OverFlier = 55, Above = 2;

    readonly Vantage vehicleView = new();
    CrashView first = new(), then = new();
    Transform? crashed;
    Body? body;
    BetweenTwo? riders;
    double start;
    float forTwo, sky;
    bool showsDriver, showsBoth;

    /// <summary>The crash itself is over, and the picture stays with his face: what he has reached may be told.</summary>
    public bool Lingers => Clock.RealSince(start) >= seconds;

    /// <summary>It is part of the picture, even before who was in it: two who ride together are still on it at first.</summary>
    public bool ShowsVehicle => !showsDriver || Rig.Rider.OrNull() is not null && Clock.RealSince(start) < OnBoard;

    /// <summary>The vehicle, as long as it alone counts; else null.</summary>
    public Vector3? Subject => IsOn && Alive(crashed) && !showsDriver && !showsBoth ? crashed.Position + CameraMove.AboveWheels * Vector3.UnitY : null;

    /// <summary>From where one will see the driver once the vehicle doesn't count any more: he turns that way before.</summary>
    public Vector3? NextEye => IsOn && !showsDriver && RagdollController.Ins is { } driver ? driver.position + Vector3.Transform(then.distance * Vector3.UnitY, Angles.ToTurn(then.turn)) : null;

    internal override float Clears => showsDriver ? base.Clears : 0;   // what flies about is part of the crash
    internal override bool FollowsHead => showsDriver && Rig.Rider.OrNull() is null;

    public void Begin(Transform vehicle)
    {
        (IsOn, crashed, body, start, showsDriver) = (true, vehicle, vehicle.Object.Get<Body>(), Clock.RealTime, false);
        first = Rota.Next(ofVehicle, static view => $"crash {view.turn}") ?? first;
        then = Rota.Next(ofDriver, static view => $"face {view.turn}") ?? then;
        showsBoth = RagdollController.Ins is { animatedRagdollEnabled: true } driver && driver.position.Y > vehicle.Position.Y + Above;
        if (showsBoth)
        {
            Rig.LookFromNear();
            Rig.CutSight();
        }
        else
            vehicleView.Cut(ShotOfVehicle(vehicle));
    }

    Vantage.Shot ShotOfVehicle(Transform vehicle) =>
        new(vehicle.Position, first.turn, new(0, first.distance + Rig.ReachBack, first.below)) { Followed = body, Above = CameraMove.AboveWheels };

    Vantage.Shot ShotOfDriver(RagdollController driver) =>
        Rig.ShotOf(driver.position, then.turn, new(0, then.distance * (Canvas.HasRoomBeside ? InWide : 1), then.below));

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
            if (!RagdollSkeleton.WasSlowMotion)
                Clock.Scale = 1;
            return GoOn();
        }
        Clock.Scale = timeScale.At(since);
        if (since < alone && showsBoth)
            ShowBelow(RagdollController.Ins!.position, crashed.Position);
        else if (since < alone || RagdollController.Ins is not { ragdollEnabled: true } driver)
            Rig.Show(ShotOfVehicle(crashed), vehicleView);
        else
            ShowPeople(ShotOfDriver(driver));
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

    /// <summary>Over him, he in the upper half of the picture and his vehicle's crash in the lower one; halfway round him, as he is turning from where he was seen in flight to where he will be.</summary>
    void ShowBelow(Vector3 flier, Vector3 vehicle)
    {
        var over = new Vector3(OverFlier - 90, Rig.PresentTurn.Y + Angles.Between(Rig.PresentTurn.Y, then.turn.Y) / 2, 0);
        var eye = flier + FromFlier * Vector3.Transform(Vector3.UnitY, Angles.ToTurn(over));
        var down = eye - vehicle;
        over.X = (OverFlier + float.RadiansToDegrees(MathF.Atan2(down.Y, down.WithY(0).Length()))) / 2 - 90;
        Rig.Show(eye - FromFlier * Vector3.Transform(Vector3.UnitY, Angles.ToTurn(over)), over, FromFlier * Vector3.UnitY);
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
        return true;
    }
}
