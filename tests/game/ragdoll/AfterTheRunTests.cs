/*
 * Plays what happens to the driver's body once he has been thrown: cheering after a win, on land
 * or in water, and after a loss being turned face up, lifted onto things or visited. Most tests
 * build a ground or a sea first, let Fallen throw him and wait, then set the win flag or raise an
 * end-of-run event and measure his limbs. Heights and directions are checked with tolerance,
 * because physics and the chosen cheer vary. Directions are compared by dot product, where 0.8
 * allows about 37 degrees.
 */
using System.Numerics;
using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Hurtle.Vehicles;
using Tumble.Animation;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Driver;

public class AfterTheRunTests : DriverTest
{
    /// <summary>He was thrown, and has come to rest.</summary>
    static Transform Fallen()
    {
        // He has to drive and jump off before the ragdoll takes over, and eight seconds let him
        // settle. The result is the transform of his main body, called pelvis or hips below.
        // Ground or Sea must exist before the call, or he falls without end.
        var driver = Driver(Vehicle(new(0, 2, 0), Ahead / 4));
        driver.StartDriving();
        driver.HandleJump();
        driver.EnableRagdoll(true);
        driver.EnablePhysicRagdoll();
        Seconds(8);
        return driver.ragdollMainRigid!.Transform;
    }

    /// <summary>Its surface is at 0.</summary>
    static void Sea()
    {
        // The box is 8 high with its centre at -4, which puts the top at 0. As a trigger it
        // doesn't hold him up, so he sinks in.
        var sea = NewBox("Sea", new(0, -4, 0), new(400, 8, 400), isTrigger: true);
        sea.Tag = "Water";
        sea.Add<WaterBody>();
    }

    [Fact]
    public void A_winner_in_the_water_is_lifted_out_of_it()
    {
        Sea();
        var raft = new SceneObject("Raft");
        raft.Add<MeshRenderer>();
        new SceneObject("Podium").Add<Podium>().things = [raft];
        var pelvis = Fallen();
        GameManager.win = true;
        Seconds(3);
        // The podium sets up a copy, so the search leaves out the raft it was given and expects
        // exactly one other renderer of that name.
        var under = Find.All<MeshRenderer>().Single(one => one.Name.StartsWith("Raft") && one.Object != raft).Transform;
        Assert.Equal(1, under.Position.Y, 0.2f);
        Assert.InRange(pelvis.Position.Y - under.Position.Y, 0.3f, 1.2f);   // some cheers leap
        Assert.True((pelvis.Position - under.Position).WithY(0).Length() < 0.3f, "He stands beside it");
    }

    [Theory]
    [InlineData(false, 0.56f)]
    [InlineData(true, -0.2f)]
    [InlineData(true, 0.26f, 0.3f)]   // it is shallow: he stands there
    public void Who_has_won_gets_up_or_comes_up_from_the_water_and_looks_into_the_camera(bool isInSea, float hips, float deep = 20)
    {
        if (isInSea)
        {
            Sea();
            // The centre lies at -deep - 2 and the box is 4 high, so the bottom's surface is at
            // -deep. With 0.3 he stands 0.3 lower than on land, hence hips at 0.56 - 0.3 = 0.26.
            NewBox("Bottom", new(0, -deep - 2, 0), new(400, 4, 400));
        }
        else
            Ground();
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(30, 2, -40);
        eye.Add<Camera>();
        var pelvis = Fallen();
        var chest = pelvis.Object.Below("Chest")!.Transform;
        var head = chest.Object.Below("Skull")!.Transform;
        GameManager.win = true;
        Seconds(2);
        // Collects extremes over two seconds rather than one moment: the lowest hips, the most
        // upright chest and the least upright head. The head starts at 1 because an upward
        // component can't be greater.
        float lowest = float.MaxValue, upright = 0, headUpright = 1;   // some cheers leap, or bow
        for (int i = 0; i < 120; i++)
        {
            Frames(1);
            (lowest, upright) = (MathF.Min(lowest, pelvis.Position.Y), MathF.Max(upright, chest.Up.Y));
            headUpright = MathF.Min(headUpright, head.Up.Y);
        }
        Assert.Equal(hips, lowest, 0.25f);   // and bend their knees before
        Assert.True(upright > 0.8f, $"His chest leans: {upright}");
        Assert.True(headUpright > 0.7f, $"He looks at the sky, or at his feet: {headUpright}");
        var toEye = Vectors.Unit((eye.Transform.Position - pelvis.Position).WithY(0));
        Assert.True(Vector3.Dot(toEye, Vector3.Transform(Vector3.UnitZ, pelvis.Rotation)) > 0.8f, "He looks away");
    }

