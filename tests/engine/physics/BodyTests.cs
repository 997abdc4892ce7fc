using System.Numerics;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Tests.Physics;

public class BodyTests : PhysicsTest
{
    [Fact]
    public void A_crate_falls_and_comes_to_rest_on_the_ground()
    {
        Ground();
        var crate = Crate(new(0, 5, 0));
        Seconds(0.5f);
        Near(5 - 9.81f * 0.5f * 0.5f / 2, crate.Transform.Position.Y, 0.1f);
        Seconds(4);
        Near(new Vector3(0, 0.5f, 0), crate.Transform.Position);
        Assert.True(crate.IsAsleep);
    }
}
