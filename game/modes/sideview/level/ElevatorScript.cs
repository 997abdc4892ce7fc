using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>Above a platform that rises: the car in here rises with it, and is thrown into the air.</summary>
public sealed class ElevatorScript : Component, ITriggerEntered2D, ITriggerLeft2D
{
    /// <summary>How much of the platform's speed the car gets.</summary>
    const float Share = 0.875f;

    /// <summary>The object whose height the car follows: it moves with the platform.</summary>
    public Transform targetTransPosY = null!;

    readonly List<Collider2D> carControllerColliders = new(16);
    CarController? carController;
    Collider2D? coll2D;
    float lastHeight;
    bool isOnTrigger, isForceDisabled;

    protected override void OnFirstFrame()
    {
        coll2D = Get<Collider2D>();
        Enabled = false;
    }

    public void OnTriggerEntered(Collider2D other)
    {
        if (isForceDisabled || isOnTrigger)
            return;
        if (other.Object.Layer == SideLayers.Car && !carControllerColliders.Contains(other) && other.Object.InParents<CarController>() is { } car)
        {
            carController = car;
            carControllerColliders.Add(other);
            isOnTrigger = true;
            lastHeight = targetTransPosY.Position.Y;
            Enabled = true;
        }
        else if (coll2D is not null)
            PhysicsWorld2D.IgnoreCollision(coll2D, other);
    }

    protected override void OnFrame()
    {
        if (!isOnTrigger || Clock.Delta <= 0 || !Alive(carController))
            return;
        float height = targetTransPosY.Position.Y, speed = (height - lastHeight) / Clock.Delta;
        lastHeight = height;
        if (speed > 0)
            carController.MyVelocity = new Vector2(carController.MyVelocity.X, Share * speed);
    }

    public void OnTriggerLeft(Collider2D other)
    {
        if (!isForceDisabled && isOnTrigger && carControllerColliders.Remove(other) && carControllerColliders.Count == 0)
            Stop();
    }

    /// <summary>Switches it off for good.</summary>
    public void ForceDisableTrigger()
    {
        isForceDisabled = true;
        if (isOnTrigger)
            Stop();
    }

    void Stop()
    {
        carControllerColliders.Clear();
        isOnTrigger = false;
        Enabled = false;
    }
}
