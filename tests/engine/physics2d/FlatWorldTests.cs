/*
 * Checks the 2D physics world with small scenes seen from the side: crates, a car on two sprung
 * wheels and a ground made of line segments. The helpers take world positions and hang a body on a
 * parent where a test needs it; Ear writes down the messages its object receives. A test usually
 * builds its scene, lets time pass with Seconds or Frames, and compares positions, speeds or the
 * ear's list with values from simple mechanics. Crash resets the loop itself, because it is run
 * several times within one test.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Physics2D;
using Tumble.Time;

namespace Tumble.Tests.Physics2D;

public class FlatWorldTests : EngineTest
{
    static SceneObject Object(string name, Vector3 at, SceneObject? parent = null)
    {
        var o = new SceneObject(name);
        // The parent comes first and the world position after it, so the object ends up at the
        // given place wherever its parent stands.
        o.SetParent(parent, keepWorld: false);
        o.Transform.Position = at;
        return o;
    }

    static Collider2D Ground(params Vector3[] points)
    {
        var line = Object("Ground", default).Add<EdgeCollider2D>();
        // Without arguments the ground is level and has a corner at x = 0, so what lands there
        // rests across two segments. Points run from left to right, and the ray test expects the
        // normal to point up.
        line.Points = points.Length > 0 ? points : [new(-200, 0, 0), default, new(2000, 0, 0)];
        return line;
    }

    static Body2D Crate(Vector3 at, float mass = 10, SceneObject? parent = null, Vector2? size = null)
    {
        var o = Object("Crate", at, parent);
        o.Add<BoxCollider2D>().Size = new Vector3(size ?? Vector2.One, 0);
        var body = o.Add<Body2D>();
        body.Mass = mass;
        return body;
    }

    /// <summary>It is round: seen from the side it is as wide, however it is turned about its length.</summary>
    [Theory, InlineData(0), InlineData(90), InlineData(30)]
    public void A_capsule_lies_on_the_ground_with_half_its_width(float turned)
    {
        Ground();
        var lying = Object("Lying", new(0, 2, 0));
        lying.Add<Body2D>();
        var capsule = Object("Capsule", new(0, 2, 0), lying);
        // The right-hand turn acts first: about the capsule's own length, then the tip onto its
        // side. At 90 its local x points along z, out of the plane, so a width measured along x
        // alone would vanish.
        capsule.Transform.Rotation = Angles.ToTurn(0, 0, 90) * Angles.ToTurn(0, turned, 0);
        capsule.Add<CapsuleCollider2D>().Size = new(1, 3);
        Seconds(3);
        Assert.Equal(0.5f, lying.Transform.Position.Y, 0.05f);
    }

    static (Body2D Car, WheelJoint2D Rear) Car(Vector3 at)
    {
        var car = Crate(at, 200, size: new(3.6f, 1));
        car.Object.Name = "Car";
        // The rear wheel is made first, and Car returns the first joint it gets as the rear one. A
        // wheel reaches 0.6 + 0.4 = 1 below the hull's centre, so a car placed at 1.1 starts 0.1
        // above level ground.
        foreach (float x in (float[])[-1.2f, 1.2f])
        {
            var wheel = Object("Wheel", at + new Vector3(x, -0.6f, 0), car.Object);
            wheel.Add<CircleCollider2D>().Radius = 0.4f;
            wheel.Add<Body2D>().Mass = 20;
            car.Object.Add<WheelJoint2D>().ConnectedBody = wheel.Get<Body2D>();
        }
        return (car, car.Object.Get<WheelJoint2D>()!);
    }

    /// <summary>
    /// Keeps messages in the order they come, as short texts that a test compares whole, so an
    /// unexpected one fails too. Contacts that go on are only counted, as they repeat and a text
    /// for each would allocate.
    /// </summary>
    sealed class Ear : Component, ITriggerEntered2D, ITriggerLeft2D, IContactEntered2D, IContactStayed2D, IContactLeft2D, IJointBroke2D, IKnockedLoose2D
    {
        [NotStored] public readonly List<string> heard = [];
        /// <summary>
        /// Infinity means that no hit is hard enough, so an ear lets nothing give way unless a test
        /// lowers the limit.
        /// </summary>
        [NotStored] public float givesWayAbove = float.PositiveInfinity, speed;
        [NotStored] public int stays;
        [NotStored] public Action? onContact;

        public void OnTriggerEntered(Collider2D other) => heard.Add($"in {other.Object.Name}");
        public void OnTriggerLeft(Collider2D other) => heard.Add($"out {other.Object.Name}");
        public void OnContactStayed(Contact2D contact) => stays += contact.Points.Length > 0 ? 1 : 0;
        public void OnContactLeft(Contact2D contact) => heard.Add($"off {contact.Other.Name}");
        public void OnJointBroke(Joint2D joint) => heard.Add("broke");
        public bool GivesWay(Collider2D other, Vector2 velocity) => velocity.Length() > givesWayAbove;

        public void OnContactEntered(Contact2D contact)
        {
            heard.Add($"hit {contact.Other.Name}");
            speed = contact.RelativeVelocity.Length();
            // Comes last because the action may destroy or switch off this very object; by then
            // the hit is written down.
            onContact?.Invoke();
        }
    }

    [Fact]
    public void A_crate_falls_rests_and_sleeps_at_its_own_depth_whatever_its_parent_does()
    {
        Ground();
        var parent = Object("Parent", new(0, 0, 3));
        var crate = Crate(new(2, 5, 4), parent: parent);
        crate.Transform.Euler = new(0, 0, 90);
        Seconds(0.5f);
        Assert.InRange(crate.Velocity.Y, -5.2f, -4.6f);
        // A falling body must not be dragged along by its parent: x stays 2 although the parent
        // moves by 50, and z keeps the 4 it was given in the world.
        parent.Transform.Position += new Vector3(50, 0, 0);
        Seconds(4);
        Assert.InRange(Vector3.Distance(crate.Transform.Position, new(2, 0.5f, 4)), 0, 0.03f);
        Assert.Equal(90, crate.Transform.Euler.Z, 1f);
        Assert.True(crate.IsAsleep);
    }

    [Fact]
    public void A_motor_that_turns_below_0_drives_a_car_towards_x_until_its_wheel_is_let_go()
    {
        Ground();
        var (car, rear) = Car(new(0, 1.1f, 0));
        Seconds(1);
        (rear.HasMotor, rear.MotorSpeed, rear.MaxMotorTorque) = (true, -2000, 1000);
        Seconds(4);
        Assert.InRange(car.Velocity.X, 8, 16);   // 2000 degrees a second on 0.4 m: 14 m/s
        Assert.InRange(car.Transform.Position.Y, 0.9f, 1.1f);
        // The slowest car allowed above, 8 m/s on a radius of 0.4, turns its wheels at 20 radians
        // or 1146 degrees a second, which fits this range.
        Assert.InRange(rear.Speed, -2100, -1000);
        rear.Enabled = false;
        Seconds(2);
        // Joined, wheel and hull are about 1.34 apart, the length of (1.2, 0.6), so more than 1.6
        // shows that the joint no longer holds.
        Assert.True(Vector3.Distance(car.Transform.Position, rear.ConnectedBody!.Transform.Position) > 1.6f, "the wheel is still on");
    }

    /// <summary>A car drives into a pile: enough to go another way at the slightest difference.</summary>
    static string Crash(bool isSlow = false)
    {
        Loop.Reset();
        Ground();
        // Ten layers of three; the crates are 1 wide but only 0.9 apart, so neighbours overlap and
        // push each other from the start.
        for (int i = 0; i < 30; i++)
            Crate(new(20 + i % 3 * 0.9f, 0.5f + i / 3, 0));
        var (car, _) = Car(new(0, 1.1f, 0));
        car.Velocity = new(30, 0);
        Clock.Scale = isSlow ? 0.25f : 1;
        // Twelve seconds at a quarter of the pace are three of game time, as long as the normal
        // run.
        Seconds(isSlow ? 12 : 3);
        return string.Join(' ', Find.All<Body2D>().Select(body => $"{body.Transform.Position} {body.AngularVelocity}"));
    }

    [Fact]
    public void The_same_crash_ends_the_same_to_the_last_digit_in_slow_motion_too()
    {
        // Each pace is compared with itself only; slow and normal runs need not end alike.
        Assert.Equal(Crash(), Crash());
        Assert.Equal(Crash(isSlow: true), Crash(isSlow: true));
    }

    [Fact]
    public void A_touch_is_told_once_for_each_pair_with_the_speed_before_the_hit_and_once_when_it_ends()
    {
        // The short segments put several pieces of ground under a crate 4 wide, yet they are one
        // collider and must be told as one touch.
        Ground(new(-50, 0, 0), default, new(1, 0, 0), new(2, 0, 0), new(50, 0, 0)).Object.Add<Ear>();
        var crate = Crate(new(0, 5.5f, 0), size: new(4, 1));
        var ear = crate.Object.Add<Ear>();
        Seconds(2);
        Assert.Equal(["hit Ground"], ear.heard);
        // Falling from 5.5 to 0.5 gives the square root of 2 * 9.81 * 5 = 9.9 m/s. A speed read
        // after the solver had stopped the crate would be near 0.
        Assert.InRange(ear.speed, 9.5f, 10.1f);
        Assert.True(ear.stays > 30);
        Assert.True(crate.IsTouching());
        crate.Velocity = new(0, 10);
        Seconds(0.3f);
        Assert.Equal(["hit Ground", "off Ground"], ear.heard);
        Assert.False(crate.IsTouching());
    }

    [Fact]
    public void A_trigger_carried_by_a_car_feels_the_ground_too()
    {
        Ground();
        var (car, _) = Car(new(0, 5, 0));
        // The door spans 0.3 to 1.3 below the car's centre: it overlaps the hull, whose underside
        // is at 0.5, and reaches 0.3 below the wheels, so it enters the ground once the car
        // stands.
        var door = Object("Door", new(0, 4.2f, 0), car.Object);
        door.Add<BoxCollider2D>().IsTrigger = true;
        door.Add<Body2D>().IsKinematic = true;
        var ear = door.Add<Ear>();
        Frames(3);
        Assert.Equal(["in Car"], ear.heard);
        Seconds(2);
        Assert.Equal(["in Car", "in Ground"], ear.heard);
        // Hull and wheels go up by the same 30, so their joints are not stretched. The door must
        // follow by itself, as the check of its 0.8 offset shows.
        foreach (var body in Find.All<Body2D>().Where(body => body.IsFree))
            body.Transform.Position += new Vector3(0, 30, 0);
        Frames(3);
        Assert.Equal(["in Car", "in Ground", "out Ground"], ear.heard);
        Assert.Equal(car.Transform.Position.Y - 0.8f, door.Transform.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData(100, 0, 3)]    // stays: a wall
    [InlineData(10, 15, 30)]   // gives way: the car smashes through
    public void A_board_that_gives_way_to_a_hard_hit_takes_only_some_of_its_speed(float givesWayAbove, float slowest, float fastest)
    {
        var board = Crate(new(10, 0, 0), 20, size: new(0.8f, 6));
        board.IsKinematic = true;
        board.Object.Add<Ear>().givesWayAbove = givesWayAbove;
        var car = Crate(default, 60);
        (car.UseGravity, car.Velocity) = (false, new(30, 0));
        Seconds(1);
        // Sticking together, 60 kg at 30 m/s and 20 kg at rest would go on at 22.5 m/s, inside the
        // range for the board that gives way. The board that holds must stop the car almost dead.
        Assert.InRange(car.Velocity.X, slowest - 1, fastest);
        Assert.Equal(givesWayAbove > 30, board.IsKinematic);
    }

    [Theory]
    [InlineData(300, false)]
    [InlineData(30, true)]
    public void A_weld_holds_until_it_has_more_to_bear_than_it_can(float breakForce, bool breaks)
    {
        var beam = Crate(new(0, 10, 0));
        beam.IsKinematic = true;
        var load = Crate(new(0, 9, 0));   // weighs 98 N
        var weld = load.Object.Add<FixedJoint2D>();
        (weld.ConnectedBody, weld.BreakForce) = (beam, breakForce);
        var ear = load.Object.Add<Ear>();
        Seconds(1);
        // The load's top meets the beam's underside at 9.5, so an empty list also shows that the
        // welded two report no contact.
        Assert.Equal(breaks ? ["broke"] : [], ear.heard);
        Assert.Equal(breaks, !EngineObject.Alive(weld));
        Assert.Equal(breaks, load.Transform.Position.Y < 8);
    }

    [Theory]
    [InlineData(0, 90)]
    [InlineData(90, 0)]
    [InlineData(0, 0)]
    public void What_is_turned_in_its_file_falls_and_rolls_as_what_is_not(float pitch, float yaw)
    {
        Ground(new(-50, 50, 0), new(50, -50, 0));
        var crate = Object("Crate", new(0, 2, 0));
        crate.Transform.Euler = new(pitch, yaw, 0);
        // The box needs a depth here: turned by 90 degrees, that depth becomes its height or its
        // width in the plane.
        crate.Add<BoxCollider2D>().Size = Vector3.One;
        var body = crate.Add<Body2D>();
        body.AngularVelocity = -90;
        var rest = crate.Transform.Rotation;
        Seconds(0.5f);
        // Half a second at 90 degrees a second makes 45. The crate has then fallen to about 0.77
        // and lies parallel to the slope, 0.54 from it, so with its half width of 0.5 it has not
        // touched yet.
        Assert.Equal(45, Angles.Between(rest, crate.Transform.Rotation), 2f);
        // The turn since the start must leave the z axis where it was, that is, be a turn within
        // the plane.
        Assert.Equal(0, Vector3.Transform(Vector3.UnitZ, crate.Transform.Rotation * Quaternion.Inverse(rest)).Y, 0.001f);
        Seconds(3);
        Assert.True(crate.Transform.Position.X > 3);
    }

    [Fact]
    public void Layers_and_pairs_that_ignore_each_other_fall_through_and_rays_see_only_their_layers()
    {
        Layers.Define(["Default", "ground2D", "car2D"]);
        var ground = Ground();
        ground.Object.Layer = 1;
        var (solid, ghost, friend) = (Crate(new(0, 2, 0)), Crate(new(5, 2, 0)), Crate(new(10, 2, 0)));
        ghost.Object.Layer = 2;
        PhysicsWorld2D.LayersCollide(1, 2, false);
        PhysicsWorld2D.IgnoreCollision(friend.Object.Get<Collider2D>()!, ground);
        Seconds(1);
        Assert.Equal([true, false, false], new[] { solid, ghost, friend }.Select(body => body.Transform.Position.Y > 0));
        // The direction is 3 long, yet the distance must be in units of the world: from 10 down to
        // the crate's top at 1 is 9, not 3.
        Assert.True(PhysicsWorld2D.Raycast(new(0, 10), new(0, -3), out var hit, 20));
        Assert.Equal(("Crate", 9f), (hit.Object.Name, MathF.Round(hit.Distance, 1)));
        Assert.True(PhysicsWorld2D.Raycast(new(0, 10), new(0, -3), out hit, 20, Layers.Mask("ground2D")));
        Assert.Equal(("Ground", Vector2.UnitY), (hit.Object.Name, hit.Normal));
        // The ground is 10 away, so a ray of 9.5 ends short of it, and the mask keeps the crate in
        // between from counting.
        Assert.False(PhysicsWorld2D.Raycast(new(0, 10), new(0, -3), out _, 9.5f, Layers.Mask("ground2D")));
        PhysicsWorld2D.LayersCollide(1, 2, true);
        solid.Object.Layer = 2;
        // Were the layers still apart, the crate would sink by 0.2 m in this time and leave the
        // range below.
        Seconds(0.2f);
        Assert.InRange(solid.Transform.Position.Y, 0.45f, 0.55f);
    }

    [Fact]
    public void What_is_not_simulated_hangs_on_its_parent_and_meets_nobody_until_it_is_let_go()
    {
        Ground();
        var seat = Object("Seat", new(0, 5, 0));
        var car = Crate(new(0, 5, 0), parent: seat);
        (car.IsKinematic, car.IsSimulated) = (true, false);
        Frames(5);
        seat.Transform.Position = new(-10, 8, 0);
        Frames(5);
        Assert.Equal(new Vector3(-10, 8, 0), car.Transform.Position);
        // The ray ends at y = 5 and so cannot reach the ground; a simulated car would be struck at
        // its top, at 8.5.
        Assert.False(PhysicsWorld2D.Raycast(new(-10, 20), new(0, -1), out var hit, 15) && hit.Object == car.Object);
        (car.IsKinematic, car.IsSimulated) = (false, true);
        car.AddForce(new(10 * 50 * 20, 0));   // for a step of 0.02 s: 20 m/s
        Seconds(0.5f);
        Assert.InRange(car.Velocity.X, 19, 20.1f);
        Assert.InRange(car.Transform.Position.X, -1, 0.5f);
    }

    [Fact]
    public void Whoever_hears_of_a_hit_may_destroy_or_switch_off_the_two()
    {
        Ground();
        var (gone, off) = (Crate(new(0, 1, 0)), Crate(new(4, 1, 0)));
        gone.Object.Add<Ear>().onContact = () => EngineObject.Destroy(gone.Object);
        off.Object.Add<Ear>().onContact = () => off.Object.SetActive(false);
        Seconds(1);
        // The ray runs at half a crate's height through the places of both, so a shape left behind
        // in the world would be hit.
        Assert.False(PhysicsWorld2D.Raycast(new(-10, 0.5f), Vector2.UnitX, out _, 30));
        off.Object.SetActive(true);
        // Without this the crate would switch itself off again at its next landing.
        off.Object.Get<Ear>()!.onContact = null;
        Seconds(1);
        Assert.InRange(off.Transform.Position.Y, 0.45f, 0.55f);
    }

    [Fact]
    public void A_step_allocates_nothing()
    {
        Ground();
        // Crates that may not sleep keep the solver busy, so the measured frame covers real work.
        // The seconds before it let the heap form and buffers grow.
        for (int i = 0; i < 20; i++)
            Crate(new(i * 0.7f, 1 + i % 4, 0)).CanSleep = false;
        var (car, _) = Car(new(-10, 1.1f, 0));
        car.Object.Add<Ear>();
        Seconds(3);
        Assert.Equal(0, Allocated(static () => Loop.RunFrame()));
    }
}