    /// <summary>
    /// Turns the whole body half round its long axis, which is the chest's up direction laid flat,
    /// through the hips. Limbs keep their places relative to each other, and all go up by 0.3 so
    /// that they don't end up in the ground.
    /// </summary>
    static void RollOver(Transform hips, Transform chest)
    {
        var (middle, half) = (hips.Position, Quaternion.CreateFromAxisAngle(Vectors.Unit(chest.Up.WithY(0)), MathF.PI));
        // ConvertAll notes every position and rotation before the first limb is moved, so no limb
        // is turned from a place that an earlier step has already changed.
        foreach (var (limb, at, turn) in hips.Object.AllInChildren<Body>().ConvertAll(static limb => (limb.Transform, limb.Transform.Position, limb.Transform.Rotation)))
            limb.Place(middle + Vector3.Transform(at - middle, half) + 0.3f * Vector3.UnitY, half * turn);
    }

    [Fact]
    public void Who_has_lost_is_turned_over_with_the_cut_to_him_and_not_as_his_card_comes()
    {
        var game = New<GameManager>();
        New<Visitors>();
        Ground();
        var hips = Fallen();
        var chest = hips.Object.Below("Chest")!.Transform;
        // Forward.Y above 0 means that he looks up. How he lands varies, so he is put on his face
        // if needed, to give the turn something to do.
        if (chest.Forward.Y > 0)
            RollOver(hips, chest);
        GameRun.Now.AwaitsCard = true;
        // With a card awaited, the end of the game itself must turn him; no frame passes before
        // the check.
        new RearWheelDrive.AdditionalEvents().OnDoEndGame(global: true);
        Assert.True(chest.Forward.Y > 0.3f, $"He looks down: {chest.Forward.Y}");

        // Puts him on his face again, so that a second turn would show. The stop event, which
        // comes with the card, must leave him as he is.
        RollOver(hips, chest);
        Assert.True(chest.Forward.Y < -0.3f, $"He looks up already: {chest.Forward.Y}");
        game.OnGameplayStop.Invoke();
        Assert.True(chest.Forward.Y < -0.3f, $"One sees him turned over: {chest.Forward.Y}");
    }

