/*
 * Checks the camera rig: the view and place it takes in each state of a run, how it gets round
 * walls and the special shots for wins, losses, breaks and take-offs. Most tests get a rig from
 * Rig, which follows a bare body, then set a state or call for a shot, let seconds pass and look
 * at where the camera stands or where Seen finds the player in the picture. The camera eases
 * towards its aim, so the waits are part of the checks. The player's way leads along positive Z,
 * so a smaller Z is behind him.
 */
using System.Numerics;
using MultiProject;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;
using Tumble.Time;
using static Hurtle.Cameras.CameraMove;
using static MultiProject.MultiProjectTypeEnum;

namespace Hurtle.Tests.Cameras;

public class CameraMoveTests : GameTest
{
    /// <summary>The game's rig, at work, with a body to follow.</summary>
    static CameraMove Rig(Vector3 player = default, MultiProjectTypeEnum build = Brasmoor)
    {
        // The build is chosen before the rig is created, so that the rig starts with the settings
        // of that game.
        MultiProjectTypeConfig.Use(build);
        var rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        // Without gravity the body stays where a test puts it, and moves only if it is given a
        // velocity.
        var body = new SceneObject("Player").Add<Body>();
        (body.UseGravity, body.Transform.Position) = (false, player);
        (rig.target, rig.targetRigid) = (body.Transform, body);
        Frames(1);
        rig.Enabled = true;   // as when the game has begun
        return rig;
    }

    /// <summary>A level whose goal is at 203 m.</summary>
    static void LoadRamp()
    {
        // Loading goes on over several frames, so the goal can be relied on only after the wait.
        var levels = New<LevelSelectController>(l => l.levelParameters.Add(new() { sceneName = "test/ramp" }));
        WaitFor(() => levels.IsLevelLoaded, "the level");
    }

    /// <summary>Where the player is in the picture, 0 to 1 from the lower left, and metres from the eye.</summary>
    static Vector3 Seen(CameraMove rig) => rig.Cam.ToViewport(rig.target!.Position);

    [Theory]
    [InlineData(Brasmoor, State.start, 60)]
    [InlineData(Brasmoor, State.downhill, 120)]
    [InlineData(Brasmoor, State.jump, 100)]
    [InlineData(Brasmoor, State.flying, 140)]
    [InlineData(Brasmoor, State.landing, 60)]
    [InlineData(Alvenor, State.finish, 70)]
    [InlineData(Ulmbrae, State.downhill, 60)]
    [InlineData(Ulmbrae, State.jump, 50)]
    [InlineData(Lindqvor, State.jump, 120)]
    [InlineData(Glenvore, State.flying, 100)]
    [InlineData(Zephrane, State.flying, 80)]      // keeps what the start has set
    [InlineData(Marrowby, State.finish, 15)]
    public void Each_state_has_its_view(MultiProjectTypeEnum build, State state, float view)
    {
        var rig = Rig(build: build);
        rig.SetState(state);
        // The angle changes gradually. After 25 seconds it has to have arrived exactly, as the
        // comparison has no tolerance.
        Seconds(25);
        Assert.Equal(view, rig.Cam.fieldOfView);
    }

    [Fact]
    public void After_a_win_only_the_finish_counts()
    {
        var rig = Rig();
        rig.SetState(State.jump);
        // The shake is on when the win comes. The refused downhill leaves the jump in force, and
        // the finish, which is let through, has to end the shake too.
        rig.Shake = true;
        GameManager.win = true;
        rig.SetState(State.downhill);
        Assert.Equal(State.jump, rig.cameraState);
        rig.SetState(State.finish);
        Assert.Equal((State.finish, false), (rig.cameraState, rig.Shake));
    }

    [Fact]
    public void Shows_the_player_from_behind_and_swings_round_him_as_he_jumps()
    {
        var rig = Rig();
        rig.targetRigid!.Velocity = new(0, 0, 35);
        rig.SetState(State.downhill);
        Seconds(8);
        var from = rig.Cam.Transform.Position - rig.target!.Position;
        // He moves along Z, so the camera has to be more than 3 m behind, hardly aside and above
        // him.
        Assert.True(from.Z < -3 && MathF.Abs(from.X) < 0.1f && from.Y > 0.5f, $"{from}");

        rig.SetState(State.jump);
        Seconds(1);
        // His X stays 0 throughout, so the camera's X alone tells on which side of him it is.
        Assert.True(rig.Cam.Transform.Position.X < -1);   // to his left at first
        Seconds(4);
        Assert.Equal(0, rig.Cam.Transform.Position.X, 0.1f);

        rig.disableAutoRotation = false;   // on round him
        Seconds(3);
        Assert.True(rig.Cam.Transform.Position.X > 1);
        var seen = Seen(rig);
        Assert.True(seen is { X: > 0.3f and < 0.7f, Y: > 0.3f and < 0.7f, Z: > 0 and < 8 }, $"{seen}");
    }

