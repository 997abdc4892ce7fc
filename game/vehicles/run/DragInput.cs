using Tumble.Input;

namespace Hurtle.Vehicles;

/// <summary>
/// What the player's drags across the screen do: in the air the vehicle rolls, and slides that way. Only a pivot below the
/// body rolls, so that the flight itself stays true.
/// </summary>
sealed class DragInput(RearWheelDrive car)
{
    /// <summary>Pixels that count as a movement.</summary>
    const float Touchy = 0.001f;

    /// <summary>Degrees of yaw for each of roll.</summary>
    const float YawShare = -0.25f;

    Vector3 inputRotationEuler;
    float startMousePosX, lastMousePosX;
    bool isInputGoRight;

    /// <summary>What the drags roll.</summary>
    public Transform inputRotationTrans { get; private set; } = car.Transform;

    /// <summary>Pixels since the drag last changed its direction, and since the last frame.</summary>
    public float currentMouseDelta { get; private set; }
    public float currentMouseFixedDelta { get; private set; }

    /// <summary>Degrees that the vehicle is to roll.</summary>
    public float inputRotationZ { get; private set; }

    static float PointerX => WorldFinger.Position.X;

    bool MattersAtAll => car.CanUseRotateOnInput || car.useTurnOnlyForCamera;

    /// <summary>Steers by itself now.</summary>
    bool IsConstant => car.useInputConstantForce && (car.afterJump || car.inputConstantBeforeJump);

    /// <summary>Puts all that hangs on the body below a pivot that can roll.</summary>
    public void MakePivot()
    {
        if (!car.CanUseRotateOnInput)
            return;
        var pivot = new SceneObject("InputRotation") { Layer = RearWheelDrive.CarLayerValue };
        pivot.SetParent(car.Object, keepWorld: false);
        foreach (var child in car.Object.Children.ToArray())
            if (child != pivot)
                child.SetParent(pivot);
        inputRotationTrans = pivot.Transform;
    }

    public void Begin()
    {
        if (Controls.PointerPressed && !Controls.PointerReleased && MattersAtAll)
            Restart();
    }

    public void Restart() => startMousePosX = lastMousePosX = PointerX;

    /// <summary>The jump, or a hit: what was dragged before counts no more.</summary>
    public void Forget()
    {
        startMousePosX = PointerX;
        currentMouseDelta = 0;
    }

    /// <summary>In each frame in which the screen is held, until the first hit.</summary>
    public void Hear()
    {
        if (car.afterFirstHit && !car.useInputConstantForce || !MattersAtAll && !car.useInputConstantForce)
            return;
        if (IsConstant)
            inputRotationZ += car.inputConstantForceZ;
        currentMouseDelta = PointerX - startMousePosX;
        currentMouseFixedDelta = PointerX - lastMousePosX;
        if (isInputGoRight ? currentMouseFixedDelta < -Touchy : currentMouseFixedDelta > Touchy)
        {
            isInputGoRight = !isInputGoRight;
            startMousePosX = PointerX;
        }
        if (car.afterJump)
            inputRotationZ += currentMouseDelta * Clock.Delta * (GameRules.Now.RollPerPixel ?? (car.CanUseTurnOnInput ? -1 : -0.5f));
        if (car.afterJump || IsConstant)
            inputRotationZ = Math.Clamp(inputRotationZ, -car.inputRotationMinMax, car.inputRotationMinMax);
        lastMousePosX = PointerX;
    }

    public void Turn()
    {
        if (car.isOnWaterHit || !car.afterJump && !IsConstant || !car.useInputConstantForce && (!car.CanUseRotateOnInput || car.afterFirstHit))
            return;
        if (car.CanUseTurnOnInput)
        {
            inputRotationEuler.Y = inputRotationZ * YawShare;
            if (EngineObject.Alive(car.constForce))
                car.constForce.Force = new Vector3(inputRotationZ * GameRules.Now.SideForce, 0, 0);
        }
        inputRotationEuler.Z = inputRotationZ;
        inputRotationTrans.LocalRotation = Ease.Slerp(inputRotationTrans.LocalRotation, Angles.ToTurn(inputRotationEuler), Clock.Delta * car.inputRotationSpeed);
    }
}
