namespace Hurtle.Modes.MatchRace;

/// <summary>How it drives, climbs, sinks and tilts.</summary>
public sealed partial class CarType
{
    const float Arrived = 0.01f;

    /// <summary>Parts a second of what is left: speeding up, slowing down, rolling out, and rising to a height.</summary>
    const float velocityUpLerpFactor = 3, velocityDownLerpFactor = 12, stopLerpFactor = 3;
    float heightUpLerpFactor = 4;

    /// <summary>How much faster it sinks in each frame, and how far it tilts for a metre up or down in a frame.</summary>
    const float heightDownAddSpeed = 0.45f, heightRotateDownFactor = 200, steepest = 60;
    float heightRotateUpFactor = 125;

    /// <summary>What tilts as it speeds up and slows down, by how much (degrees for a missing m/s), between which ends, and how fast.</summary>
    public Transform? rotateTrans;
    public float rotateFactor = 0.66f, minRotZ = -11, maxRotZ = 8, rotateSpeed = 6;

    float targetVelocity, velocityDelta, wheelFrameTimeFactor;
    int heightDownAddCount;
    Vector3 lastPos;

    /// <summary>How fast the form goes, in m/s along x.</summary>
    public float Velocity { get; set; }

    /// <summary>How the form is tilted.</summary>
    public Quaternion Rotation
    {
        get => (rotateTrans ?? Transform).LocalRotation;
        set => (rotateTrans ?? Transform).LocalRotation = value;
    }

    protected override void OnFrame()
    {
        if (!(isMoving || isStopping) || !IsEnabled)
            return;
        velocityDelta = targetVelocity - Velocity;
        float tilt = 0;
        if (MathF.Abs(velocityDelta) > Arrived)
        {
            tilt = Math.Clamp(velocityDelta * rotateFactor, minRotZ, maxRotZ);
            ChangeSpeed();
        }
        else if (isStopping)
        {
            isMoving = isStopping = false;
            Disable(withObject: false);
            return;
        }
        if (!itsOpponent)
            SoundEngine();
        Move(tilt);
        TurnWheels();
        ShowWheelFrame();
    }

    void ChangeSpeed()
    {
        float rate = isStopping ? stopLerpFactor : isSpeedingUp ? velocityUpLerpFactor : velocityDownLerpFactor;
        Velocity = Ease.Mix(Velocity, targetVelocity, Clock.Delta * rate);
        if (isStopping)
            foreach (var anim in moveAnims)
                anim.globalCurveMultiplier = Math.Clamp(targetVelocity, 0, 1);
    }

    void Move(float tilt)
    {
        var place = LocalPosition + new Vector3(Clock.Delta * Velocity, 0, 0);
        place.Y = NextHeight(place.Y);
        float climb = Math.Clamp((place.Y - lastPos.Y) * (isUnderZeroHeight ? heightRotateDownFactor : heightRotateUpFactor), -steepest, steepest);
        LocalPosition = lastPos = place;
        Rotation = Ease.Mix(Rotation, Angles.ToTurn(0, 0, tilt), Clock.Delta * rotateSpeed);
        Transform.LocalRotation = Ease.Mix(Transform.LocalRotation, Angles.ToTurn(0, 0, climb), Clock.Delta * 18 * speedMultiplier);
    }

    float NextHeight(float y)
    {
        if (MathF.Abs(y - targetHeight) <= Arrived)
            return targetHeight;
        return isUnderZeroHeight && y > targetHeight   // it falls in, and comes up again gently
            ? y - heightDownChunkFactor * heightDownAddSpeed * Clock.Delta * heightDownAddCount++
            : Ease.Mix(y, targetHeight, Clock.Delta * heightUpLerpFactor);
    }

    void TurnWheels()
    {
        const float DegreesAFrame = 0.65f, Spins = 2;   // where they find no hold
        if (Clock.Now < wheelStopTime)
            return;
        float speed = speedMultiplier < AtHome && isMoving && !isStopping ? Spins * CarTypeController.Instance!.VehicleSpeed : targetVelocity;
        foreach (var wheel in wheelTrans)
            wheel.Turn(wheelAxle * (DegreesAFrame * speed));
    }

    void ShowWheelFrame()
    {
        if (wheelFrames.Count == 0)
            return;
        float step = Clock.Delta * wheelFrameSpeed * Velocity, each = 1f / wheelFrames.Count;
        bool isTurning = step > 0.00001f;
        if (isTurning && (wheelFrameTimeFactor += step) > 0.99999f)
            wheelFrameTimeFactor = 0.00001f;
        for (int i = 0; i < wheelFrames.Count; i++)
            wheelFrames[i].SetActive(isTurning && each * i <= wheelFrameTimeFactor && wheelFrameTimeFactor < each * (i + 1));
    }
}
