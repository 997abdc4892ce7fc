/*
 * Checks the helpers that steer or film a run: a magnet, a bumper, slow motion before a goal, the
 * finish arrow and a camcorder. The first three work on a car and zones built by hand, while the
 * arrow and the camcorder need the vehicle of the loaded main scene. Several of them switch
 * themselves off when their work is done, and that is checked as well.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Level;

/// <summary>What pulls and pushes the player through a level, and what shows him the way or films him.</summary>
public class GuideTests : LevelTest
{
    [Fact]
    public void A_magnet_draws_the_vehicle_until_the_run_is_won()
    {
        var magnet = NewZone<TargetTriggerForce>(z => z.force = 0.5f);
        var car = NewCar(new(2, 0, -5), new(0, 0, 10));
        Seconds(0.3f);
        // The car starts 2 m to the right of the magnet with no sideways speed, so a negative X
        // comes from the pull.
        Assert.True(magnet.Enabled && car.rigid!.Velocity.X < -1, $"{car.rigid!.Velocity}");
        GameManager.win = true;
        Frames(2);
        Assert.False(magnet.Enabled);
    }

    [Fact]
    public void A_bumper_throws_the_vehicle_up_once()
    {
        var bumper = NewBox("Bumper", default, new(10, 10, 1)).Add<AffectOnCarVelocity>();
        (bumper.addVelocity, bumper.velocityToAdd, bumper.velocityToAddMultiplier) = (true, new(0, 8, 0), 2);
        var car = NewCar(new(0, 0, -5), new(0, 0, 20));
        Seconds(0.4f);
        // The throw is 8 times 2, or 16 m/s, which leaves room for what gravity takes before the
        // check.
        Assert.True(car.rigid!.Velocity.Y > 8, $"{car.rigid.Velocity}");
        car.rigid.Velocity = new(0, 0, 10);
        Seconds(0.3f);
        // Falling for 0.3 s gives about -3 m/s at most, while a second throw would show far above
        // 3.
        Assert.InRange(car.rigid.Velocity.Y, -3, 3);
    }

    [Fact]
    public void Before_a_goal_time_slows_and_draws_the_vehicle_there_until_it_is_past()
    {
        // The goal lies off to the right, so the pull towards it shows as speed along X, of which
        // the car had none.
        NewZone<SceneTarget>(at: new(20, 0, 30));
        var zone = NewZone<SlowMotionTrigger>(z => (z.forceToTarget, z.forceFactor) = (true, 0.5f));
        var car = NewCar(new(0, 0, -5), new(0, 0, 15));
        Seconds(0.25f);
        Assert.Equal(0.2f, Clock.Scale);
        Assert.True(car.rigid!.Velocity.X > 0.3f, $"{car.rigid.Velocity}");
        // Taken out of the zone by hand, after which the zone restores time and disables itself.
        car.trans.Position = new(0, 50, 0);
        Seconds(0.5f);
        Assert.Equal((1, false), (Clock.Scale, zone.Enabled));
    }

    [Fact]
    public void The_finish_arrow_shrinks_on_the_way_and_goes_with_a_win()
    {
        LoadMain();
        var arrow = new SceneObject("Arrow").Add<ArrowFinish>();
        arrow.Transform.Position = new(0, 0, 200);
        GameManager.Instance!.StartGameplay();
        Frames(3);
        Assert.Equal(arrow.maxScale, arrow.Transform.LocalScale.X, 0.2f);
        // Distance sets the scale: the largest from far off, the smallest when the arrow stands on
        // the vehicle.
        arrow.Transform.Position = NewCarCounterManager.Instance!.CarScript!.trans.Position;
        Frames(1);
        Assert.Equal(arrow.minScale, arrow.Transform.LocalScale.X, 0.5f);
        GameManager.win = true;
        Frames(1);
        Assert.False(arrow.Object.ActiveSelf);
    }

    [Fact]
    public void A_camcorder_films_the_vehicle_from_the_far_side_of_a_hit_for_a_while()
    {
        LoadMain();
        var rig = new SceneObject("Camcorder");
        var eye = new SceneObject("Eye");
        eye.SetParent(rig);
        var camera = eye.Add<Camera>();
        var film = rig.Add<SlowMotionCamera>();
        film.slowMotionCameraHud = new SceneObject("Hud");
        Frames(1);
        Assert.Equal((false, false), (camera.Enabled, film.slowMotionCameraHud.ActiveSelf));

        var vehicle = NewCarCounterManager.Instance!.CarScript!.trans;
        var hit = new SceneObject("Hit").Transform;
        hit.Position = vehicle.Position + new Vector3(0, 3, 10);
        film.EnableSlowMotionCamera(hit, 1);
        // The 100 must be ignored; otherwise filming would still go on after the 1.1 s below.
        film.EnableSlowMotionCamera(hit, 100);   // it films already
        Frames(2);
        Assert.Equal((0.33f, true, true), (Clock.Scale, camera.Enabled, film.slowMotionCameraHud.ActiveSelf));
        // The hit is 10 m ahead of the vehicle along Z, so the rig stands behind it.
        Assert.Equal(vehicle.Position.Z - film.cameraDeltaDistance, rig.Transform.Position.Z, 0.1f);
        Seconds(1.1f);
        Assert.Equal((1, false, false), (Clock.Scale, camera.Enabled, film.slowMotionCameraHud.ActiveSelf));
    }
}
