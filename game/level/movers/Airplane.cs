using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Takes off as the run starts, and later climbs away. It flies along its own downward axis, so its model stands on its tail.</summary>
public sealed class Airplane : Component
{
    /// <summary>Waits to take off until the screen is let go.</summary>
    public bool activateOnInputUp;

    /// <summary>m/s that it reaches, and by how much it gains in a second.</summary>
    public float fixedVelocity, lerpSpeedSpeed = 4;

    /// <summary>Degrees: how it lies after its start, and how fast it gets there.</summary>
    public Vector3 targetRotationEuler = new(-80, 0, 0);
    public float lerpRotationSpeed = 4;

    /// <summary>Seconds until it climbs away, and how it lies then; 1 or less: never.</summary>
    public float flyUpDelay = 25;
    public Vector3 flyUpRotation = new(-150, 0, 0);

    Body? rigid;
    Quaternion targetRotation;
    float currentFixedVelocity;
    bool waitForInputUp, lerpRotation, lerpSpeed;

    protected override void OnFirstFrame()
    {
        targetRotation = Angles.ToTurn(targetRotationEuler);
        rigid = Get<Body>();
        rigid?.IsKinematic = true;
        GameManager.Instance?.OnGameplayStart.Add(HandleGameplayStart);
        Enabled = false;
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(HandleGameplayStart);

    public void HandleGameplayStart()
    {
        Enabled = true;
        waitForInputUp = activateOnInputUp;
        activateOnInputUp = false;
        if (waitForInputUp)
            return;
        rigid.OrNull()?.IsKinematic = false;
        lerpRotation = lerpSpeed = true;
        if (flyUpDelay > 1)
            Later(FlyUp, flyUpDelay);
    }

    public void FlyUp()
    {
        targetRotation = Angles.ToTurn(flyUpRotation);
        lerpRotation = true;
    }

    protected override void OnFrame()
    {
        if (!Alive(rigid))
            return;
        if (waitForInputUp)
        {
            if (!Controls.PointerReleased)
                return;
            HandleGameplayStart();
        }
        if (lerpRotation)
            TurnOn(rigid);
        if (lerpSpeed)
        {
            currentFixedVelocity = Ease.Towards(currentFixedVelocity, fixedVelocity, Clock.Delta * lerpSpeedSpeed);
            if (fixedVelocity - currentFixedVelocity < 0.05f)
                (currentFixedVelocity, lerpSpeed) = (fixedVelocity, false);
        }
        rigid.Velocity = -Transform.Up * currentFixedVelocity;
    }

    void TurnOn(Body body)
    {
        var turn = Angles.Towards(Transform.Rotation, targetRotation, Clock.Delta * lerpRotationSpeed);
        lerpRotation = Angles.Between(turn, targetRotation) >= 0.1f;
        body.MoveRotation(lerpRotation ? turn : targetRotation);
    }
}
