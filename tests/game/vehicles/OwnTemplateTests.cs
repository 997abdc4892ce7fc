using System.Numerics;
using Tumble.Content;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Vehicles;

/// <summary>A vehicle's special gift, in its own game and with the game's own templates.</summary>
public class RoadRollerTests : GameTest
{
    protected override string Build => "Corvanth";

    [Theory, InlineData(0), InlineData(25)]
    public void The_drum_flattens_a_crate_that_physics_has_moved_however_it_lies(float slant)
    {
        LoadMain();
        var crate = Templates.Instantiate("scenery/loose")!;
        crate.Transform.LocalScale = new(2.2f);
        crate.Transform.Position = new(0, 3, 400);
        NewBox("Floor", new(0, -0.5f, 400), new(20, 1, 20));
        Seconds(2);
        var collider = crate.InChildren<Collider>()!;
        Assert.Equal(2.2f, collider.WorldBounds.Size.Y, 0.1f);

        crate.Transform.Rotation = Angles.ToTurn(slant, 30, 0);
        NewCarCounterManager.Instance!.CarScript!.afterJump = true;
        Find.First<RollerTrigger>()!.OnTriggerEntered(collider);
        Seconds(5);   // by then it is solid again
        Assert.InRange(collider.WorldBounds.Size.Y, 0.1f, 0.35f);
    }
}

public class SidecarBikeTests : GameTest
{
    protected override string Build => "Kestrow";

    [Fact]
    public void It_steers_after_its_jump_and_goes_on_turning_after_a_hit()
    {
        LoadMain();
        var bike = NewCarCounterManager.Instance!.CarScript!;
        var body = bike.Get<Body>()!;
        GameManager.Instance!.StartGameplay();
        Frames(2);
        float usual = body.AngularDrag;
        Assert.InRange(usual, 0.1f, 1);

        var side = Find.First<SlowRigidbodyRotate>()!;
        side.OnCollisionEnterEvent(side.Get<Collider>()!);
        Assert.Equal(10 * usual, body.AngularDrag, 0.01f);

        bike.Get<CarWheelsSteering>()!.JumpTrigger_OnJumpEvent();
        bike.afterJump = true;
        body.Transform.Position += new Vector3(20, 0, 0);
        Frames(3);
        Assert.True(bike.Get<CarWheelsSteering>()!.steerWheels[0].SteerAngle < -1);
    }
}
