using Hurtle.Levels;
using Tumble.Input;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>What ends a run: the car is at rest, on its roof, without its bonnet, or in the water.</summary>
public sealed partial class CarController
{
    /// <summary>Metres a second below which a car lies still, and below which it can't get off its roof.</summary>
    const float Rest = 1.25f, Helpless = 3.5f;

    /// <summary>How much of its up has to be up for it to stand on its wheels.</summary>
    const float Upright = 0.8f;

    Vector3 startHopPos, endHopPos;
    int currentDistance, maxDistance;

    /// <summary>A car may stand still, or lie on its roof, without losing: others are only told of it.</summary>
    public static bool IgnoreGameOverVelocity { get; set; }

    /// <inheritdoc cref="IgnoreGameOverVelocity"/>
    public static bool IgnoreGameOverUpsideDown { get; set; }

    public static event Action? TriggeredGameOverVelocityEvent, TriggeredGameOverUpsideDownEvent;

    void CheckGameOver()
    {
        MeasureDistance();
        if (StandsStill() || LiesOnRoof())
            GameOver(destroyCar: false);
    }

    void MeasureDistance()
    {
        currentDistance = Rounding.ToInt(MyPosition.X - startHopPos.X);
        (GameRun.Now.Metres, GameRun.Now.PaysForMetres) = (currentDistance, true);
    }

    bool StandsStill()
    {
        if (carRigid.Velocity.Length() >= Rest)
            return false;
        if (IgnoreGameOverVelocity)
            Events.Raise(TriggeredGameOverVelocityEvent);
        return !IgnoreGameOverVelocity && !Controls.AnyHeld;
    }

    bool LiesOnRoof()
    {
        var up = carRigid.Transform.Up.Flat();
        if (carRigid.Velocity.Length() >= Helpless || up.Y >= -0.5f
            || !PhysicsWorld2D.Raycast(carRigid.Transform.Position.Flat(), up, out _, rolloverDistance, SideLayers.Ground))
            return false;
        if (IgnoreGameOverUpsideDown)
            Events.Raise(TriggeredGameOverUpsideDownEvent);
        return !IgnoreGameOverUpsideDown;
    }

    /// <summary>Ends a run that went wrong. Before the jump the level begins anew; after it the car goes to pieces.</summary>
    public void TryGameOver()
    {
        if (AfterJump)
            GameOver(destroyCar: true);
        else
            GameManager.Instance?.ResetGameplay();
    }

    public void GameOver(bool destroyCar)
    {
        if (!Enabled)
            return;
        bool stands = AnyWheelsTouchingSomething && carRigid.Transform.Up.Y > Upright;
        Enabled = false;
        MeasureDistance();
        GameRun.Now.IsDecided = true;
        jumpDelay?.Stop();
        airTimeCor?.Stop();
        SetExhaust(false);
        Chassis.StopCounting();
        if (destroyCar && !(FinishTrigger.IsDone && HasGroundWithin(8)))   // a winner's door that falls into the sea throws nobody out
            Chassis.FallApart();
        else if (!FinishTrigger.IsDone)
            BreakDown(stands);
        Report.Write("RunEnd", ("how", destroyCar ? "destroyed" : "at rest"), ("win", FinishTrigger.IsDone), ("distance", currentDistance));
        GameManager.Instance?.EndGameplay(true);
    }

    bool HasGroundWithin(float metres) => PhysicsWorld2D.Raycast(MyPosition.Flat(), -Vector2.UnitY, out _, metres, SideLayers.Ground);

    /// <summary>The wheels come off, more parts, and the driver; a car that stood on them comes down on its belly.</summary>
    void BreakDown(bool stands)
    {
        belly.OrNull()?.SetActive(stands);
        if (stands)
            Chassis.Collapse();
        else
            Chassis.LetWheelsGo();
        Get<ShedsParts>()?.Lose(carRigid.Velocity, count: 2);
        Chassis.Driver.OrNull()?.Get<RoofFalls>()?.Begin(carRigid);
    }

    /// <summary>Shows the end of the level to who tests it.</summary>
    public void TeleportAtTheEnd()
    {
        if (!AfterJump)
            Jump();
        jumpDelay?.Stop();
        airTimeCor?.Stop();
        carRigid.IsKinematic = true;
        carRigid.Transform.Place(FinishTrigger.FinishWorldPos, Quaternion.Identity);
    }
}
