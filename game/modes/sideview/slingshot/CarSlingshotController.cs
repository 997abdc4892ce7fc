using Hurtle.Audio;
using Hurtle.Levels;
using Hurtle.Screens;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>A car that is shot from the sling. Its shot is over once it rests, falls into the sea, or the player gives it up.</summary>
public sealed class CarSlingshotController : Component, IPlayedFlat, ISlungOrDriven, IContactEntered2D, IContactStayed2D
{
    /// <summary>Metres a second below which it rests, and seconds of game time from one look to the next.</summary>
    const float Rest = 1.25f, Look = 1;

    /// <summary>The height below which there is nothing any more: a blow may throw a car through the ground.</summary>
    const float Abyss = -60;

    public Body2D carRigid = null!;
    public WheelJoint2D? frontwheel, backwheel;

    /// <summary>The flame behind it while it flies.</summary>
    public SceneObject? boostObject;
    public ParticleSystem[] exhoustParticles = [];

    Chassis? chassis;
    CarHits hits = null!;
    bool freeze, itsFirstHit = true;
    Vector3 start;

    internal Chassis Chassis => chassis ??= new Chassis(Object, carRigid, frontwheel, backwheel);
    Chassis ISlungOrDriven.Chassis => Chassis;
    bool ISlungOrDriven.CanLoseParts => afterJump;

    public static int CarLayerValue => SideLayers.Car;

    /// <summary>The car was shot.</summary>
    public bool afterJump { get; private set; }

    /// <summary>The moment of its first hit, in real seconds; null up to then.</summary>
    public double? HitAt { get; private set; }

    /// <summary>Its player has seen enough of it.</summary>
    internal bool IsGivenUp { get; private set; }

    public Transform Trans => Transform;
    public Vector3 MyPosition { get => Transform.Position; set => Chassis.MoveTo(value.Flat()); }
    public Vector2 MyVelocity { set => Chassis.Velocity = value; }
    public bool FrontWheelTouchingSomething => Chassis.FrontTouches;
    public bool BackWheelTouchingSomething => Chassis.BackTouches;
    public bool AnyWheelsTouchingSomething => FrontWheelTouchingSomething || BackWheelTouchingSomething;
    public bool AllWheelsTouchingSomething => FrontWheelTouchingSomething && BackWheelTouchingSomething;

    protected override void OnCreated()
    {
        hits = new CarHits(carRigid);
        boostObject.OrNull()?.SetActive(false);
        SetExhaust(false);
        FreezeCar();
    }

    void SetExhaust(bool state)
    {
        foreach (var exhaust in exhoustParticles)
            exhaust.IsEmitting = state;
    }

    /// <summary>Hangs in the band: nothing moves it, and nothing meets it.</summary>
    public void FreezeCar() => SetFrozen(true);
    public void UnFreezeCar() => SetFrozen(false);

    void SetFrozen(bool state)
    {
        freeze = state;
        carRigid.IsSimulated = !state;
        foreach (var wheel in Chassis.Wheels)
            wheel.IsSimulated = !state;
        foreach (var spring in Chassis.Springs)
            spring.Enabled = !state;
    }

    internal void Sit(Transform seat)
    {
        FreezeCar();
        var holder = Object.Parent ?? Object;
        holder.SetParent(seat.Object);
        holder.Transform.LocalPosition = Vector3.Zero;
        holder.Transform.LocalRotation = Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Metres a second that such a push gives it.</summary>
    internal float SpeedFor(float force) => force * Clock.FixedStep / (carRigid.Mass + Chassis.Wheels.Sum(static wheel => wheel.Mass));

    /// <param name="force">Newtons for a fiftieth of a second, towards where the car looks.</param>
    internal void Launch(float force)
    {
        UnFreezeCar();
        (Object.Parent ?? Object).SetParent(null);
        MyVelocity = Transform.Right.Flat() * SpeedFor(force);   // the wheels with it, or they would turn it over
        start = Transform.Position;
        afterJump = true;
        boostObject.OrNull()?.SetActive(true);
        SfxManager.Instance?.PlaySoundLoop(SfxManager.ClipType.flyLoop);
    }

    protected override void OnFrame()
    {
        if (freeze)
            return;
        if (Transform.Position.Y < Abyss)
            TryGameOver();
        if (Controls.PointerPressed)
            SetExhaust(true);
        else if (Controls.PointerReleased)
            SetExhaust(false);
    }

    public void OnContactEntered(Contact2D contact)
    {
        if (!afterJump || freeze)
            return;
        if (itsFirstHit)
        {
            itsFirstHit = false;
            HitAt = Clock.RealTime;
            SlingshotController.Instance?.NoteFirstHit(Transform.Position);
            SlingshotController.Instance?.SlowDown();
            boostObject.OrNull()?.SetActive(false);
            SfxManager.Instance?.StopSound(SfxManager.ClipType.flyLoop);
            if (Chassis.Driver.OrNull() is { } driver)
            {
                driver.Leave(-contact.RelativeVelocity);
                CameraMove2D.Instance?.CatchUp(driver.Get<Body2D>()!);
            }
            Report.Write("FirstHit", ("what", contact.Other.Name), ("speed", contact.RelativeVelocity.Length()));
            Run(CheckCarStop());
        }
        hits.Show(contact);
        if (Enabled && contact.Other.Layer != SideLayers.CarPart)
            hits.Sound(contact);
    }

    public void OnContactStayed(Contact2D contact)
    {
        if (afterJump && !freeze)
            hits.Scrape(contact);
    }

    IEnumerator CheckCarStop()
    {
        while (Enabled)
        {
            yield return Wait.Seconds(Look);
            if (carRigid.Velocity.Length() < Rest)
                GameOver(destroyCar: true);
        }
    }

    public void TryGameOver() => GameOver(destroyCar: true);

    public void GameOver(bool destroyCar)
    {
        if (!Enabled)
            return;
        if (!afterJump)
            Launch(0);   // it drops out of the sling
        Enabled = false;
        SetExhaust(false);
        SfxManager.Instance?.StopSound(SfxManager.ClipType.flyLoop);
        Chassis.StopCounting();
        if (destroyCar)
            Chassis.FallApart();
        else if (FinishTrigger.IsDone)
            RateMeController.Instance?.TryForceRateMeOnNextAttempt();
        else
            Chassis.LetWheelsGo();
        SlingshotController.Instance?.PrepareNextCar();
    }

    // As that what is played

    Tumble.Physics.Body? IPlayed.Body => null;
    Vector3 IPlayed.Position => Transform.Position;
    Vector3 IPlayed.Velocity => new(Chassis.Velocity, 0);
    int IPlayed.Distance => Rounding.ToInt(Transform.Position.X - start.X);
    bool IPlayed.IsInAir => afterJump && itsFirstHit;
    bool IPlayed.Waits => !afterJump;
    Body2D IPlayedFlat.Body => carRigid;
    Vector2 IPlayedFlat.Velocity { get => Chassis.Velocity; set => Chassis.Velocity = value; }
    bool IPlayedFlat.Rolls => AnyWheelsTouchingSomething;
    bool IPlayedFlat.IsOneOfMany => true;
    void IPlayedFlat.Stand() => carRigid.IsKinematic = true;

    bool IPlayed.End(RunEnding how)
    {
        IsGivenUp = how == RunEnding.GivenUp;
        if (IsGivenUp && !afterJump)
            SlingshotController.Instance?.GiveUpWaiting();
        else if (how != RunEnding.Won)
            GameOver(destroyCar: how != RunEnding.Arrived);
        return false;
    }
}
