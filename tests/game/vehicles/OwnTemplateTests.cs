/*
 * Plays the special vehicles of three builds in the main scene, with each class naming its build
 * through Build. The tests load the scene, find the vehicle or rider through its manager or by
 * type, and bring about the state they need by setting fields or calling handlers directly.
 * Floors, water and snow are set up at z 400 or 5000, and the vehicle or rider is moved there
 * where the test needs it. After some simulated seconds, heights and directions show the outcome.
 */
using System.Numerics;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Content;
using Tumble.Input;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;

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
        // Its top lies at 0, so the crate falls from 3 m and comes to rest on it in the 2 s before
        // the drum meets it.
        NewBox("Floor", new(0, -0.5f, 400), new(20, 1, 20));
        Seconds(2);
        var collider = crate.InChildren<Collider>()!;
        Assert.Equal(2.2f, collider.WorldBounds.Size.Y, 0.1f);

        crate.Transform.Rotation = Angles.ToTurn(slant, 30, 0);
        NewCarCounterManager.Instance!.CarScript!.afterJump = true;
        // The handler is called directly, with afterJump set by hand, so the vehicle needn't drive
        // to the crate.
        Find.First<RollerTrigger>()!.OnTriggerEntered(collider);
        Seconds(5);   // by then it is solid again
        // The height in the world counts, not the crate's own: a side of 2.2 m still tilted by 25
        // degrees would alone reach 2.2 * sin(25) = 0.93 m and fail.
        Assert.InRange(collider.WorldBounds.Size.Y, 0.1f, 0.35f);
    }

    [Fact]
    public void Without_its_front_wheels_it_flattens_nothing()
    {
        LoadMain();
        var drum = Find.First<RollerTrigger>()!.Object;
        var damage = NewCarCounterManager.Instance!.CarScript!.carDamageController!;
        // The rear wheels go first, to show that the drum hangs on the front ones alone.
        damage.DetachAllRearWheels();
        Assert.True(drum.ActiveSelf);
        damage.DetachAllFrontWheels();
        Assert.False(drum.ActiveSelf);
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
        // A drag of 0 would let the tenfold check below pass without any change, so it is ruled
        // out first.
        Assert.InRange(usual, 0.1f, 1);

        var side = Find.First<SlowRigidbodyRotate>()!;
        side.OnCollisionEnterEvent(side.Get<Collider>()!);
        Assert.Equal(10 * usual, body.AngularDrag, 0.01f);

        bike.Get<CarWheelsSteering>()!.JumpTrigger_OnJumpEvent();
        bike.afterJump = true;
        // A shift of 20 m towards positive x must be answered by a negative steer angle, that is,
        // back to the left.
        body.Transform.Position += new Vector3(20, 0, 0);
        Frames(3);
        Assert.True(bike.Get<CarWheelsSteering>()!.steerWheels[0].SteerAngle < -1);
    }

    /// <summary>From 6 m over that place, with those who ride it.</summary>
    static (RearWheelDrive Bike, Transform[] Pair) LetFall(Vector3 place)
    {
        var bike = NewCarCounterManager.Instance!.CarScript!;
        var pair = Find.First<BetweenTwo>()!;
        GameManager.Instance!.StartGameplay();
        Frames(2);
        // The jump is declared instead of driven. Falling at 20 m/s and going forward at 40, the
        // bike would cover 160 m in the 4 s if nothing slowed it.
        bike.afterJump = true;
        (bike.Transform.Position, bike.rigid!.Velocity) = (place + 6 * Vector3.UnitY, new(0, -20, 40));
        Seconds(4);
        return (bike, [pair.first!, pair.second!]);
    }

    [Fact]
    public void Who_ride_it_into_the_sea_stay_at_the_surface_while_it_sinks()
    {
        Prefs.SetInt("attemptsEndCounter", 9);   // later runs have no tutorial
        LoadMain();
        Templates.Instantiate("level/water")!.Transform.Position = new(0, 0, 5000);
        var (bike, pair) = LetFall(new(0, 0, 5000));
        // The bike must be more than 5 m down while both riders are near the surface at 0, so they
        // have to have parted from it.
        Assert.True(bike.Transform.Position.Y < -5);
        Assert.All(pair, static pelvis => Assert.InRange(pelvis.Position.Y, -1, 2));
    }

    [Fact]
    public void Who_come_to_rest_in_a_snowdrift_both_lie_on_top_of_it()
    {
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
        // It reaches 200 m ahead of where the bike is let go, as the drift does, which leaves room
        // for the slide.
        NewBox("Ground", new(0, -1, 5000), new(400, 2, 400));
        var drift = new SceneObject("Drift").Add<LiesOnTop>();
        (drift.Transform.Position, drift.size) = (new(0, 0, 5000), new(400, 1.5f, 400));
        var (_, pair) = LetFall(new(0, 0, 5000));
        Seconds(4);   // they slide on
        // The ground lies at 0, so the lower limit of 1.2 fails if either rider has sunk through
        // the drift.
        Assert.All(pair, static pelvis => Assert.InRange(pelvis.Position.Y, 1.2f, 2.5f));
    }
}

public class StarTests : GameTest
{
    protected override string Build => "Zephrane";

    [Fact]
    public void A_star_that_has_lost_lies_down_though_the_player_holds_on()
    {
        LoadMain();
        NewBox("Ground", new(0, -1, 5000), new(40, 2, 40));
        GameManager.Instance!.StartGameplay();
        var hero = RagdollController.Ins!;
        hero.EnablePhysicRagdoll();
        Controls.SetPointer(true);
        Frames(2);
        var pelvis = hero.ragdollMainRigid!;
        pelvis.Transform.Place(new(0, 0.7f, 5000), Quaternion.Identity);
        // Speed left from before the move would turn the body here, so it is cleared.
        pelvis.Velocity = pelvis.AngularVelocity = default;
        Seconds(0.5f);
        // Near 0 the front of the pelvis points level: while the run is undecided and the pointer
        // held, it hasn't lain down on its back.
        Assert.InRange(pelvis.Transform.Forward.Y, -0.3f, 0.3f);
        GameRun.Now.IsDecided = true;
        Seconds(1.5f);
        // Above 0.9 the front points up, within some 26 degrees of the vertical. The pointer is
        // still down, so the decided run has to outweigh it.
        Assert.True(pelvis.Transform.Forward.Y > 0.9f);
    }
}
