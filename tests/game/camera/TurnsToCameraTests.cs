/*
 * Checks that a falling driver turns his face to the camera without gaining speed from it. The
 * motion of the whole body is compared before and after the turn.
 */
using System.Numerics;
using Hurtle.Tests.Driver;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Cameras;

public class TurnsToCameraTests : DriverTest
{
    [Fact]
    public void Who_falls_turns_his_face_to_us_and_flies_no_further_for_it()
    {
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(0, 100, -40);
        eye.Add<Camera>();
        var driver = Driver(Vehicle(new(0, 100, 0), Ahead / 2));
        driver.StartDriving();
        driver.HandleJump();
        driver.EnableRagdoll(true);
        driver.EnablePhysicRagdoll();
        var bodies = Limbs(driver).Object.AllInChildren<Body>();
        Seconds(0.1f);
        var before = Motion(bodies);
        Seconds(1.2f);
        var head = bodies.Single(one => one.Name == "Skull").Transform;

        // A product of 0.8 allows the face to be about 37 degrees off the direction to the eye.
        Assert.InRange(Vector3.Dot(Vector3.Transform(Vector3.UnitZ, head.Rotation), Vectors.Unit(eye.Transform.Position - head.Position)), 0.8f, 1);
        // Height is left out, as gravity changes it anyway.
        Assert.InRange((Motion(bodies) - before).WithY(0).Length(), 0, 0.5f);
    }

    /// <summary>
    /// Weighted by mass, so limbs that swing against each other cancel out and a push on the whole
    /// remains.
    /// </summary>
    static Vector3 Motion(List<Body> bodies) =>
        bodies.Aggregate(Vector3.Zero, static (sum, one) => sum + one.Mass * one.Velocity) / bodies.Sum(static one => one.Mass);
}
