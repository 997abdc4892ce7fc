/*
 * Checks the blows in a level that launch the hero, let a ram go or knock figures over.
 * AnimationBeginningGame counts down its actionTime and acts when that is over, so the tests look
 * shortly before and shortly after that moment. A RagdollObstacle falls through its trigger
 * instead; Figure builds one by hand, with a callback to count its falls.
 */
using System.Numerics;
using MultiProject;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;
using static MultiProject.MultiProjectTypeEnum;

namespace Hurtle.Tests.Driver;

/// <summary>Something in the level throws the hero.</summary>
public class LaunchMomentTests : DriverTest
{
    [Fact]
    public void The_hero_leaves_when_the_blow_lands_and_every_second_one_holds_the_moment()
    {
        new SceneObject("Level").Add<LevelUpgrades>().startVelocityMin = new(0, 0, 20);
        var blow = New<AnimationBeginningGame>(b => (b.actionTime, b.useSlowMotionOnHit) = (0.6f, true));
        var hero = Driver(null, Ivorelle);
        hero.HandleJump();
        // The blow lands at 0.6 seconds: he is still whole at 0.5 and thrown at 0.7.
        Seconds(0.5f);
        Assert.Equal((true, false), (blow.isDuring, hero.physicRagdollEnabled));
        Seconds(0.2f);
        Assert.Equal((false, true), (blow.isDuring, hero.physicRagdollEnabled));
        Assert.Equal(0.05f, Clock.Scale);
        Seconds(2);
        Assert.Equal(1, Clock.Scale);

        // The same blow a second time. At 0.9 seconds it has landed, but the clock runs on at full
        // speed.
        blow.StartAnimation();
        Seconds(0.9f);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void What_drives_at_him_is_let_go_where_he_stands()
    {
        var ram = new SceneObject("Ram");
        ram.Transform.Position = new(0, 0, -30);
        // Kinematic and without gravity, the ram stays put until the blow lets it go.
        var body = ram.Add<Body>();
        (body.UseGravity, body.IsKinematic) = (false, true);
        var blow = New<AnimationBeginningGame>(b => (b.isRigidVehicle, b.actionTime) = (true, 0.5f), ram);
        // Unlike the blow that throws the hero, this one waits for StartAnimation; without it the
        // ram has not moved.
        Seconds(0.3f);
        Assert.Equal(-30, ram.Transform.Position.Z, 0.01f);

        blow.StartAnimation();
        Seconds(0.4f);
        Assert.True(blow.isDuring);
        // 0.6 seconds in all, past the actionTime of 0.5, so the ram now runs freely at 25.
        Seconds(0.2f);
        Assert.False(blow.isDuring);
        Assert.Equal(25, body.Velocity.Z, 0.1f);
    }

    [Fact]
    public void Who_is_run_into_falls_and_takes_others_along()
    {
        Ground();
        MultiProjectTypeConfig.Use(Ivorelle);
        int fallen = 0;
        var figure = Figure(default, () => fallen++);
        var bumper = NewBox("Bumper", new(0, 0.5f, -10), Vector3.One, mass: 1, isTrigger: true);
        var body = bumper.Get<Body>()!;
        body.UseGravity = false;
        // At 40 it covers 20 in half a second, from -10 right through the figure at 0, so it has
        // surely touched it before the check.
        body.Velocity = new(0, 0, 40);
        Seconds(0.5f);
        Assert.False(figure.ragdollActivated);   // only the player's own bumper counts

        // The same run again with nothing changed but the layer, which must therefore be what
        // makes the difference.
        bumper.Transform.Position = new(0, 0.5f, -10);
        bumper.Layer = Layers.Named("Car");
        body.Velocity = new(0, 0, 40);
        Seconds(0.5f);
        Assert.True(figure.ragdollActivated);
        Assert.Equal(1, fallen);
        Assert.False(figure.ragdollContainer!.Get<Body>()!.IsKinematic);
        // Who has fallen doesn't fall again, so the callback is not called a second time.
        figure.CallTrigger();
        Assert.Equal(1, fallen);
    }

    /// <summary>
    /// Builds a figure that is switched off until its parts and fields are set, so it never runs
    /// half made. Its limb and its trigger box are children of the stand, and the callback runs
    /// when it falls.
    /// </summary>
    static RagdollObstacle Figure(Vector3 at, Action falls)
    {
        var stand = new SceneObject("Figure");
        stand.Transform.Position = at;
        stand.SetActive(false);
        var rigid = stand.Add<Body>();
        rigid.IsKinematic = true;
        var limb = NewBox("Limb", at + new Vector3(0, 1, 0), Vector3.One, mass: 5);
        limb.SetParent(stand);
        var touch = NewBox("Touch", at + new Vector3(0, 1, 0), new(2, 2, 2), isTrigger: true);
        touch.SetParent(stand);
        var figure = stand.Add<RagdollObstacle>();
        (figure.ragdollContainer, figure.rigid, figure.trigger, figure.renderDistance2) = (limb, rigid, touch.Get<BoxCollider>(), -1);
        figure.OnRagdollActivated.Add(falls);
        stand.SetActive(true);
        return figure;
    }
}
