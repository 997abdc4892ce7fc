using Tumble.Physics;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// A piece of a 2D car that comes off after some hits. It rides along as a trigger: the first piece that is hit after the jump falls off at
/// once, every other one after a number of hits of its own.
/// </summary>
public sealed class Part2D_CPI : Component, ITriggerEntered2D
{
    /// <summary>Seconds of game time from one hit that counts to the next, and of real time until a piece below this one can be hit.</summary>
    const float HitPause = 1, UncoverDelay = 1.5f;

    static bool itsFirstCollision = true;

    /// <summary>The least and the most hits that the part bears.</summary>
    public Vector2 detachMinMaxRandom = new(2, 5);

    /// <summary>Parts that fall off with this one.</summary>
    public Part2D_CPI[] partConnected = [];

    /// <summary>Parts that lie below this one: they can be hit only once it is gone.</summary>
    public Part2D_CPI[] partToEnabled = [];

    ISlungOrDriven? car;
    Collider2D? coll2D;
    Body2D? rigid2D;
    bool isReady, waitingForEnable;
    int detachCount;
    float nextDetachTime;

    public Vector2 CarVelocity => car?.Chassis.Velocity ?? default;
    public float CarAngularVelocity => car?.Chassis.Body.AngularVelocity ?? 0;
    public bool CarAfterJumpDelay => car is { CanLoseParts: true };
    public Vector3 Position => Transform.Position;
    public Vector2 Velocity { set { if (rigid2D is { IsKinematic: false }) rigid2D.Velocity = value; } }
    public bool CanDetach => Enabled && coll2D is { Enabled: true, IsTrigger: true };
    public bool IsDetached => !Enabled;

    protected override void OnCreated() => SetUp();

    void SetUp()
    {
        if (isReady)
            return;
        isReady = itsFirstCollision = true;
        detachCount = Dice.Whole((int)detachMinMaxRandom.X, (int)detachMinMaxRandom.Y + 1);
        (coll2D, rigid2D, car) = (Get<Collider2D>(), Get<Body2D>(), Object.InParents<ISlungOrDriven>());
    }

    protected override void OnFirstFrame()
    {
        foreach (var part in partToEnabled)
        {
            part.SetUp();
            part.DisableCollider();
        }
    }

    public void OnTriggerEntered(Collider2D other)
    {
        if (!Enabled || other.IsTrigger || !CarAfterJumpDelay || other.Object.Layer == SideLayers.Car || other.Object.Layer == SideLayers.CarPart
            || other.Object.Tag == "DontDestroyCar" || Clock.Now < nextDetachTime)
            return;
        if (itsFirstCollision)
        {
            itsFirstCollision = false;
            detachCount = 0;
        }
        nextDetachTime = Clock.Now + HitPause;
        if (--detachCount <= 0)
            EnableRigid(addForce: false, inverseForceX: false);
    }

    /// <summary>Lets the part fall off.</summary>
    /// <param name="addForce">Thrown aside, as by a blow; else it only loses some speed.</param>
    /// <param name="inverseForceX">Blown back by the wind, whirling.</param>
    public void EnableRigid(bool addForce, bool inverseForceX)
    {
        if (!Enabled)
            return;
        Object.SetParent(null);
        coll2D?.IsTrigger = false;
        if (rigid2D is not null)
        {
            rigid2D.IsKinematic = false;
            var velocity = addForce ? Chassis.Turned(CarVelocity, Dice.Real(5, 25)) * Dice.Real(0.8f, 1.2f) : CarVelocity * Dice.Real(0.8f, 1);
            if (inverseForceX)
                velocity.X *= -0.5f;
            rigid2D.Velocity = velocity;
            rigid2D.AngularVelocity = CarAngularVelocity * (addForce ? Dice.Real(1, 1.5f) : Dice.Real(0.8f, 1)) * (inverseForceX ? 3 : 1);
        }
        Enabled = false;
        foreach (var part in partConnected)
            if (Alive(part) && part.coll2D is { IsTrigger: true })
                part.EnableRigid(addForce, inverseForceX);
        foreach (var part in partToEnabled)
            if (Alive(part) && !part.waitingForEnable)
                part.EnableCollider(UncoverDelay);
    }

    /// <param name="delay">Seconds of real time.</param>
    public void EnableCollider(float delay)
    {
        if (!Enabled)
            return;
        waitingForEnable = true;
        Run(EnableAfter(delay));
    }

    IEnumerator EnableAfter(float delay)
    {
        yield return Wait.RealSeconds(delay);
        coll2D?.Enabled = true;
    }

    public void DisableCollider() => coll2D?.Enabled = false;

    /// <summary>A push that the whole car gets.</summary>
    public void AddForce(Vector2 force, ForceMode mode)
    {
        if (Enabled)
            rigid2D?.AddForce(force, mode);
    }

    internal static void Reset() => itsFirstCollision = true;
}