    [Fact]
    public void Comes_down_from_the_menus_distance_to_the_slopes_without_a_jump()
    {
        var rig = Rig(build: Kestrow);   // its camera is at once where the slope wants it
        // Read before NearsOnSlope is added, as this is the offset the camera has to come back to
        // on the slope.
        var usual = rig.deltaVector0;
        rig.Object.Add<NearsOnSlope>();
        Seconds(3);
        float last = Seen(rig).Z;
        rig.SetState(State.downhill);
        for (int i = 0; i < 200; i++, last = Seen(rig).Z)
        {
            Frames(1);
            // From one frame to the next the distance may change by 3 percent at most, so at 10 m
            // by 0.3 m. A cut to the slope's distance would break this in its first frame.
            Assert.Equal(1, Seen(rig).Z / last, 0.03f);
        }
        Assert.Equal(usual, rig.Cam.Transform.LocalPosition, (a, b) => Vector3.Distance(a, b) < 0.1f);
    }

    [Fact]
    public void Keeps_a_loser_in_the_picture_who_is_thrown_on()
    {
        var player = new SceneObject("Player").Transform;
        var portrait = new Portrait();
        portrait.MiddleOf(player);
        portrait.Stays = true;
        // He is moved about 9.2 m at one go. The middle may lag behind him, but by no more than 1
        // m, so it has to be drawn along at the next question.
        player.Position = new(0, 2, 9);
        Assert.Equal(1, Vector3.Distance(portrait.MiddleOf(player), player.Position), 0.01f);
    }

    [Fact]
    public void Rises_over_the_player_while_a_wall_is_between()
    {
        // The search for a clear side, the circling and the lift are switched off, so any change
        // of height comes from the wall alone.
        var rig = Rig();
        (rig.seeksClearView, rig.landingOrbitSpeed, rig.landingLift) = (false, 0, 0);
        rig.flyingAndLandingTargetRotationEuler = new(-60, 0, 0);
        rig.SetState(State.landing);
        Seconds(4);
        float height = rig.Cam.Transform.Position.Y;

        // The wall fills Z from -4 to -3, between the player and the camera behind him. Once it is
        // gone, the camera has to sink back to its old height.
        var wall = NewBox("Wall", new(0, 0, -3.5f), new(20, 20, 1));
        Seconds(6);
        Assert.True(rig.Cam.Transform.Position.Y > height + 0.7f);

        EngineObject.Destroy(wall);
        Seconds(8);
        Assert.Equal(height, rig.Cam.Transform.Position.Y, 0.1f);
    }

    [Fact]
    public void Stays_behind_a_long_vehicle_as_long_as_the_player_sits_in_it()
    {
        // The choice has to be stored before the main scene loads, as the vehicle is made from it.
        Prefs.SetInt("selectedCar", 2);
        LoadMain();
        var rig = CameraMove.Instance!;
        var bus = NewCarCounterManager.Instance!.CarScript!.Object;
        Assert.Equal("city_bus", bus.Name);
        rig.SetState(State.downhill);
        Seconds(8);
        // The rearmost point of all the drawn parts, since a bus may have parts that reach further
        // back than its body.
        float rear = bus.AllInChildren<MeshRenderer>().Min(part => part.Bounds.Min.Z);
        Assert.True(rig.Cam.Transform.Position.Z < rear - 1, $"{rig.Cam.Transform.Position.Z} of {rear}");

        // With the driver out of the bus its length must no longer count, and the camera has to be
        // at the plain landing height.
        RagdollController.Ins!.EnableRagdoll(true);
        rig.restCloseness = 1;
        rig.SetState(State.landing);
        Seconds(8);
        Assert.Equal(rig.separateLandingTargetDelta.Y, rig.Cam.Transform.LocalPosition.Y, 0.1f);
    }

