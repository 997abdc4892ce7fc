/*
 * Checks how bodies float in a volume tagged as water. Sink builds a bare sea and a crate without
 * gravity, so any change of its speed comes from the water. The last two tests use the game's own
 * templates and let whole things surface.
 */
using System.Numerics;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Level;

public class BuoyancyTests : LevelTest
{
    /// <summary>A crate 1 m wide whose middle is so many metres below the surface, without gravity.</summary>
    static Body Sink(float depth, string tag = "Water", float x = 0)
    {
        // Centred at -10 and 20 m wide, so the surface is at height 0 and the sides are at 10 m.
        var water = NewBox("Sea", new Vector3(0, -10, 0), new Vector3(20), isTrigger: true);
        water.Tag = tag;
        water.Add<WaterBody>();
        var body = NewBox("Crate", new Vector3(x, -depth, 0), Vector3.One, mass: 30).Get<Body>()!;
        body.UseGravity = false;
        body.Object.Add<Buoyancy>();
        return body;
    }

    [Theory]
    [InlineData(-0.2f, 0)]
    [InlineData(0.5f, 12)]
    [InlineData(2, 16)]
    [InlineData(5, 16)]
    public void Water_pushes_up_harder_the_deeper_a_thing_is(float depth, float push)
    {
        var body = Sink(depth);
        body.Freeze = Freeze.Rotation;
        Frames(3);
        float before = body.Velocity.Y;
        Frames(6);   // five physics steps
        // Five steps of 0.02 s make 0.1 s, so a push of 16 adds 1.6 m/s.
        Assert.Equal(push * 0.1f, body.Velocity.Y - before, 0.06f);
    }

    [Theory]
    [InlineData("Lava", 0)]
    [InlineData("Water", 9.99f)]
    [InlineData("Water", 10.2f)]
    public void Nothing_floats_on_anything_else_or_beside_it(string tag, float x)
    {
        var body = Sink(1, tag, x);
        Seconds(0.5f);
        Assert.Equal(tag == "Water" && x < 10, body.Velocity.Y > 0);
    }

    [Fact]
    public void What_dives_towards_a_pier_comes_up_before_it()
    {
        Templates.Instantiate("level/water");
        Templates.Instantiate("scenery/pier")!.Transform.Position = new(0, 2, 6);
        var barrel = Templates.Instantiate("test/barrel")!.Get<Body>()!;
        (barrel.Transform.Position, barrel.Velocity) = (new(0, -6.5f, 0), new(0, 0, 40));
        Seconds(8);
        Assert.InRange(barrel.Transform.Position.Y, -1, 1);
    }

    [Fact]
    public void A_driver_who_fell_into_the_sea_floats_on_it_and_so_does_his_car()
    {
        var car = Throw("water");
        var driver = car.ragdollController!;
        WaitFor(() => TriggerReset.isReseted, "the fall", 5);
        driver.EnableRagdoll(true);
        Seconds(8);
        Assert.Equal(0, driver.ragdollMainRigid!.Transform.Position.Y, 0.4f);
        Assert.True(car.Transform.Position.Y is > -1.5f and < 1, $"The car lies at {car.Transform.Position.Y}");
    }
}
