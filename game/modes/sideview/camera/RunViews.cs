using Hurtle.Levels;
using Hurtle.Modes.LiveOps;
using Tumble.Drawing;
using Tumble.Physics2D;
using Tumble.UI;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// How the camera looks at the car: on the menu along the way, in the run from the side, on the slope also from above, and after a lost one so
/// that the car lies above the result. It swings from one to the next.
/// </summary>
public sealed partial class RunViews : Component
{
    public sealed class View
    {
        /// <summary>By which one of several is known again.</summary>
        public string name = "";

        /// <summary>Degrees that the rig is turned.</summary>
        public Vector3 turn;

        /// <summary>Metres from where the rig holds the eye, along the eye's own axes.</summary>
        public Vector3 eye;

        /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
        public float fieldOfView = 68;

        /// <summary>How many seconds the camera takes to swing to this view.</summary>
        public float seconds = 1.5f;

        /// <summary>With a sling: the eye turns until its target is within so many degrees of the picture's middle.</summary>
        public float? targetWithin;

        /// <summary>Takes this one's place in a wide window: there is room for a larger car, and for what lies ahead of it.</summary>
        public View? wide;
    }

    public View onMenu = new(), inRun = new(), afterLoss = new();

    /// <summary>From the first hit on: nearer, with less ground.</summary>
    public View? afterHit;

    /// <summary>A hard blow is seen in one of these, each time in another, and for so many real seconds.</summary>
    public View[] atBlow = [];
    public float blowSeconds = 1.5f;

    /// <summary>From the end of a lost run until the result's card comes: what becomes of the driver.</summary>
    public View? afterEnd;

    /// <summary>Down to the lip, where that is to be seen otherwise than the rest of the run: the track's near edge would hide the car.</summary>
    public View? onSlope;

    /// <summary>The winner from near: past the star mast, and in a place with a sling after the last wreck.</summary>
    public View? afterWin, afterLastWreck;

    /// <summary>In a place with a sling: as long as the car is in it, and once it flies.</summary>
    public View? atSling, afterShot;

    /// <summary>In a place with a sling: the first hit, and real seconds that one sees it so. Then "afterHit" shows what it has done.</summary>
    public View? atImpact;
    public float impactSeconds = 1.2f;

    /// <summary>The height below which the eye never comes, if there is one: the ground's, and a little more.</summary>
    public float? lowest;

    public Camera eye = null!;

    /// <summary>Degrees within which a cut would read as a jump of the picture: there it swings, for so many real seconds at least.</summary>
    const float NearlySame = 25, LeastSwing = 0.35f;

    View from = null!, to = null!;
    View? blow;
    double blowAt;
    float share = 1, seconds = 1, overWay = float.NegativeInfinity;
    CameraMove2D? rig;
    bool isCut;

    static readonly PerRun<RunViews?> instance = new(null);

    /// <summary>Without a search: for the frame path.</summary>
    internal static RunViews? Known => instance.Value.OrNull();

    /// <summary>The view that it has, or swings to.</summary>
    internal View Next => to;

    protected override void OnCreated()
    {
        instance.Value = this;
        rig = Get<CameraMove2D>();
        from = to = InThisWindow;
        Show();
    }

    View InThisWindow
    {
        get
        {
            var view = Wanted;
            return Canvas.HasRoomBeside ? view.wide ?? view : view;
        }
    }

    View Wanted
    {
        get
        {
            if (atSling is not null && (GameRules.Now.ShootsCars || SlingshotController.Known is not null))
                return AtSling(atSling);
            if (!GameManager.wasInGameplay)
                return onMenu;
            if (FinishTrigger.IsDone)
                return afterWin ?? inRun;
            if (!GameRun.Now.IsOn)
                return (GameRun.Now.AwaitsCard ? afterEnd : null) ?? afterLoss;
            return Played.Current is CarController car ? OnTheWay(car) : inRun;
        }
    }

    View OnTheWay(CarController car) =>
        (!car.AfterJump ? onSlope : !car.HasHit ? null : AfterBlow(car) ?? afterHit) ?? inRun;