    [Fact]
    public void Comes_nearer_once_the_driver_flies_on_alone()
    {
        LoadMain();
        var rig = CameraMove.Instance!;
        rig.SetState(State.jump);
        Seconds(5);
        float seated = rig.Cam.Transform.LocalPosition.Y;
        RagdollController.Ins!.EnableRagdoll(false);
        Seconds(1);
        // About half the height it had while he was seated, and that within one second.
        Assert.InRange(rig.Cam.Transform.LocalPosition.Y, seated * 0.4f, seated * 0.6f);
    }

    [Fact]
    public void Comes_nearer_once_the_player_lies_still()
    {
        var rig = Rig();
        rig.SetState(State.landing);
        // At 12 m/s he counts as still under way. The distance measured now is the one that has to
        // shrink to between a half and three quarters when he stops.
        rig.targetRigid!.Velocity = new(0, 0, 12);
        Seconds(5);
        float distance = Seen(rig).Z;
        rig.targetRigid.Velocity = default;
        Seconds(5);
        Assert.InRange(Seen(rig).Z, distance * 0.5f, distance * 0.75f);
    }

    [Fact]
    public void Stays_at_the_place_where_the_run_ended()
    {
        var rig = Rig(new(0, 1, 50));
        rig.driftsAlong = false;
        Seconds(1);
        // The place is given before the finish begins. The player is then moved 450 m on, and the
        // rig must not follow him.
        rig.SetFinishTargetCameraPos(new(0, 1, 50));
        rig.SetState(State.finish);
        rig.target!.Position = new(0, 1, 500);
        Seconds(2);
        Assert.Equal(new(0, 1, 50), rig.Transform.Position);
    }

    [Theory, InlineData(50, -20), InlineData(150, -10)]   // the river before a dam, and the lake behind it
    public void Who_sinks_is_seen_where_he_went_under(float z, float surface)
    {
        // The lake's top is at -13 + 3 = -10 and it covers Z from 100 to 300. The river's top is
        // at -20, for Z from -100 to 100. The player is put 2 m below the one that belongs to his
        // Z, so taking the wrong water would be 10 m off.
        NewBox("Lake", new(0, -13, 200), new(400, 6, 200), isTrigger: true).Add<TriggerReset>();
        NewBox("River", new(0, -23, 0), new(400, 6, 200), isTrigger: true).Add<TriggerReset>();
        var rig = Rig(new(0, surface - 2, z));
        rig.SetState(State.finish);
        Seconds(4);
        Assert.Equal(surface, rig.Transform.Position.Y, 0.5f);
    }

    [Fact]
    public void Finds_a_side_from_which_walls_do_not_hide_who_lies_before_them()
    {
        var rig = Rig(new(0, 0.2f, 0));
        NewBox("Ground", new(0, -1, 0), new(60, 2, 60));
        NewBox("Wall", new(0, 5, -3.5f), new(20, 10, 1));    // behind him, where the camera wants to be
        rig.landingOrbitSpeed = 0;
        rig.flyingAndLandingTargetRotationEuler = new(-60, 0, 0);
        rig.SetState(State.landing);
        Seconds(4);

        var eye = rig.Cam.Transform.Position;
        // Aims half a metre above him, so that the ground he lies on doesn't stop the ray. The ray
        // is as long as the way, so a wall beyond him doesn't count.
        var way = rig.target!.Position + 0.5f * Vector3.UnitY - eye;
        Assert.False(PhysicsWorld.Raycast(eye, way, out _, way.Length(), triggersToo: false));
        // The clear view must not be won by going down into the ground.
        Assert.True(eye.Y > 0.5f);
    }

    [Fact]
    public void A_win_shows_from_ahead_how_the_player_comes_out_of_the_goal()
    {
        var rig = Rig();
        rig.SetState(State.jump);
        Seconds(3);
        var wheel = new SceneObject("Wheel");
        wheel.Transform.Position = new(0, 3, 60);
        var goal = new Vector3(2, 8, 62);
        rig.ShowWin(wheel, goal);
        rig.target!.Position = new(0, 3, 70);   // thrown through it
        rig.SetState(State.finish);   // what the end of the run says doesn't matter any more
        Seconds(0.6f);
        Assert.InRange(Seen(rig).X, 0.4f, 0.6f);
        Assert.InRange(Seen(rig).Y, 0.4f, 0.6f);
        // He is at 70, so the camera stands 2 to 15 m ahead of him and looks back. The goal is
        // then further away than he is, as the last check asks.
        Assert.InRange(rig.Cam.Transform.Position.Z - 70, 2, 15);
        Assert.True(rig.Cam.ToViewport(goal).Z > Seen(rig).Z);
    }

