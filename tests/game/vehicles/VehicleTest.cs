/*
 * Brings a vehicle from its template to its run or into flight, as a base for vehicle tests.
 * `Flying` goes through the whole path: `Vehicle` creates the managers and selects the vehicle,
 * `Start` opens gameplay, and then the speed is set and the jump made. `Start` needs the
 * `GameManager` that `Vehicle` puts into the scene, so it cannot come first. The build type and
 * the gameplay flag are static and shared.
 */
using System.Numerics;
using MultiProject;
using Tumble.Content;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Vehicles;

/// <summary>The game's own vehicles over still ground at height 0, without menus and levels round them.</summary>
public abstract class VehicleTest : GameTest
{
    /// <summary>
    /// The box is 4 high with its middle at -2, which puts its top at 0.
    /// </summary>
    protected static void Ground() => NewBox("Ground", new(0, -2, 0), new(400, 4, 1000));

    /// <summary>A crate that stands there.</summary>
    protected static Body Crate(Vector3 at, float mass = 8) => NewBox("Crate", at, new(1.6f), mass).Get<Body>()!;

    /// <summary>Ready for its run.</summary>
    protected static RearWheelDrive Vehicle(Vector3 at, string name = "small_car", MultiProjectTypeEnum build = MultiProjectTypeEnum.Brasmoor,
        Action<RearWheelDrive>? change = null)
    {
        MultiProjectTypeConfig.Use(build);
        new SceneObject("Game").Add<GameManager>();
        new SceneObject("Marks").Add<Skidmarks>();
        var vehicle = Templates.Instantiate("Cars/" + name)!.Get<RearWheelDrive>()!;
        vehicle.Transform.Position = at;
        // Runs before `Init`, so that the vehicle sets itself up with the values a test has
        // changed.
        change?.Invoke(vehicle);
        vehicle.Init(new NewCarCounterManager.CarSettings { name = name });
        vehicle.SelectCar();
        return vehicle;
    }

    protected static void Start(RearWheelDrive vehicle)
    {
        // The flag is set before the event, so listeners that read it find gameplay already on.
        GameManager.inGameplay = true;
        GameManager.Instance!.OnGameplayStart.Invoke();
        Assert.True(vehicle.Enabled);
    }

    /// <summary>In the air, at that speed.</summary>
    protected static RearWheelDrive Flying(Vector3 at, Vector3 velocity, string name = "small_car", MultiProjectTypeEnum build = MultiProjectTypeEnum.Brasmoor,
        Action<RearWheelDrive>? change = null)
    {
        var vehicle = Vehicle(at, name, build, change);
        Start(vehicle);
        // The boost is filled before the jump, so the flight begins with 5 for a time of 1.
        vehicle.boost.Fill(new() { flyingBoost = 5, flyingBoostTime = 1 });
        vehicle.rigid!.Velocity = velocity;
        vehicle.takeOff.Jump();
        return vehicle;
    }

    protected static void Hold(bool held)
    {
        Controls.SetPointer(held);
        // The frame lets the vehicle notice the new pointer state before the test goes on.
        Frames(1);
    }
}
