using Hurtle.Vehicles;
using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Modes.Numbers;

/// <summary>On the vehicle, between number walls: drags move it aside until it jumps. It leans into that.</summary>
public sealed class LaneSteering : Component, IFinger
{
    /// <summary>Metres a second for each pixel of a drag; a frame's share of it counts.</summary>
    const float Drag = 0.5f;

    /// <summary>Degrees of lean and of turn for each m/s to the side, and at most; and how fast it comes to them.</summary>
    const float Lean = 1.2f, Turn = 2, MostLean = 6, LeanRate = 8;

    /// <summary>Pixels that a simulated player's finger goes in a frame.</summary>
    const float FingerSpeed = 18;

    RearWheelDrive car = null!;
    Body body = null!;
    Transform? shell;
    float lastPointer, wanted, now, middle, lean;
    Vector2 finger = AutoPlayer.Thumb;

    float Range => MathMultiplierController.MinMaxPosDiffX + car.minMaxPosAddDiffX;

    protected override void OnCreated()
    {
        car = Get<RearWheelDrive>()!;
        body = Get<Body>()!;
        shell = car.carDamageController.OrNull()?.Transform;
        middle = Transform.Position.X;
        lastPointer = WorldFinger.Position.X;
        body.Freeze &= ~Freeze.PositionX;
        Clock.Scale = 1;   // whatever the upgrades say: one must be able to read the signs
    }

    protected override void OnFrame()
    {
        if (car.afterJump || !GameManager.inGameplay)
        {
            LeanTo(0);
            Enabled = lean != 0;
            return;
        }
        float pointer = WorldFinger.Position.X;
        if (Controls.PointerHeld && !Controls.PointerPressed)
            wanted = Math.Clamp(wanted + (pointer - lastPointer) * Drag * Clock.Delta, -Range, Range);
        lastPointer = pointer;
        now = Ease.Mix(now, wanted, Clock.Delta * car.inputMoveSpeed3);
        LeanTo(Math.Clamp((wanted - now) * car.inputMoveSpeed3 * Lean, -MostLean, MostLean));
    }

    /// <summary>Steers by the vehicle's speed, so that it keeps rolling and meets all that is in its way.</summary>
    protected override void OnStep()
    {
        if (!car.afterJump && GameManager.inGameplay)
            body.Velocity = body.Velocity with { X = (middle + now - Transform.Position.X) / Clock.FixedStep * 0.5f };
    }

    void LeanTo(float degrees)
    {
        lean = MathF.Abs(degrees - lean) < 0.01f ? degrees : Ease.Mix(lean, degrees, Clock.Delta * LeanRate);
        if (Alive(shell))
            shell.LocalRotation = Angles.ToTurn(0, lean * Turn / Lean, -lean);
    }

    /// <summary>Simulated players take the better wall of the next row.</summary>
    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (!GameManager.inGameplay || !Alive(car))
            return false;
        if (!car.afterJump && Clock.Delta > 0 && Next() is { } wall)
            finger.X += Math.Clamp((Math.Clamp(wall.Pos.X - middle, -Range, Range) - wanted) / (Drag * Clock.Delta), -FingerSpeed, FingerSpeed);
        if (style.Holds())
            point = WorldFinger.Mirror(finger);
        return true;
    }

    MathWall? Next()
    {
        if (!MathMultiplierController.IsInstanceNotNull)
            return null;
        var level = MathMultiplierController.Instance!;
        foreach (var row in level.WallRows)
            if (!row.isTriggered)
                return row.walls.MaxBy(wall => wall.mathActionParams!.After(level.multiplierValue));
        return null;
    }
}
