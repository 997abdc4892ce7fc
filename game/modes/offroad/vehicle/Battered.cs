using Hurtle.Audio;
using Hurtle.Vehicles;
using Tumble.Animation;
using Tumble.Audio;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Something of what this was stays on the car that hits it: the child of that name below <see cref="Battered.souvenirs"/>.</summary>
public sealed class LeavesOnCar : Component
{
    public string what = "";
}

/// <summary>How the driver takes it if that was what hit him: clips that take turns.</summary>
public sealed class Answer
{
    public string to = "";
    public List<string> clips = [];
}

/// <summary>What hard hits do to the driver of an off-road vehicle and to the vehicle itself, until the run is over.</summary>
public sealed class Battered : Component, IContactEntered
{
    /// <summary>m/s from which on a hit is a hard one, and seconds until the next one counts.</summary>
    public float hard = 5, pause = 3;

    /// <summary>The driver, the clips that throw him about, of which each hit plays another, and the one in which he rides on.</summary>
    public ClipPlayer? driver;
    public List<string> thrown = [];
    public string after = "";

    /// <summary>What <see cref="LeavesOnCar"/> throws him in a way of its own.</summary>
    public List<Answer> answers = [];

    public AudioSource? scream;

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

    /// <summary>m/s up and back at which his hat leaves him.</summary>
    const float HatUp = 7, HatBack = 3;

    int hits;
    float nextHit;
    bool isDry;

    /// <summary>When it was hit last, in game time.</summary>
    public float LastHit { get; private set; } = float.NegativeInfinity;

    /// <summary>That was its own engine.</summary>
    public bool HasBanged { get; private set; }

    public void OnContactEntered(Contact contact)
    {
        if (contact.OtherBody is null || contact.RelativeVelocity.LengthSquared() < hard * hard)
            return;
        string? what = contact.Other.InParents<LeavesOnCar>()?.what;
        if (what is not null)
            souvenirs.OrNull()?.Below(what)?.SetActive(true);
        if (Shake(what))
            hull.OrNull()?.PushIn(dent);
    }

    /// <summary>The tank is empty. With its last drop the engine throws him as a hit does, if none has just done so: no drive ends without him in the air.</summary>
    public void RunDry()
    {
        if (isDry)
            return;
        isDry = true;
        if (!Shake())
            return;
        HasBanged = true;
        OnLastBang.Invoke();
        Report.Write("FirstHit", ("with", "Engine"));
    }

    /// <summary>In the air he turns to whoever looks on, however the vehicle spins below him; without anybody he sits as before.</summary>
    public void Face(Transform? eye)
    {
        if (!Alive(driver))
            return;
        var seat = driver.Transform;
        if (eye is null)
            seat.LocalRotation = Quaternion.Identity;
        else
            seat.Rotation = Angles.Look((eye.Position - seat.Position).WithY(0));
    }

    /// <returns>Whether it counted.</returns>
    bool Shake(string? by = null)
    {
        if (!GameManager.inGameplay || GameManager.win || Clock.Now < nextHit)
            return false;
        (LastHit, nextHit) = (Clock.Now, Clock.Now + pause);
        if (Alive(driver) && thrown.Count > 0)
        {
            driver.CrossFade(Rota.Next(answers.Find(answer => answer.to == by)?.clips ?? thrown, static clip => clip)!, 0.1f);
            driver.QueueCrossFade(after, 0.3f);
        }
        if (SfxManager.AudioEnabled)
            scream.OrNull()?.Play();
        if (hits < wheels.Count)
            wheels[hits].Bend = bend;
        if (hits++ > 0)
            return true;
        LoseHat();
        OnFirst.Invoke();
        return true;
    }

    void LoseHat()
    {
        if (!Alive(hat))
            return;
        hat.ChangeRigidbody();
        if (hat.Get<Body>() is { } loose && Get<Body>() is { } vehicle)
            loose.Velocity = vehicle.Velocity + HatUp * Vector3.UnitY - HatBack * Transform.Forward;
    }
}
