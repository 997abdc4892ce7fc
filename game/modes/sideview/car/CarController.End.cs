using Hurtle.Levels;
using Tumble.Input;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>What ends a run: the car is at rest, on its roof, without its bonnet, or in the water.</summary>
public sealed partial class CarController
{
    /// <summary>Metres a second below which a car lies still, and below which it can't get off its roof.</summary>
    const float Rest = 1.25f, Helpless = 3.5f;

    /// <summary>Real seconds for which one sees nothing but what becomes of him: at most until he has come down, and then.</summary>
    const float LongestFall = 3, LooksOn = 0.6f;

    /// <summary>The share of the leaps of joy in which it turns over.</summary>
    const float Somersaults = 0.4f;

    /// <summary>How much of its up has to be up for it to stand on its wheels.</summary>
    const float Upright = 0.8f;

    /// <summary>The run is lost, and waits for its result.</summary>
    internal bool HasStopped { get; private set; }

    Vector3 startHopPos, endHopPos;
    int currentDistance, maxDistance;
    float leapsUntil, furthest = float.PositiveInfinity;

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
        currentDistance = Rounding.ToInt(MathF.Min(MyPosition.X, furthest) - startHopPos.X);
        (GameRun.Now.Metres, GameRun.Now.PaysForMetres) = (currentDistance, true);
    }

    bool StandsStill()
    {
        if (carRigid.Velocity.Length() >= Rest || Clock.Now < leapsUntil)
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
        HasStopped = !FinishTrigger.IsDone;
        bool stands = AnyWheelsTouchingSomething && carRigid.Transform.Up.Y > Upright;
        Enabled = false;
        MeasureDistance();
        GameRun.Now.IsDecided = true;
        jumpDelay?.Stop();
        airTimeCor?.Stop();
        SetExhaust(false);
        Chassis.StopCounting();
        if (destroyCar && !(FinishTrigger.IsDone && HasGroundBelow))   // a winner's door that falls into the sea throws nobody out
            Chassis.FallApart();
        else if (!FinishTrigger.IsDone)
            BreakDown(stands);
        Report.Write("RunEnd", ("how", destroyCar ? "destroyed" : "at rest"), ("win", FinishTrigger.IsDone), ("distance", currentDistance));
        if (FinishTrigger.IsDone)
            GameManager.Instance?.EndGameplay(true);
        else
            Run(EndAfterFall());
    }

    bool HasGroundBelow => PhysicsWorld2D.Raycast(MyPosition.Flat(), -Vector2.UnitY, out _, 8, SideLayers.Ground);

    IEnumerator EndAfterFall()
    {
        HideReadings();
        if (Chassis.Driver.OrNull() is { HasLeft: true } driver)
            CameraMove2D.Instance?.Watch(driver.Get<Body2D>()!);
        var falls = Chassis.Driver.OrNull()?.Get<RoofFalls>();
        for (float end = Clock.Real + LongestFall; Clock.Real < end && falls is { Enabled: true };)
            yield return null;
        yield return Wait.RealSeconds(LooksOn);
        GameManager.Instance?.EndGameplay(true);
    }

    /// <summary>The run is decided: all that told how it goes leaves the screen.</summary>
    internal static void HideReadings()
    {
        if (!GameManager.inGameplay)
            return;
        BoardManager.Instance?.HideBoard();
        CoinsManager.Instance?.HideAirCoins();
    }

    /// <summary>Throws a car that has won into the air. So long it doesn't stand still, though it hangs there for a moment.</summary>
    internal void LeapUp(Vector2 velocity, float seconds)
    {
        const float RollsOn = 1.2f;
        furthest = MyPosition.X + RollsOn;   // a leap of joy is no way: it counts as if the car had come to rest there
        bool flies = !AnyWheelsTouchingSomething;
        if (!flies)
            airTimeCor?.Stop();   // it is paid for its own flights
        MyVelocity = flies ? velocity with { Y = MyVelocity.Y } : velocity;
        carRigid.AngularVelocity = !flies && Dice.Looks.Real() < Somersaults ? 360 / (2 * velocity.Y / -PhysicsWorld2D.Gravity.Y) : 0;
        leapsUntil = Clock.Now + seconds;
    }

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
