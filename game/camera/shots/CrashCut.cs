using Hurtle.Ragdolls;
using Tumble.Physics;
using Tumble.UI;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>
/// The vehicle's own crash: first it is seen from near and from its side, as its nose gives way, or from above its driver if he has left it already;
/// then, from as near, his face. After that the camera flies on behind him.
/// </summary>
public sealed class CrashCut : Cut
{
    /// <summary>Real seconds that it takes; with 0 the camera stays with the driver all the time.</summary>
    public float seconds;

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve timeScale = Curve.Linear();

    /// <summary>Real seconds that the driver's face stays longer, unless a bone breaks: else he would be small before what he is about to hit.</summary>
    const float Longer = 0.5f;

    /// <summary>The share of the distance to him that is left in a wide window, which has room beside him.</summary>
    const float InWide = 0.8f;

    /// <summary>The rig's turn for the driver, in degrees, and the metres from him.</summary>
    public Vector3 turn = new(-84, 138, 0);
    public float distance = 3.6f;

    /// <summary>Degrees on top of that in every second crash, for him as for two who ride together.</summary>
    public float otherSide;

    /// <summary>The rig's turns for the driver, one crash after the other, in place of those two.</summary>
    public Vector3[] turns = [];

    /// <summary>Real seconds for which only the vehicle counts.</summary>
    public float alone = 0.5f;

    /// <summary>Metres from it at which its driver is clear of its roof, and the real seconds that he gets for that: until then both are seen from beside it, and then he alone counts.</summary>
    public float clear, leaves = 0.4f;

    /// <summary>The rig's turn until then, the metres from the vehicle, what each metre behind its driver adds, and how far it is below the middle.</summary>
    public Vector3 aloneTurn = new(-81, 62, 0);
    public float aloneDistance = 3, alonePerMetre = 1.1f, aloneBelow = 0.7f;

    /// <summary>
    /// Metres that the camera is further away from two who ride together: as long as their vehicle is in the picture too, and what is left of that
    /// once they are out of it, in a wide window and in a narrow one; and the share of the way there in a real second.
    /// </summary>
    const float ForTwo = 1, ForTwoThrown = -0.4f, ForTwoThrownInNarrow = 0.5f, ComesNear = 3;

    /// <summary>Metres that two may be apart for that, in a narrow window; and what each metre more adds, for both to stay whole in the picture.</summary>
    const float Together = 0.8f, PerMetreApart = 1.3f;

    /// <summary>Metres by which the picture's middle is then above them in a narrow window: below them there would be nothing but ground.</summary>
    const float SkyInNarrow = 0.65f;

    /// <summary>Real seconds before that: until then what they hit seems to fly out of the way, and the camera would stand in it.</summary>
    const float Knocked = 0.15f;

    /// <summary>Metres: what hides no more than its wheels may stay.</summary>
    const float AboveWheels = 1.2f;

    /// <summary>The preference that keeps from which side they were seen last time.</summary>
    const string Side = "crashSide";

    /// <summary>Metres from a driver who flies above his crash to the eye, the degrees by which it is above him, and how far above it he has to be.</summary>
    const float FromFlier = 3.2f, OverFlier = 55, Above = 2;

    readonly Vantage vehicleView = new();
    Transform? crashed;
    Body? body;
    BetweenTwo? riders;
    double start;
    float forTwo, sky;
    int side = 1;
    bool showsDriver, showsBoth;

    public override bool IsOn => crashed is not null;

    /// <summary>The crash itself is over, and the picture stays with his face: what he has reached may be told.</summary>
    public bool Lingers => IsOn && Clock.RealSince(start) >= seconds;

    /// <summary>The vehicle, as long as it counts; else null.</summary>
    public Vector3? Subject => Alive(crashed) && !showsDriver && !showsBoth ? crashed.Position + AboveWheels * Vector3.UnitY : null;

    /// <summary>He counts from now on, and his vehicle may vanish before him.</summary>
    public bool LeavesVehicle => clear > 0 && showsDriver;

    /// <summary>From where one will see the driver once the vehicle doesn't count any more: he turns that way before.</summary>
    public Vector3? NextEye => Alive(crashed) && !showsDriver && RagdollController.Ins is { } driver ? driver.position + Vector3.Transform(distance * Vector3.UnitY, Angles.ToTurn(Turn)) : null;