    [Theory]
    [InlineData(0, -6)]
    [InlineData(0, 6)]
    [InlineData(6, 0)]
    public void A_face_stays_within_the_free_part_of_the_picture_wherever_a_bone_breaks(float aside, float up)
    {
        var rig = Rig(new(0, 30, 60));
        GameManager.inGameplay = true;
        var limb = new SceneObject("Limb").Transform;
        // The limb is 6 m off the player, far more than a real one could be, to draw the picture
        // as far from his face as it will go.
        limb.Position = rig.target!.Position + new Vector3(aside, up, 0);
        rig.ShowBreak(limb);
        Frames(2);
        Assert.IsType<BreakCut>(rig.Moment);
        Assert.InRange(Seen(rig).X, 0.1f, 0.9f);
        Assert.InRange(Seen(rig).Y, 0.25f, 0.75f);
    }

    [Fact]
    public void A_hero_is_seen_from_ahead_as_he_takes_off_and_then_from_behind_again()
    {
        var rig = Rig(new(0, 30, 60));
        GameManager.inGameplay = true;
        rig.SetState(State.jump);
        Frames(2);
        float view = rig.Cam.fieldOfView;
        // The shot lasts 0.8 s, so the first look at 0.6 s falls into it and the second at 1.2 s
        // comes after it, when the camera has to be behind him again.
        rig.takeOff.seconds = 0.8f;
        rig.takeOff.Begin();
        Seconds(0.6f);
        Assert.InRange(rig.Cam.Transform.Position.Z - rig.target!.Position.Z, 1, 4);
        Seconds(0.6f);
        Assert.True(rig.Cam.Transform.Position.Z < rig.target.Position.Z);
        Assert.InRange(rig.Cam.fieldOfView, MathF.Min(view, 100), 101);
    }

    [Fact]
    public void A_vehicle_that_wins_far_from_its_driver_is_shown_in_his_place()
    {
        var rig = Rig(new(0, 3, 60));
        var vehicle = rig.target!;
        // The new driver stands at the origin, about 60 m from the vehicle. A camera that kept to
        // him would be far outside the 1 to 10 m asked for.
        rig.target = new SceneObject("Driver").Transform;
        rig.ShowWin(vehicle.Object, new(0, 5, 62));
        Seconds(4);
        Assert.InRange(rig.Cam.ToViewport(vehicle.Position).Z, 1, 10);
    }

    /// <summary>
    /// The least that can be played: it has no body and reports a driver who is still aboard.
    /// </summary>
    sealed class Car : Component, IPlayed
    {
        public Body? Body => null;
        public Vector3 Position => Transform.Position;
        public int Distance => 0;
        public bool HasDriver => true;
    }

    /// <summary>From further away one wouldn't see the goal burst.</summary>
    [Theory, InlineData(6, true), InlineData(60, false)]
    public void A_bonnet_that_hits_the_goal_is_not_shown_in_place_of_a_driver_near_it(float away, bool isHe)
    {
        // The player stands to the side of the bonnet, at the same height and Z. At 6 m he has to
        // be in the middle of the picture, at 60 m the bonnet.
        var rig = Rig(new(away, 3, 60));
        Played.Come(New<Car>());
        var bonnet = new SceneObject("Bonnet").Transform;
        bonnet.Position = new(0, 3, 60);
        rig.ShowWin(bonnet.Object, new(0, 5, 62));
        Seconds(0.3f);
        Assert.InRange(rig.Cam.ToViewport(isHe ? rig.target!.Position : bonnet.Position).X, 0.4f, 0.6f);
    }

