using Hurtle.Audio;
using Hurtle.Vehicles;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Something of what this was stays on the car that hits it: the child of that name below <see cref="Battered.souvenirs"/>.</summary>
public sealed class LeavesOnCar : Component
{
    public string what = "";

    /// <summary>What it is to <see cref="Fall.by"/>, if not that.</summary>
    public string kind = "";

    /// <summary>It only slows the car: its driver keeps his seat.</summary>
    public bool soft;
}

/// <summary>What hard hits do to the driver of an off-road vehicle and to the vehicle itself, until the run is over.</summary>
public sealed class Battered : Component, IContactEntered
{
    /// <summary>m/s from which on a hit is a hard one, and seconds until the next one counts.</summary>
    public float hard = 5, pause = 3;

    /// <summary>Flies off at the first hit.</summary>
    public VehiclePart? hat;

    /// <summary>What may stay on the vehicle, switched off at first.</summary>
    public SceneObject? souvenirs;

    /// <summary>Wheels that a hit bends, one after another, and by how many degrees.</summary>
    public List<WheelController> wheels = [];
    public float bend = 11;

    /// <summary>The hull whose nose each hit pushes in, and how far: 1 is a full dent.</summary>
    public CarDamageController? hull;
    public float dent = 0.8f;

    /// <summary>Called at the first hit.</summary>
    public AuthoredEvent OnFirst = new();

    /// <summary>Called as the engine throws him with its last bang.</summary>
    public AuthoredEvent OnLastBang = new();

    /// <summary>Real seconds for which his hat goes with him, and m/s up and back at which it leaves him then.</summary>
    const float HatStays = 0.25f, HatUp = 10, HatBack = 3;

    int hits;
    float nextHit;
    bool isDry;

    /// <summary>Its own engine was what threw him last.</summary>
    public bool HasBanged { get; private set; }

    public void OnContactEntered(Contact contact)
    {
        if (contact.OtherBody is null || contact.RelativeVelocity.LengthSquared() < hard * hard)
            return;
        var thing = contact.Other.InParents<LeavesOnCar>();
        if (thing is { what: not "" })
            souvenirs.OrNull()?.Below(thing.what)?.SetActive(true);
        if (thing is { soft: true })
            return;
        string kind = thing is null ? "" : thing.kind != "" ? thing.kind : thing.what;
        var hitter = new Hitter(contact, Transform.Position);
        if (Shake(kind, hitter))
            hull.OrNull()?.PushIn(dent);
        else if (hitter.Drives && Get<Falls>() is { By.Drives: false } falls && GameManager.inGameplay && !GameManager.win)
            falls.ThrowOn(kind, hitter);   // after a crate a bus is what one wants to see
    }

    /// <summary>The tank is empty. With its last drop the engine throws him as a hit does, if none has just done so: no drive ends without him in the air.</summary>
    public void RunDry()
    {
        if (isDry)
            return;
        isDry = true;
        if (GameRun.Now.IsDecided)
            return;   // it has sunk meanwhile, and its result comes
        if (Get<Falls>() is { IsThrown: false })
            nextHit = 0;   // slow motion ends a fall before the pause
        if (!Shake("Engine"))
            return;
        HasBanged = true;
        OnLastBang.Invoke();
        Report.Write("FirstHit", ("with", "Engine"));
    }

    /// <returns>Whether it counted.</returns>
    bool Shake(string by, Hitter? hitter = null)
    {
        if (!GameManager.inGameplay || GameManager.win || Clock.Now < nextHit)
            return false;
        nextHit = Clock.Now + pause;
        Get<Falls>()?.Throw(by, hitter);
        RagdollAudio.Ins?.Rc_onHitAction();
        if (hits < wheels.Count)
            wheels[hits].Bend = bend;
        if (hits++ > 0)
            return true;
        Run(LoseHat());
        OnFirst.Invoke();
        return true;
    }

    IEnumerator LoseHat()
    {
        yield return Wait.RealSeconds(HatStays);
        if (!Alive(hat))
            yield break;
        hat.ChangeRigidbody();
        if (hat.Get<Body>() is { } loose && Get<Body>() is { } vehicle)
            loose.Velocity = vehicle.Velocity + HatUp * Vector3.UnitY - HatBack * Transform.Forward;
    }
}
