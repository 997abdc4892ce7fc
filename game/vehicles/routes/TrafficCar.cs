using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Lets a <see cref="TrafficCar"/> be struck by its object as by another car.</summary>
public sealed class TrafficCollisionTrigger : Component;

/// <summary>A car that drives itself straight ahead in the world, until it is struck: then it flies off and is left to its fate.</summary>
public sealed class TrafficCar : Component, IContactEntered
{
    /// <summary>The car drives only while a run is on.</summary>
    public bool startWithGameplay = true, endWithGameplay;

    /// <summary>What moves it, once a frame: somewhere between these two, along the world's axes.</summary>
    public ForceMode forceMode = ForceMode.Impulse;
    public Vector3 worldAccelerationStartValue = new(0, 0, 50), worldAccelerationEndValue = new(0, 0, 200);

    /// <summary>Newtons for each metre from its middle to where it was struck.</summary>
    public float collisionForceMultieplier = 250;

    Body? rigid;
    Vector3 accelaration;
    bool isActive, collisionDetected;

    protected override void OnCreated()
    {
        rigid = Object.InChildren<Body>();
        if (rigid is null)
        {
            Destroy(this);
            return;
        }
        accelaration = Vector3.Lerp(worldAccelerationStartValue, worldAccelerationEndValue, Dice.Real());
        isActive = !startWithGameplay;
        if (GameManager.Instance is { } game)
        {
            game.OnGameplayStart.Add(GameStarted);
            game.OnGameplayStop.Add(GameStoped);
        }
    }

    protected override void OnDestroyed()
    {
        if (GameManager.Instance is not { } game)
            return;
        game.OnGameplayStart.Remove(GameStarted);
        game.OnGameplayStop.Remove(GameStoped);
    }

    public void GameStarted() => isActive |= startWithGameplay;
    public void GameStoped() => isActive &= !endWithGameplay;

    protected override void OnFrame()
    {
        if (isActive)
            rigid!.AddForce(accelaration, forceMode);
    }

    public void OnContactEntered(Contact contact)
    {
        if (!isActive)
            return;
        var other = contact.Other;
        collisionDetected |= other.Get<TrafficCollisionTrigger>() is not null || other.Get<TrafficCar>() is not null || other.Get<RearWheelDrive>() is not null;
        if (!collisionDetected || contact.Points.Length == 0)
            return;
        isActive = false;
        rigid!.Freeze = Freeze.None;
        rigid.AddForce(collisionForceMultieplier * (contact.Points[0].Point - Transform.Position));
    }
}
