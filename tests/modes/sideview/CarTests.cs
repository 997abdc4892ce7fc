using System.Numerics;
using Hurtle.Modes.Sideview;
using Tumble.Input;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics2D;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Sideview;

public class CarTests : GameTest
{
    protected override string Build => "Fenlow";

    [Fact]
    public void Its_parts_hang_on_it()
    {
        LoadMain();
        var car = CarController.Instance!;
        foreach (var joint in car.Object.AllInChildren<FixedJoint2D>())
            Assert.Equal(car.Object.Name, joint.ConnectedBody?.Object.Name);
    }
}
