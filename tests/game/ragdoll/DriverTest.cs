/*
 * Builds what the driver tests share: a wide ground, a vehicle body at a chosen place and speed,
 * and a driver instantiated under that vehicle or alone. Driver picks the build first, then makes
 * the driver, links him to the body and runs one frame before it sets GameManager.inGameplay.
 */
using System.Numerics;
using MultiProject;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Driver;

/// <summary>The game's own driver on a box with wheels of ice, over still ground at height 0.</summary>
public abstract class DriverTest : GameTest
{
    protected static readonly Vector3 Ahead = new(0, 0, 20);

    /// <summary>
    /// The box is 4 high and centred at -2, so its top is at 0.
    /// </summary>
    protected static void Ground() => NewBox("Ground", new(0, -2, 0), new(400, 4, 400));

    protected static Body Vehicle(Vector3 at, Vector3 velocity)
    {
        var vehicle = new SceneObject("Vehicle") { Layer = Layers.Named("Vehicle") };
        vehicle.Transform.Position = at;
        var body = vehicle.Add<Body>();
        (body.Mass, body.Velocity) = (1200, velocity);
        var box = vehicle.Add<BoxCollider>();
        (box.Size, box.Grip) = (new(1.6f, 1, 3.6f), new Grip { Friction = 0.05f });
        return body;
    }

    /// <summary>In the vehicle, ready for the run.</summary>
    protected static RagdollController Driver(Body? vehicle, MultiProjectTypeEnum build = MultiProjectTypeEnum.Brasmoor)
    {
        MultiProjectTypeConfig.Use(build);
        var driver = Templates.Instantiate("Drivers/driver", vehicle?.Object)!.Get<RagdollController>()!;
        driver.vehicleRigid = vehicle;
        Frames(1);
        GameManager.inGameplay = true;
        return driver;
    }

    protected static Ragdoll Limbs(RagdollController driver) => driver.ragdollObject!.Get<Ragdoll>()!;
}