    [Fact]
    public void A_winner_before_a_wall_is_seen_from_another_side_and_not_from_above()
    {
        var rig = Rig(new(0, 1, 70));
        NewBox("Ground", new(0, -1, 0), new(400, 2, 400));
        NewBox("Wall", new(0, 5, 71.5f), new(20, 10, 1));   // where the camera wants to be
        rig.ShowWin(new SceneObject("Wheel"), new(0, 5, 60));
        Seconds(4);
        // The wall begins at Z = 71, just 1 m beyond the player. The camera has to stay on the
        // near side of it and at about his height, instead of climbing over it.
        Assert.InRange(rig.Cam.Transform.Position.Z, 60, 71);
        Assert.InRange(rig.Cam.Transform.Position.Y, 0.5f, 2.5f);
    }

    [Fact]
    public void A_win_ends_low_beside_the_player_with_the_goal_behind_him()
    {
        var rig = Rig();
        rig.SetState(State.jump);
        var wheel = new SceneObject("Wheel");
        wheel.Transform.Position = new(0, 3, 60);
        rig.ShowWin(wheel, default);
        rig.target!.Position = new(20, 0, 60);   // thrown to the right of it
        // Starts just after the cut to the last shot but one, so that this cut isn't measured.
        // From there on the camera has to glide, also into the last shot.
        Seconds(rig.win.shots[^2].from + 0.1f);
        float step = 0;
        for (int i = 0; i < 60 * 3; i++)
        {
            var at = rig.Cam.Transform.Position;
            Frames(1);
            // The longest step of a single frame is kept: 0.3 m at 60 frames a second is a speed
            // of 18 m/s.
            step = MathF.Max(step, (rig.Cam.Transform.Position - at).Length());
        }
        Assert.True(step < 0.3f, $"it jumps by {step} m");
        var eye = rig.Cam.Transform.Position;
        Assert.InRange(eye.Y, 0.2f, 1);
        // The goal is 20 m from the player, so a camera that is 20 to 30 m from it stands near
        // him, on the side away from the goal.
        Assert.InRange(rig.Cam.ToViewport(new(0, 1, 60)).Z, 20, 30);
        Assert.InRange(Seen(rig).X, 0.4f, 0.6f);
        // The goal may lie up to half a picture's width outside the frame; it only has to be on
        // that side.
        Assert.InRange(rig.Cam.ToViewport(new(0, 1, 60)).X, -0.5f, 1.5f);
    }

    [Theory, InlineData(Brasmoor), InlineData(Alvenor)]   // the second has a wide view then
    public void After_a_loss_his_face_is_seen_and_he_rises_above_the_result(MultiProjectTypeEnum build)
    {
        var rig = Rig(new(40, 5, 170), build);
        LoadRamp();
        GameManager.inGameplay = true;
        rig.SetState(State.finish);
        Seconds(5);
        Assert.InRange(Seen(rig).X, 0.4f, 0.6f);
        Assert.InRange(Seen(rig).Y, 0.4f, 0.6f);
        var eye = rig.Cam.Transform.Position;
        // The cosine between his forward direction and the way to the camera. Above 0.6 the camera
        // is within about 53 degrees of straight ahead of him, so his face can be seen.
        Assert.True(Vector3.Dot(Vectors.Unit(eye - rig.target!.Position), Vector3.Transform(Vector3.UnitZ, rig.target.Rotation)) > 0.6f, $"{eye}");

        // The end of play is the sign to make room for the result. He has to rise from the middle
        // of the picture while the camera moves less than a metre, so the framing changes and not
        // the place.
        GameManager.inGameplay = false;
        Seconds(1);
        Assert.InRange(Seen(rig).Y, 0.7f, 0.85f);   // the result begins at 0.68
        Assert.True((rig.Cam.Transform.Position - eye).Length() < 1);
    }

    [Theory, InlineData(-1, false), InlineData(1, true)]
    public void Both_who_sit_where_the_run_ended_are_seen_through_what_stands_before_them(float side, bool isZone)
    {
        var rig = Rig();
        NewBox("Ground", new(0, -1, 0), new(60, 2, 60));
        var shown = NewBox("Crate", new(side, 1, -4), new(1, 2, 1), isTrigger: isZone).Add<MeshRenderer>();
        // The crate gets a material of its own, whose alpha can be read below. Solid or a trigger,
        // it has to fade to 0.2 or less.
        shown.SharedMaterials = [new()];
        rig.Portray(new SceneObject("Friends").Transform);
        rig.SetState(State.finish);
        Seconds(2);
        Assert.InRange(shown.SharedMaterials[0]!.colour.A, 0, 0.2f);
    }

