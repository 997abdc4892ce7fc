using Hurtle.Audio;
using Hurtle.Levels;
using Hurtle.Modes.LiveOps;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>A parked car. What comes near it fast enough makes a wreck of it: a shot car, another wreck, or heavy things on their way.</summary>
public sealed class SceneCar2D : Component, IParkedCar, IWreckable, ITriggerEntered2D
{
    /// <summary>Metres from the shot car beyond which a wreck has a picture of its own.</summary>
    const float FarAway = 25;

    /// <summary>The speed of a hit that makes it a wreck, in metres a second.</summary>
    public float triggerVelocity = 8;

    /// <summary>The stars that burst out where it was hit.</summary>
    public Tumble.Drawing.ParticleSystem? stars;

    readonly List<Body2D> myRigids = [];
    readonly List<WheelJoint2D> myWheelJoints = [];
    Collider2D? myTrigger;

    public CallbackList OnCarDestroy { get; } = new();
    public bool IsDestroyed { get; private set; }

    protected override void OnFirstFrame()
    {
        Object.AllInChildren(myRigids);
        Object.AllInChildren(myWheelJoints);
        myTrigger = Object.AllInChildren<Collider2D>().Find(static collider => collider.IsTrigger);
    }

    public void OnTriggerEntered(Collider2D other)
    {
        if (myTrigger is not { Enabled: true } || HitterOf(other) is not { } hitter)
            return;
        float speed = hitter.Velocity.Length();
        if (speed <= triggerVelocity)
            return;
        DestroyCar();
        myTrigger.Enabled = false;
        bool isHeavy = hitter.Get<SceneContainer2D>() is not null;
        foreach (var body in myRigids)
            if (body.IsKinematic && (isHeavy || speed >= 60 || Dice.Whole((int)speed, 60) > 30))
            {
                body.Object.SetParent(null);
                body.IsKinematic = false;
            }
        foreach (var spring in myWheelJoints)
        {
            if (Chassis.WheelOf(spring) is { } wheel)
                (wheel.Drag, wheel.AngularDrag) = (0.5f, 0.5f);
            spring.Enabled = false;
        }
    }

    Body2D? HitterOf(Collider2D other)
    {
        var o = other.Object;
        if (o.InParents<CarSlingshotController>() is { } slung)
            return slung.carRigid;
        if (o.InParents<SceneContainer2D>() is { } heavy)
            return heavy.Get<Body2D>() is { IsKinematic: false } body ? body : null;
        return o.InParents<SceneCar2D>() is { } wreck && wreck != this ? wreck.Get<Body2D>() : null;
    }

    public void DestroyCar()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        stars.OrNull()?.Play();
        Report.Write("Wreck", ("car", Object.Name));
        SlingshotController.Instance?.NoteWreck(Transform);
        SlingshotController.Instance?.SlowDown();
        if (SlingshotController.Instance?.CurrentCar is { } shot && Vector2.Distance(shot.MyPosition.Flat(), Transform.Position.Flat()) > FarAway)
            CameraMove2D.Instance?.SetCloseUp(Transform);
        OnCarDestroy.Invoke();
    }
}

/// <summary>A heavy thing: once it is on its way, it makes wrecks of parked cars, and no wood holds it.</summary>
public sealed class SceneContainer2D : Component
{
    /// <summary>Metres a second from which it is heard.</summary>
    const float Audible = 2;

    /// <summary>The sound that it makes meanwhile.</summary>
    public SfxManager.ClipType? sound;

    Body2D? body;
    bool isHeard;

    internal bool IsFasterThan(float speed) => body.OrNull() is { IsKinematic: false } moving && moving.Velocity.Length() > speed;

    protected override void OnCreated() => body = Get<Body2D>();

    protected override void OnFrame()
    {
        Sound(IsFasterThan(Audible));
    }

    protected override void OnDisabled() => Sound(false);

    void Sound(bool state)
    {
        if (state == isHeard || sound is not { } loop)
            return;
        isHeard = state;
        if (state)
            SfxManager.Instance?.PlaySoundLoop(loop);
        else
            SfxManager.Instance?.StopSound(loop);
    }
}
