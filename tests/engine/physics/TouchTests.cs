using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Tests.Physics;

public class TouchTests : PhysicsTest
{
    static Ear Listen(Component where) => where.Object.Add<Ear>();

    [Fact]
    public void Two_bodies_tell_each_other_once_that_they_touch()
    {
        var ground = Ground();
        var crate = Crate(new(0, 3, 0));
        var half = Object("Second half", new(1, 3, 0), crate.Object).Add<BoxCollider>();
        var ear = Listen(crate);
        var groundEar = Listen(ground);
        Seconds(3);
        Assert.Equal(["hit Ground"], ear.heard);
        Assert.Equal(["hit Crate"], groundEar.heard);
        Near(MathF.Sqrt(2 * 9.81f * 2.5f), ear.speeds[0].Y, 0.3f);
        Near(-ear.speeds[0], groundEar.speeds[0]);
        Assert.True(ear.points >= 2);
        int stays = ear.contactStays;
        Assert.True(stays > 50);
        EngineObject.Destroy(crate.Object);
        Seconds(0.2f);
        Assert.Equal(["hit Crate", "off Crate"], groundEar.heard);
    }

    [Theory]
    [InlineData("dynamic", "static", true)]
    [InlineData("kinematic", "static", true)]
    [InlineData("kinematic", "kinematic", true)]
    [InlineData("static", "static", false)]
    public void A_trigger_hears_whoever_comes_if_one_of_the_two_has_a_body(string first, string second, bool isHeard)
    {
        foreach (bool both in new[] { false, true })
        {
            var zone = Object("Zone", new(0, 0, 0)).Add<BoxCollider>();
            zone.IsTrigger = true;
            Dress(zone, second);
            var guest = Object("Guest", new(5, 0, 0)).Add<BoxCollider>();
            guest.IsTrigger = both;
            Dress(guest, first);
            var zoneEar = Listen(zone);
            var guestEar = Listen(guest);
            Steps(2);
            Assert.Empty(zoneEar.heard);
            guest.Transform.Position = new(0.5f, 0, 0);
            Steps(5);
            Assert.Equal(isHeard ? ["in Guest"] : [], zoneEar.heard);
            Assert.Equal(isHeard ? ["in Zone"] : [], guestEar.heard);
            guest.Transform.Position = new(5, 0, 0);
            Steps(2);
            Assert.Equal(isHeard ? ["in Guest", "out Guest"] : [], zoneEar.heard);
            EngineObject.Destroy(zone.Object);
            EngineObject.Destroy(guest.Object);
            Frames(1);
        }

        static void Dress(Collider collider, string kind)
        {
            if (kind == "static")
                return;
            var body = collider.Object.Add<Body>();
            body.IsKinematic = kind == "kinematic";
            body.UseGravity = false;
        }
    }
}