    [Fact]
    public void A_hit_shakes_the_picture_for_a_moment_as_hard_as_it_was()
    {
        var rig = Rig();
        Seconds(5);
        var still = rig.Cam.Transform.LocalRotation;
        // Gives the widest angle from the still picture within 12 frames of the hit. It also
        // checks that the shake is over a second later, so one measurement cannot add to the next.
        float Shaken(float hitSpeed)
        {
            rig.Jolt(hitSpeed);
            float most = 0;
            for (int i = 0; i < 12; i++)
            {
                Frames(1);
                most = MathF.Max(most, Angles.Between(still, rig.Cam.Transform.LocalRotation));
            }
            Seconds(1);
            Assert.Equal(0, Angles.Between(still, rig.Cam.Transform.LocalRotation), 0.1f);
            return most;
        }

        // A hit at 3 is too weak to shake anything. One at 40 has to shake more than twice as hard
        // as one at 12, but stay below 6 degrees.
        Assert.Equal(0, Shaken(3), 0.1f);
        float light = Shaken(12), hard = Shaken(40);
        Assert.True(light > 0.05f && hard > 2 * light && hard < 6, $"{light} and {hard} degrees");
    }

    [Fact]
    public void A_drag_on_the_menu_turns_it_round_the_vehicle_unless_a_widget_is_pressed()
    {
        new SceneObject("Boards").Add<BoardManager>();
        var rig = Rig();
        Drag(540, 640);
        // A drag over the full width of 1080 turns by 100 degrees, so 100 pixels make about 9.3.
        Assert.Equal(100 * 100 / 1080f, Yaw(rig), 0.5f);
        Drag(0, 1080);
        Assert.Equal(60, Yaw(rig), 0.5f);   // the limit

        var key = new SceneObject("Key");
        key.Add<CameraRotateInputIgnore>().ForcePointerDown();
        Drag(1080, 0);
        Assert.Equal(60, Yaw(rig), 0.5f);
        key.SetActive(false);   // nobody lets it go any more
        // Half the width takes back 50 degrees, from 60 to 10. The limit therefore holds the angle
        // itself: had the drags added up to 109 behind it, 59 would be left.
        Drag(1080, 540);
        Assert.Equal(10, Yaw(rig), 0.5f);

        // The pointer goes to its start before it is pressed, so the way there doesn't count as a
        // drag. The 12 seconds let the turn come to rest.
        static void Drag(float from, float to)
        {
            Controls.MovePointer(new(from, 900));
            Controls.SetPointer(true);
            Frames(1);
            Controls.MovePointer(new(to, 900));
            Frames(1);
            Controls.SetPointer(false);
            Seconds(12);
        }

        static float Yaw(CameraMove rig)
        {
            // Straight behind the rig gives 0, as only Z is negative there. The angle grows as the
            // camera goes towards negative X.
            var from = rig.Cam.Transform.Position - rig.Transform.Position;
            return MathF.Atan2(-from.X, -from.Z) * 180 / MathF.PI;
        }
    }

    [Fact]
    public void Who_runs_up_on_his_own_feet_is_seen_from_behind_from_the_first_step_on()
    {
        var rig = Rig(build: Vardelle);
        Controls.SetPointer(true);
        rig.SetState(State.jump);
        for (float time = 0.25f; time <= 3; time += 0.25f)
        {
            Seconds(0.25f);
            // Looks down by less than about 37 degrees, whose sine is 0.6. It is asked every
            // quarter second, as a short dip right after the start would not show at the end.
            Assert.True(rig.Cam.Transform.Forward.Y > -0.6f, $"after {time} s it looks down, along {rig.Cam.Transform.Forward}");
        }
    }

    [Fact]
    public void The_view_of_a_hero_narrows_near_the_goal()
    {
        var rig = Rig(build: Eskavel);
        LoadRamp();
        rig.SetState(State.jump);
        rig.SetState(State.flying);
        // The goal is at 203, so there are 103 m left here and 53 m after the second move. The
        // view has to narrow from 140 to 90 somewhere between the two.
        rig.target!.Position = new(0, 0, 100);
        Seconds(20);
        Assert.Equal(140, rig.Cam.fieldOfView);

        rig.target.Position = new(0, 0, 150);
        Seconds(25);
        Assert.Equal(90, rig.Cam.fieldOfView);
    }
}