    public void Begin(Transform vehicle)
    {
        (crashed, body, start, showsDriver) = (vehicle, vehicle.Object.Get<Body>(), Clock.RealTime, false);
        if (turns.Length > 0 || otherSide != 0)
            Prefs.SetInt(Side, side = (Prefs.GetInt(Side) + 1) % Math.Max(turns.Length, 2));
        showsBoth = RagdollController.Ins is { animatedRagdollEnabled: true } driver && driver.position.Y > vehicle.Position.Y + Above;
        if (showsBoth)
        {
            Rig.LookFromNear();
            Rig.CutSight();
        }
        else
            vehicleView.Cut(ShotOfVehicle(vehicle));
    }

    public void End() => crashed = null;

    Vantage.Shot ShotOfVehicle(Transform vehicle) =>
        new(vehicle.Position, aloneTurn, new(0, aloneDistance + alonePerMetre * Rig.ReachBack, aloneBelow)) { Followed = body };

    Vector3 Turn => turns.Length > 0 ? turns[side] : turn with { Y = turn.Y + (side == 0 ? otherSide : 0) };

    Vantage.Shot ShotOfDriver(RagdollController driver) =>
        new(driver.position, Turn, distance * (Canvas.HasRoomBeside ? InWide : 1) * Vector3.UnitY) { Followed = Rig.Followed };

    /// <summary>From ahead, or from wherever no wall is, as they have likely hit one: rather from a little higher than that one would see their backs until they have turned.</summary>
    Vantage.Shot ShotOfRiders =>
        new(Rig.target!.Position, Turn, new(0, distance + forTwo, sky)) { Followed = Rig.Followed, Aside = 3, Up = 0.3f, Cuts = true };

    /// <summary>Over him, he in the upper half of the picture and his vehicle's crash in the lower one; halfway round him, as he is turning from where he was seen in flight to where he will be.</summary>
    void ShowBelow(Vector3 flier, Vector3 vehicle)
    {
        var over = new Vector3(OverFlier - 90, Rig.PresentTurn.Y + Angles.Between(Rig.PresentTurn.Y, Turn.Y) / 2, 0);
        var eye = flier + FromFlier * Vector3.Transform(Vector3.UnitY, Angles.ToTurn(over));
        var down = eye - vehicle;
        over.X = (OverFlier + float.RadiansToDegrees(MathF.Atan2(down.Y, down.WithY(0).Length()))) / 2 - 90;
        Rig.Show(eye - FromFlier * Vector3.Transform(Vector3.UnitY, Angles.ToTurn(over)), over, FromFlier * Vector3.UnitY);
    }

    void CutTo(in Vantage.Shot shot)
    {
        showsDriver = true;
        Rig.LookFromNear();
        Rig.Vantage.Cut(shot);
        Rig.CutSight();
    }

    bool ShowRiders(float since)
    {
        if (since >= seconds || !GameManager.inGameplay)
        {
            Rig.CutToView();
            End();
            return false;
        }
        if (since < Knocked)
            return false;
        if (!showsDriver)
        {
            (forTwo, sky, riders) = (ForTwo, 0, Rig.target!.Object.Get<BetweenTwo>());
            CutTo(ShotOfRiders);
        }
        if (since > alone)
        {
            float share = MathF.Min(ComesNear * Clock.UnscaledDelta, 1);
            forTwo = Ease.Mix(forTwo, Canvas.HasRoomBeside ? ForTwoThrown : ForTwoThrownInNarrow + PerMetreApart * MathF.Max((riders.OrNull()?.Apart ?? 0) - Together, 0), share);
            sky = Ease.Mix(sky, Canvas.HasRoomBeside ? 0 : SkyInNarrow, share);
        }
        Rig.Show(ShotOfRiders, Rig.Vantage);
        return true;
    }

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
            if (showsDriver)
                Rig.CutToView();   // from before him to behind him: easing would turn the picture round
            End();
            return false;
        }
        Clock.Scale = timeScale.At(since);
        if (since < alone && showsBoth)
        {
            ShowBelow(RagdollController.Ins!.position, crashed.Position);
            return true;
        }
        if (since < alone || RagdollController.Ins is not { ragdollEnabled: true } driver || !showsDriver && !showsBoth && since < leaves && Vector3.Distance(driver.position, crashed.Position) < clear)
        {
            Rig.Show(ShotOfVehicle(crashed), vehicleView);
            return true;
        }
        var ofDriver = ShotOfDriver(driver);
        if (!showsDriver)
            CutTo(ofDriver);
        Rig.Show(ofDriver, Rig.Vantage);
        return true;
    }
}
