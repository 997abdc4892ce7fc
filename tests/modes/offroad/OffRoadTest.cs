/*
 * Builds the small world that the off-road tests share and offers short ways to its car. Drive
 * sets up the build, ground, route and input, then the vehicle, and begins the run. Car, Wheels
 * and Place go through GameVehicleController.Instance, so a test has to call Drive before it uses
 * them.
 */
using System.Numerics;
using Hurtle.Modes.OffRoad;
using MultiProject;
using Tumble.Content;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Modes.OffRoad;

/// <summary>The off-roader on a level road along z, without menus round it.</summary>
public abstract class OffRoadTest : GameTest
{
    protected override string Build => "Nethrin";

    protected static GameVehicleController Car => GameVehicleController.Instance!;
    protected static VehicleController Wheels => Car.Vehicle!;
    protected static Vector3 Place => Car.Transform.Position;

    /// <summary>Stands on its road, and the run begins.</summary>
    protected static RearWheelDrive Drive(float fuel = 100, float limit = 40, MultiProjectTypeEnum build = MultiProjectTypeEnum.Nethrin, string name = "off_roader")
    {
        // Comes first because what follows depends on it: the same steering mode gives another
        // control in another build.
        MultiProjectTypeConfig.Use(build);
        NewBox("Ground", new(0, -2, 0), new(400, 4, 1000)).Layer = Layers.Named("Road");
        new SceneObject("Game").Add<GameManager>();
        new SceneObject("Marks").Add<Skidmarks>();
        var way = new SceneObject("Route");
        // Ten points, 20 apart, make a straight route from z = 0 to z = 180.
        for (int i = 0; i < 10; i++)
        {
            var point = new SceneObject($"{i}");
            point.SetParent(way);
            point.Transform.Position = new(0, 0, i * 20);
        }
        New<RacePath>(r => r.wayPointsParent = way.Transform, way);
        New<NewMobileVehicleInputProvider>();
        var vehicle = Templates.Instantiate("Cars/" + name)!.Get<RearWheelDrive>()!;
        vehicle.Transform.Position = new(0, 0.2f, 0);
        vehicle.Init(new NewCarCounterManager.CarSettings { name = name });
        vehicle.SelectCar();
        // The vehicle is set down 0.2 above the ground and gets a second to settle before the run
        // begins.
        Seconds(1);
        GameManager.inGameplay = true;
        GameManager.Instance!.OnGameplayStart.Invoke();
        // Fuel and speed limit are set after the start event, so that its listeners can't replace
        // the values a test asks for.
        Car.SetFuelParameters(fuel);
        Car.SetMaxSpeed(limit, checkMax: false);
        return vehicle;
    }

    protected static void Hold(bool held)
    {
        Controls.SetPointer(held);
        // The frame lets the input code notice the change before the caller goes on.
        Frames(1);
    }
}