    [Fact]
    public void Who_lies_on_his_face_lies_on_his_back_at_once_and_stays_there()
    {
        Ground();
        var hips = Fallen();
        var limbs = hips.Object.AllInChildren<Body>();
        var chest = hips.Object.Below("Chest")!.Transform;
        if (chest.Forward.Y > 0)
            RollOver(hips, chest);
        // Takes away what speed the fall has left, so that the half second below shows a body
        // lying still on its face.
        foreach (var limb in limbs)
            (limb.Velocity, limb.AngularVelocity) = (default, default);
        Frames(30);
        Assert.True(chest.Forward.Y < -0.3f, $"He looks up already: {chest.Forward.Y}");
        var place = hips.Position;
        // The turn must be complete when Lay returns, as no frame runs before the next check. The
        // 30 frames after it show that he neither rolls back nor is flung away by limbs that
        // overlap the ground.
        Assert.True(FaceUp.Lay(limbs, hips.Object.Get<Body>()!));
        Assert.True(chest.Forward.Y > 0.3f, $"He looks down: {chest.Forward.Y}");
        Frames(30);
        Assert.True(chest.Forward.Y > 0.3f, $"He has rolled on: {chest.Forward.Y}");
        Assert.True(Vector3.Distance(place, hips.Position) < 0.4f, "He was thrown away");
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void Who_lies_there_turns_his_head_to_us_and_so_he_does_while_he_answers_a_visitor(int side, bool answers)
    {
        Ground();
        var eye = new SceneObject("Eye");
        eye.Add<Camera>();
        var pelvis = Fallen();
        RagdollController.Ins!.ShowFace();
        Seconds(1);
        var chest = pelvis.Object.Below("Chest")!.Transform;
        var head = chest.Object.Below("Skull")!.Transform;
        // Four metres to one side of his body and one above his head; side picks left or right.
        // The camera moves only after ShowFace had a second to work, so the head must follow it.
        eye.Transform.Position = head.Position + 4 * side * Vectors.Unit(Vector3.Cross(Vector3.UnitY, chest.Up)) + Vector3.UnitY;
        // This limb is enabled while he answers a visitor, and the head must still turn to the
        // camera.
        head.Object.Get<WavingLimb>()!.Enabled = answers;
        Seconds(1);
        float seen = Vector3.Dot(Vectors.Unit(eye.Transform.Position - head.Position), Vector3.Transform(Vector3.UnitZ, head.Rotation));
        Assert.True(seen > 0.8f, $"One sees his ear: {seen}");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(50)]
    public void Who_has_won_and_falls_into_the_sea_does_not_go_under(float speed)
    {
        Sea();
        var sea = Find.All<WaterBody>().Single().Object;
        sea.Add<TriggerReset>().particleWater = true;
        new SceneObject("Eye").Add<Camera>();
        var driver = Driver(Vehicle(new(0, 40, 0), Ahead / 4));
        driver.StartDriving();
        driver.HandleJump();
        driver.EnableRagdoll(true);
        driver.EnablePhysicRagdoll();
        // Thrown down from 40 at a speed of 0 or 50, he shows whether the water stops him
        // regardless of how fast he comes.
        driver.SetWholeRagdollVelocity(-speed * Vector3.UnitY);
        GameManager.win = true;
        var head = driver.ragdollMainRigid!.Object.Below("Chest")!.Below("Skull")!.Transform;
        float lowest = float.MaxValue;
        for (int i = 0; i < 360; i++)
        {
            // Looks at every frame for six seconds, since a short dip would be missed by a single
            // look at the end.
            Frames(1);
            lowest = MathF.Min(lowest, head.Position.Y);
        }
        Assert.InRange(lowest, -0.45f, 1);   // of his neck: his head is half a metre high
    }

    [Fact]
    public void Who_has_won_and_still_flies_does_not_wait_for_the_ground()
    {
        new SceneObject("Eye").Add<Camera>();
        var pelvis = Fallen();   // into the depth
        GameManager.win = true;
        // There is neither ground nor sea here, so he never comes to rest; two seconds after the
        // win his chest must be upright all the same.
        Seconds(2);
        Assert.True(pelvis.Object.Below("Chest")!.Transform.Up.Y > 0.8f);
    }

    [Fact]
    public void Who_comes_to_rest_in_a_snowdrift_lies_on_top_of_it_before_the_run_has_ended()
    {
        Ground();
        var drift = new SceneObject("Drift").Add<LiesOnTop>();
        // The drift reaches from 0 to 1.5, and his pelvis is expected at that upper edge although
        // the ground he fell on lies below.
        drift.size = new(100, 1.5f, 100);
        var pelvis = Fallen();
        Assert.True(GameManager.inGameplay);
        Assert.Equal(1.5f, pelvis.Position.Y, 0.3f);
    }

    [Fact]
    public void Whom_his_vehicle_has_carried_below_a_trampoline_lies_on_it_once_he_has_lost()
    {
        Ground();
        var pelvis = Fallen();
        // The box spans heights 1 to 2 above the place where he already lies, so he starts out
        // beneath it.
        var trampoline = NewBox("Trampoline", pelvis.Position.WithY(1.5f), new(6, 1, 6));
        var bears = new SceneObject("Top").Add<BearsLoser>();
        bears.Transform.Position = pelvis.Position.WithY(1);
        bears.size = new(6, 1, 6);
        Seconds(1);
        Assert.True(pelvis.Position.Y < 1, "The run goes on");
        var rig = new SceneObject("Rig");
        var eye = new SceneObject("Eye");
        eye.Add<Camera>();
        eye.SetParent(rig);
        var camera = rig.Add<CameraMove>();
        Frames(2);
        // The camera's finish state is what brings him up; a second of waiting before it changed
        // nothing. The top is at 2, and his pelvis comes to lie a little above, at 2.2.
        camera.SetState(CameraMove.State.finish);
        Seconds(2);
        Assert.Equal(2.2f, pelvis.Position.Y, 0.3f);
    }

    [Fact]
    public void After_each_loss_another_one_comes_of_those_who_have_room_and_after_a_win_nobody()
    {
        Ground();
        var eye = new SceneObject("Eye");
        eye.Add<Camera>();
        var place = Fallen().Position;
        RagdollController.Ins!.vehicleRigid!.Object.SetActive(false);   // it stands beside him
        eye.Transform.Position = place + new Vector3(0, 2, -40);
        // The walls stand 4 away on both sides, between him and the guest who would come 8 aside.
        // The other two, at 1 and 0, have room.
        foreach (int side in (int[])[-1, 1])   // his head may lie on either
            NewBox("Wall", place + new Vector3(4 * side, 0, 0), new(0.2f, 9, 400));
        var game = New<GameManager>();
        SceneObject Guest(string name, Vector2 aside)
        {
            // The guests given to the level stay inactive and serve as patterns; those who come
            // are new objects, which is why Comes can tell them by comparing before and after.
            var guest = New<Visitor>(visitor => (visitor.comesTo, visitor.aside) = (Visitor.Spot.Ground, aside)).Object;
            guest.Add<ClipPlayer>().clips.Add(new() { name = "Come" });
            guest.Name = name;
            guest.SetActive(false);
            return guest;
        }
        New<Visitors>(level => level.onLand = [Guest("First", new(-1, 0)), Guest("Behind the wall", new(8, 0)), Guest("Last", default)]);
        string Comes()
        {
            var before = Find.All<Visitor>();
            game.OnGameplayStop.Invoke();
            Seconds(1);
            return string.Join(", ", Find.All<Visitor>().Except(before).Select(static visitor => visitor.Name));
        }
        string[] came = [Comes(), Comes(), Comes()];
        // Which of the two comes first is left open, hence the sorting. The third loss brings the
        // first one again, as there is nobody else with room, and the one behind the wall never
        // appears.
        Assert.Equal(["First", "Last"], came[..2].Order());
        Assert.Equal(came[0], came[2]);
        GameManager.win = true;
        Assert.Equal("", Comes());
    }
}
