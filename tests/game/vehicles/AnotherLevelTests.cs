/*
 * Starts a run by way of the menu instead of loading the level directly, and checks that the
 * vehicle still finds what it needs there. The base class loads the main scene, presses the button
 * for level 1 and hands over the new vehicle; the derived classes pick a build and test what is
 * special to its vehicles. Settings such as selectedCar are written before that call, because the
 * vehicle is made during it.
 */
using System.Numerics;
using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;

namespace Hurtle.Tests.Vehicles;

/// <summary>The player chooses another level at the menu: its vehicle has all that it needs, and what the old level wanted is over.</summary>
public abstract class AnotherLevelTest : GameTest
{
    protected static RearWheelDrive VehicleOnAnotherLevel()
    {
        LoadMain();
        Frames(2);
        LevelSelectController.Instance!.ButtonLevel(1);
        Frames(1);
        // Waits on the manager's own readiness, since the vehicle is read from the scene right
        // afterwards.
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the other level");
        return NewCarCounterManager.Instance!.CarScript!;
    }
}

public class HeavyOnAnotherLevelTests : AnotherLevelTest
{
    protected override string Build => "Corvanth";

    [Fact]
    public void The_drum_still_flattens()
    {
        VehicleOnAnotherLevel().afterJump = true;
        // The crate is 2 high, so the drum must take away at least three quarters of it.
        var crate = NewBox("Crate", new(0, 1, 400), new(2), mass: 8).Get<Collider>()!;
        Find.First<RollerTrigger>()!.OnTriggerEntered(crate);
        Assert.InRange(crate.WorldBounds.Size.Y, 0.1f, 0.5f);
    }

    [Fact]
    public void The_tank_still_fires_shot_after_shot()
    {
        Prefs.SetInt("selectedCar", 1);
        VehicleOnAnotherLevel().afterJump = true;
        Seconds(2.5f);
        // One bullet would mean that firing stopped after the first shot.
        Assert.InRange(Find.All<Bullet>().Count, 2, 4);
    }

    [Fact]
    public void Its_flight_is_seen_from_the_usual_side_again()
    {
        VehicleOnAnotherLevel();
        Assert.Equal(new(-50, 75, 0), CameraMove.Instance!.flyingAndLandingTargetRotationEuler);
    }
}

public class BikeOnAnotherLevelTests : AnotherLevelTest
{
    protected override string Build => "Kestrow";

    [Fact]
    public void A_scene_still_waits_for_the_end_of_the_run() => Assert.NotNull(VehicleOnAnotherLevel().happyEndingObject.OrNull());

    [Fact]
    public void It_still_steers_to_the_goal_when_that_is_near()
    {
        var bike = VehicleOnAnotherLevel();
        GameManager.Instance!.StartGameplay();
        Frames(2);
        var steering = bike.Get<CarWheelsSteering>()!;
        steering.JumpTrigger_OnJumpEvent();
        bike.afterJump = true;
        // Puts the goal 15 to the left and 15 ahead in world axes, thus 45 degrees off; a negative
        // steering angle turns left.
        bike.Get<Body>()!.Transform.Position = Find.First<SceneTarget>()!.Transform.Position + new Vector3(15, 5, -15);
        Frames(2);
        Assert.InRange(steering.steerWheels[0].SteerAngle, -25, -12);   // straight on it would be -8 at most
    }
}

public class BusOnAnotherLevelTests : AnotherLevelTest
{
    protected override string Build => "Dunmarra";

    [Fact]
    public void It_is_seen_as_after_the_next_load()
    {
        Prefs.SetInt("selectedCar", 2);
        VehicleOnAnotherLevel();
        // Must be read before the reload, because View looks at whichever camera is current.
        var now = View();
        LoadMain();
        Assert.Equal(View(), now);
    }

    static (Vector3 Distance, Vector3 Turn) View()
    {
        Frames(2);
        return (CameraMove.Instance!.deltaVector0, CameraMove.Instance.rotationEuler0);
    }
}