    View? AfterBlow(CarController car)
    {
        if (blow is null || Clock.RealSince(blowAt) >= blowSeconds)
            return null;
        const float Before = 1.7f, High = 2.6f, Far = 9;
        if (blow.turn.Y < 0 && PhysicsWorld2D.Raycast(car.MyPosition.Flat() + new Vector2(Before, High), Vector2.UnitX, out _, Far, SideLayers.Things))
            blow = Array.Find(atBlow, static view => view.turn.Y >= 0) ?? afterHit;   // a wall would come between
        return blow;
    }

    /// <summary>Something has hit the car hard: one sees the driver's face from ahead.</summary>
    internal void ShowBlow()
    {
        if (blow is null || Clock.RealSince(blowAt) >= blowSeconds)
            blow = Rota.Next(atBlow, static view => view.name);
        blowAt = Clock.RealTime;
    }

    View AtSling(View inIt) =>
        rig is not { state: CameraMove2D.State.follow or CameraMove2D.State.cameraCloseUp } ? inIt
        : SlingshotController.Known?.SeenCar?.HitAt is { } hit && Clock.RealSince(hit) < impactSeconds && atImpact is not null ? atImpact
        : afterLastWreck is not null && LiveOpsManager.Instance is { win: true } ? afterLastWreck
        : SlingshotController.Known?.SeenCar?.HitAt is not null ? afterHit ?? afterShot ?? inRun
        : GameRun.Now.IsOver ? afterLoss : afterShot ?? inRun;

    /// <summary>The rig has gone elsewhere at once: so the next view is there without a swing.</summary>
    internal void Cut() => isCut = true;

    protected override void OnLateFrame()
    {
        var wanted = InThisWindow;
        if (wanted != to)
        {
            from = new View { turn = ShortWay(wanted.turn, Transform.LocalEuler - new Vector3(down, round, 0)), eye = eye.Transform.LocalPosition, fieldOfView = eye.fieldOfView };
            (to, share) = (wanted, 0);
            seconds = Vector3.Distance(from.turn, to.turn) < NearlySame ? MathF.Max(to.seconds, LeastSwing) : to.seconds;
        }
        share = isCut ? 1 : MathF.Min(share + Clock.UnscaledDelta / seconds, 1);
        TurnToTarget();
        Show();
        isCut = false;
    }

    /// <summary>Angles are read from 0 to 360: a swing from -30 to 40 degrees would go all the way round the car, through whatever it has hit.</summary>
    static Vector3 ShortWay(Vector3 to, Vector3 from) => to + new Vector3(Angles.Between(to.X, from.X), Angles.Between(to.Y, from.Y), Angles.Between(to.Z, from.Z));

    void Show()
    {
        float k = Ease.Smooth(0, 1, share);
        Transform.LocalEuler = Vector3.Lerp(from.turn, to.turn, k) + new Vector3(down, round, 0);
        eye.Transform.LocalPosition = Vector3.Lerp(from.eye, to.eye, k);
        eye.fieldOfView = Ease.Mix(from.fieldOfView, to.fieldOfView, k);
        if (lowest is { } least)
            KeepAbove(least, eye.Transform.Position);
    }

    /// <summary>After a blow, and after a loss, the eye looks back at the car from further on: where the way rises there, its edge would hide the car. So it would past a ramp's lip, if the eye sank there at once.</summary>
    void KeepAbove(float least, Vector3 place)
    {
        const float Over = 1.6f, Highest = 9, Deep = 12, Sinks = 6;   // metres, and metres a second
        if (to.turn.Y < 0 && !FinishTrigger.IsDone)
        {
            if (PhysicsWorld2D.Raycast(place.Flat() + new Vector2(0, Highest), -Vector2.UnitY, out var way, Deep, SideLayers.Ground))
                least = MathF.Max(least, way.Point.Y + Over);
            least = MathF.Max(least, overWay - Sinks * Clock.Delta);
        }
        overWay = least;
        if (place.Y < least)
            eye.Transform.Position = place with { Y = least };
    }
}
