/*
 * Checks what happens when a vehicle reaches the goal: whether it bursts, who wins, and where the
 * vehicle and the pieces end up. Some tests load the target scene through Throw and change
 * SceneTarget.Ins before the car arrives; others build a bare zone and send a car or boxes through
 * it. The outcome is read from GameManager.win, from the target's active state and from the
 * winners that CountWins collects. Two more tests cover the goal's changing places and the bricks
 * that hang as goals.
 */
using System.Numerics;
using MultiProject;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Level;

public class SceneTargetTests : LevelTest
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so the list starts empty every time.
    /// </summary>
    readonly List<string> winners = [];

    /// <summary>
    /// The event is static, so tests call this after Throw has loaded the scene and before the hit
    /// they want counted.
    /// </summary>
    void CountWins() => SceneTarget.sceneWinEventStaticEvent += by => winners.Add(by.Name);

    [Fact]
    public void A_car_that_hits_the_target_bursts_it_and_wins_once()
    {
        var car = Throw("target");
        CountWins();
        var target = SceneTarget.Ins!;
        // Fetched before the hit, because the pieces then leave the target, which itself goes
        // inactive.
        var pieces = target.shatterParent!.Object;
        GameManager.Instance!.AttemptsPerLevel = 5;
        Assert.False(pieces.ActiveInTree);

        WaitFor(() => GameManager.win, "the hit", 4);
        // The win also sets the attempts, put to 5 above, back to 0.
        Assert.Equal(("small_car", 0, false), (Assert.Single(winners), GameManager.Instance.AttemptsPerLevel, target.Object.ActiveSelf));
        Assert.Equal((true, null), (pieces.ActiveInTree, pieces.Parent));
        var before = pieces.Children.Select(p => p.Transform.Position).ToList();

        Seconds(2);
        // A second hit on the same target must not add a winner.
        target.HitTarget(car.rigid!);
        Assert.Single(winners);
        // Over 2 s each piece must have moved by more than 0.3 m from where it was at the win;
        // pieces left kinematic would fail here.
        Assert.All(pieces.Children.Zip(before), p => Assert.True(Vector3.Distance(p.First.Transform.Position, p.Second) > 0.3f, $"{p.First} stayed where it was"));
        Assert.All(pieces.Children, p => Assert.True(p.Transform.Position.Y > -0.2f, $"{p} fell through the ground"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_lost_before_or_flies_behind_the_result_breaks_the_target_but_wins_nothing(bool isBehindResult)
    {
        var car = Throw("target");
        CountWins();
        // Each case sets just one obstacle: a car that has reset during a running stage, or a car
        // that has not when the stage is over.
        car.hasReseted = !isBehindResult;
        GameRun.Now.Stage = isBehindResult ? GameRun.Stages.Over : GameRun.Stages.On;
        // A factor of zero takes the car's speed away, which shows that clamping works even for a
        // hit that wins nothing.
        var target = SceneTarget.Ins!;
        (target.clampRigidVelocity, target.clampVelocityFactor) = (true, Vector3.Zero);

        WaitFor(() => !target.Object.ActiveSelf, "the hit", 4);
        Assert.Equal((false, 0), (GameManager.win, winners.Count));
        Assert.True(car.rigid!.Velocity.Length() < 1);
    }

    [Fact]
    public void Without_a_roster_it_only_breaks()
    {
        var target = NewZone<SceneTarget>();
        // The car's front starts 2.3 m before the zone, so at 20 m/s it is inside after about 0.12
        // s.
        NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        Seconds(0.5f);
        Assert.Equal((false, false), (target.Object.ActiveSelf, GameManager.win));
    }

    [Fact]
    public void Cameras_bricks_and_crates_go_through()
    {
        var target = NewZone<SceneTarget>();
        var camera = NewBox("Camera", new Vector3(1, 0, -6), Vector3.One, mass: 1);
        camera.Tag = CameraMove.MainCameraTag;
        var brick = NewBox("Brick", new Vector3(-1, 0, -6), Vector3.One, mass: 1);
        brick.Layer = FinishBrick.BrickLayerValue;
        // Raised to 1.2 m, it flies above the other two without striking them and still passes
        // through the zone, which reaches up to 2 m.
        var crate = NewBox("Crate", new Vector3(0, 1.2f, -6), Vector3.One, mass: 1);
        foreach (var o in (SceneObject[])[camera, brick, crate])
        {
            o.Get<Body>()!.UseGravity = false;
            o.Get<Body>()!.Velocity = new Vector3(0, 0, 10);
        }
        Seconds(1.5f);

        Assert.True(target.Object.ActiveSelf);
        Assert.True(camera.Transform.Position.Z > 6);
        var own = target.Get<Collider>()!;
        // Camera and brick are taken out of collision with the target altogether, one by its tag,
        // the other by its layer. The crate still collides and simply doesn't count.
        Assert.Equal((true, true, false), (PhysicsWorld.IgnoresCollision(own, camera.Get<Collider>()!),
            PhysicsWorld.IgnoresCollision(own, brick.Get<Collider>()!), PhysicsWorld.IgnoresCollision(own, crate.Get<Collider>()!)));
    }

    [Fact]
    public void A_light_riders_car_counts_only_at_a_solid_target()
    {
        MultiProjectTypeConfig.Use(MultiProjectTypeEnum.Kestrow);
        var hollow = NewZone<SceneTarget>();
        NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        var solid = NewZone<SceneTarget>(at: new Vector3(0, 0, 20));
        // Made solid before the car gets there: its near face is at z 18, which the car's front
        // reaches after about 1.1 s.
        solid.Get<Collider>()!.IsTrigger = false;
        // By now the car has gone 12 m and left the hollow target behind.
        Seconds(0.6f);
        Assert.True(hollow.Object.ActiveSelf);
        Seconds(1);
        Assert.Equal((true, false), (hollow.Object.ActiveSelf, solid.Object.ActiveSelf));
    }

    [Fact]
    public void It_can_draw_the_vehicle_onto_a_place()
    {
        var car = Throw("target");
        var target = SceneTarget.Ins!;
        var place = new SceneObject("Place").Transform;
        place.Position = new Vector3(5, 0, 8);
        bool hasArrived = false;
        (target.vehicleTargetPos, target.dontDisableSceneobject, target.clampRigidVelocity) = (place, true, true);
        target.OnTargetEndEvent.Add(() => hasArrived = true);

        WaitFor(() => hasArrived, "the vehicle at its place", 8);
        Seconds(1);
        var at = car.rigid!.Transform.Position;
        // Height is left out, since only the place on the ground is compared.
        Assert.True(Vector2.Distance(new(at.X, at.Z), new(5, 8)) < 0.4f, $"It stands at {at}");
        Assert.Equal((true, place.Object), (car.rigid.IsKinematic, car.Object.Parent));
    }

    [Fact]
    public void A_target_that_is_gone_after_the_hit_leads_nobody()
    {
        var car = Throw("target");
        SceneTarget.Ins!.vehicleTargetPos = new SceneObject("Place").Transform;
        var parent = car.Object.Parent;
        WaitFor(() => GameManager.win, "the hit", 4);
        Assert.Same(parent, car.Object.Parent);
    }

    [Fact]
    public void Pieces_come_from_several_places()
    {
        var (holder, other) = (new SceneObject("Pieces"), new SceneObject("More"));
        new SceneObject("Piece").SetParent(other);
        holder.SetParent(other);   // it can't become its own piece
        // The holder is listed among its own sources and is also a child of the other one. Its
        // move into itself is refused with an error, and only the real piece arrives.
        NewZone<SceneTarget>(t => (t.shatterParent, t.shatterHelperParents) = (holder.Transform, [holder.Transform, other.Transform]));
        Frames(1);
        Assert.Equal("Piece", Assert.Single(holder.Children).Name);
        ExpectError("can't become a child");
    }

    /// <summary>
    /// Three places are stored at z 0, 10 and 20. Pass 7 wraps round to 7 % 3 = 1, or stays at the
    /// last one, 2, if told to; pass 0 is the first either way.
    /// </summary>
    [Theory]
    [InlineData(7, false, 1)]
    [InlineData(7, true, 2)]
    [InlineData(0, true, 0)]
    public void A_goal_moves_to_another_place_with_each_pass(int pass, bool staysAtLast, int place)
    {
        var goal = new SceneObject("Goal").Transform;
        var controller = new SceneObject("Places").Add<TargetController>();
        (controller.target, controller.useLastTargetInsteadLoop) = (goal, staysAtLast);
        for (int i = 0; i < 3; i++)
        {
            goal.Position = new Vector3(0, 0, i * 10);
            controller.SaveSettings(i);
        }

        controller.LoadSettings(pass);
        Assert.Equal(place * 10, goal.Position.Z);
    }

    [Theory]
    [InlineData(MultiProjectTypeEnum.Brasmoor, "target_x3_7", 1.1f, false)]
    [InlineData(MultiProjectTypeEnum.Ulmbrae, "target_x", 1, true)]
    public void A_brick_hangs_until_somebody_comes(MultiProjectTypeEnum build, string name, float scale, bool wins)
    {
        MultiProjectTypeConfig.Use(build);
        var o = NewBox(name, Vector3.Zero, Vector3.One, mass: 5, isTrigger: true);
        o.Get<Body>()!.IsKinematic = true;
        New<FinishBrick>(on: o);
        Seconds(0.5f);
        // After half a second it must not have dropped; only its scale may differ, by build and
        // name.
        Assert.Equal((Vector3.Zero, scale), (o.Transform.Position, o.Transform.Scale.X));

        NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        Seconds(1);
        Assert.True(o.Transform.Position.Length() > 3);
        Assert.Equal(wins, GameManager.win);
    }
}
