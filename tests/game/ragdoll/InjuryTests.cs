/*
 * Checks when a tumbling driver breaks bones and what follows: slow motion, flashing bones, the
 * display of broken bones, bursting walls and dented ground. Most tests let him tumble high above
 * everything and break bones by calling WasInjury themselves; the others let real contacts do it.
 * BoneInjuredEvent reports the breaks. The slow motion flag, the event and the game state are
 * static, so each test sets what it needs before the first break.
 */
using System.Numerics;
using MultiProject;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Driver;

public class InjuryTests : DriverTest
{
    /// <summary>
    /// Height 500 keeps the ground out of reach, and without gravity his speed stays as given,
    /// which matters where the number of breaks depends on it.
    /// </summary>
    static (RagdollSkeleton Skeleton, List<InjuryScript> Bones) Tumbling(Vector3 velocity, MultiProjectTypeEnum build = MultiProjectTypeEnum.Brasmoor)
    {
        var driver = Driver(Vehicle(new(0, 500, 0), velocity), build);
        driver.EnableRagdoll(true);
        PhysicsWorld.Gravity = default;   // he keeps his speed
        return (driver.Get<RagdollSkeleton>()!, driver.ragdollObject!.AllInChildren<InjuryScript>());
    }

    /// <summary>Hits all bones at once, again and again for so many real seconds.</summary>
    static int Broken(RagdollSkeleton skeleton, List<InjuryScript> bones, float seconds)
    {
        // The count starts at 0 in each call and the handler is taken off at the end, so a second
        // call counts just its own breaks.
        int broken = 0;
        RagdollSkeleton.BoneInjuredEvent += Count;
        // One round is one frame at 60 a second: 0.5 seconds are 30 rounds.
        for (int i = 0; i < seconds * 60; i++)
        {
            // Bones that still flash are passed over, as they cannot break again yet; the rest are
            // offered in each round, and the skeleton decides how many it takes.
            foreach (var bone in bones)
                if (!bone.isBlinking)
                    skeleton.WasInjury(bone);
            Frames(1);
        }
        RagdollSkeleton.BoneInjuredEvent -= Count;
        return broken;
        void Count(BoneTypes _) => broken++;
    }

    /// <summary>
    /// The last number is the total of both calls. For Brasmoor at speed 20, two break in the first
    /// half second and four more must follow in the next 30; at speed 0 nothing follows the first
    /// two.
    /// </summary>
    [Theory]
    [InlineData(MultiProjectTypeEnum.Brasmoor, 0, 2, 2)]     // too slow for more than the first two
    [InlineData(MultiProjectTypeEnum.Brasmoor, 20, 2, 6)]
    [InlineData(MultiProjectTypeEnum.Ombrisk, 20, 3, 6)]
    [InlineData(MultiProjectTypeEnum.Zephrane, 0, 3, 3)]
    public void He_breaks_so_many_bones_at_once_and_in_a_run(MultiProjectTypeEnum build, float speed, int atOnce, int inRun)
    {
        var (skeleton, bones) = Tumbling(new(0, 0, speed), build);
        // Counts the slow motion as spent, so the first break does not stretch the time in which
        // the breaks are counted.
        RagdollSkeleton.WasSlowMotion = true;
        RagdollSkeleton.isSkeleton = true;
        Assert.Equal(atOnce, Broken(skeleton, bones, 0.5f));
        Assert.Equal(inRun, atOnce + Broken(skeleton, bones, 30));
    }

    [Fact]
    public void The_first_break_comes_in_slow_motion_and_shows_his_bones()
    {
        var (skeleton, bones) = Tumbling(Ahead);
        var chest = skeleton.bodyMesh[1];
        var bone = bones.Find(b => b.boneType == BoneTypes.Chest)!;

        skeleton.WasInjury(bone);
        // Eight frames give the slow motion and the change of surface time to take hold.
        Frames(8);
        Assert.Equal(0.05f, Clock.Scale);
        Assert.Equal((Surface.XRay, true), (chest.surface, bone.boneMesh!.Object.ActiveInTree));
        Assert.Equal(new Colour(1, 0, 0), bone.boneMesh.tint);
        // The tint is looked at before each of 60 frames, so a flash that let it drop in between
        // would be caught.
        for (int i = 0; i < 60; i++, Frames(1))
            Assert.Equal(new Colour(1, 0, 0), chest.tint);   // between two flashes as well

        Seconds(4);
        Assert.Equal(Colour.Clear, chest.tint);
        Assert.Equal(1, Clock.Scale);
        Assert.Equal((Surface.Thing, false), (chest.surface, bone.boneMesh.Object.ActiveInTree));

        // The clock has come back to 1 and stays there: a second break in the same run gets no
        // slow motion.
        skeleton.WasInjury(bones[5]);
        Frames(8);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void A_winner_is_no_skeleton_though_a_bone_breaks()
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
        // The display is made before he breaks anything, so it hears of the first break.
        var hud = Templates.Instantiate("boards/parts/broken_bones", canvas)!.Get<BrokenBoneHud>()!;
        var (skeleton, bones) = Tumbling(Ahead);
        var broken = new List<BoneTypes>();
        RagdollSkeleton.BoneInjuredEvent += broken.Add;
        skeleton.WasInjury(bones[0]);
        Frames(3);
        GameManager.win = true;
        // One frame is enough for the win to take the skeleton look off him, though the bone broke
        // just three frames earlier.
        Frames(1);
        Assert.Equal(Surface.Thing, skeleton.bodyMesh[1].surface);

        Seconds(1.1f);
        skeleton.WasInjury(bones[1]);
        Assert.Equal((Surface.Thing, false), (skeleton.bodyMesh[1].surface, hud.surroundings!.ActiveSelf));   // nor does it get dark
        // The second break is still reported after the win; it just changes nothing in the
        // picture.
        Assert.Equal([bones[0].boneType, bones[1].boneType], broken);
    }

    [Fact]
    public void A_bone_that_flashes_doesnt_break_again_and_leaves_room_for_another()
    {
        var (skeleton, bones) = Tumbling(Ahead);
        var broken = new List<BoneTypes>();
        RagdollSkeleton.BoneInjuredEvent += broken.Add;
        skeleton.WasInjury(bones[0]);
        // No frame runs between these calls, so the first bone is still flashing. Its second hit
        // is dropped, while the other bone is taken at once.
        skeleton.WasInjury(bones[0]);   // the limb had touched two things
        skeleton.WasInjury(bones[1]);
        Assert.Equal([bones[0].boneType, bones[1].boneType], broken);
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(1, false)]   // he slumps
    public void Who_comes_down_on_his_feet_breaks_a_shin_if_he_is_faster_than_a_walker(float speed, bool breaks)
    {
        // He falls straight down at the given speed, with no pull to add to it, so 12 and 1 are
        // also the speeds at which he lands.
        var (_, bones) = Tumbling(new(0, -speed, 0));
        // Switched off, or he might hit the vehicle below him instead of the ground.
        RagdollController.Ins!.vehicleRigid!.Object.SetActive(false);
        // The box is 2 high and its centre 3 below him, so its top is 2 below his position.
        NewBox("Ground", RagdollController.Ins.position - new Vector3(0, 3, 0), new(20, 2, 20));
        // Takes chance out of the breaks, so that speed alone separates the two cases.
        bones.ForEach(bone => bone.probability = 1);
        var broken = new List<BoneTypes>();
        RagdollSkeleton.BoneInjuredEvent += broken.Add;
        Seconds(3);
        Assert.Equal(breaks, broken.Count > 0);
        // Just the first break has to be a shin; as he folds up, other bones may follow.
        if (breaks)
            Assert.True(broken[0] is BoneTypes.LeftTibia or BoneTypes.RightTibia, $"{broken[0]}");
    }

    [Fact]
    public void A_jolt_lets_who_flies_in_one_piece_tumble_and_breaks_a_bone()
    {
        var driver = Driver(Vehicle(new(0, 500, 0), Ahead));
        driver.EnableRagdoll(false);
        // A second without any contact leaves him in one piece, so the tumble below can come from
        // the jolt alone.
        Seconds(1);
        Assert.False(driver.physicRagdollEnabled);
        driver.Jolt(1);
        // The tumble and the break may come a little after the jolt, so both get 0.3 seconds.
        Seconds(0.3f);
        Assert.True(driver.physicRagdollEnabled);
        Assert.Contains(driver.ragdollObject!.AllInChildren<InjuryScript>(), b => b.isBroken);
    }

    [Fact]
    public void A_break_that_comes_after_the_run_doesnt_slow_its_result()
    {
        var (_, bones) = Tumbling(Ahead);
        // The hit is due in 0.2 seconds, and the run ends before that. When it comes, it must
        // neither break the bone nor slow the clock.
        bones[0].Later(bones[0].WasInjury, 0.2f);
        GameManager.inGameplay = false;
        Seconds(0.5f);
        Assert.Equal((1, false), (Clock.Scale, bones[0].isBroken));
    }

    [Fact]
    public void Limbs_break_a_little_after_their_hit_and_never_on_the_vehicle()
    {
        Ground();
        var driver = Driver(Vehicle(new(0, 3, 0), Ahead));
        driver.EnableRagdoll(true);
        RagdollSkeleton.WasSlowMotion = true;
        // 0 means not yet: each handler keeps the first time and ignores later ones.
        float hitAt = 0, brokenAt = 0;
        InjuryScript.OnBoneHit += () => hitAt = hitAt == 0 ? Clock.Now : hitAt;
        RagdollSkeleton.BoneInjuredEvent += _ => brokenAt = brokenAt == 0 ? Clock.Now : brokenAt;
        Seconds(3);
        Assert.InRange(hitAt, 0.3f, 2);
        // The break follows its hit by about 0.2 seconds; 0.19 leaves room for rounding to frames.
        Assert.InRange(brokenAt - hitAt, 0.19f, 1);
    }

    [Fact]
    public void Who_hits_the_ground_hard_tumbles_on()
    {
        Ground();
        var driver = Driver(Vehicle(new(0, 8, 0), new(0, -12, 25)));
        driver.EnableRagdoll(true);
        RagdollSkeleton.WasSlowMotion = true;
        // With no slide and rollsOn at 8, his 25 forwards must drop to about 8 at the impact,
        // hence the range of 6 to 10 below.
        var rebound = driver.ragdollObject!.Get<Rebound>()!;
        (rebound.slide, rebound.rollsOn) = (0, 8);
        bool isDown = false;
        InjuryScript.OnBoneHit += () => isDown = true;
        // Goes frame by frame to stop at the first contact, 200 frames at most, so that the speed
        // is read three frames after it and not once he has slowed down.
        for (int i = 0; i < 200 && !isDown; i++)
            Frames(1);
        Frames(3);
        Assert.InRange(driver.velocity.Z, 6, 10);
    }

    [Fact]
    public void The_display_comes_with_the_first_broken_bone_and_tells_their_share()
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
        var hud = Templates.Instantiate("boards/parts/broken_bones", canvas)!.Get<BrokenBoneHud>()!;
        var (skeleton, bones) = Tumbling(Ahead);
        Assert.False(hud.panel!.show);

        skeleton.WasInjury(bones.Find(b => b.boneType == BoneTypes.LeftTibia)!);
        skeleton.WasInjury(bones.Find(b => b.boneType == BoneTypes.Skull)!);
        Seconds(3);

        Assert.True(hud.panel.show);
        Assert.Equal("18%", hud.damageValueText!.Text);
        // The shin broke first, yet the skull comes first here: the list follows the order of
        // hud.bones, not that of the breaks.
        Assert.Equal(["Skull", "LeftTibia"], hud.bones.FindAll(b => b.image.colour == hud.brokenBoneColor).Select(b => b.boneType.ToString()));

        // A new display must begin at 0% and not carry over the share of the one before.
        EngineObject.Destroy(hud.Object);
        Frames(1);
        var next = Templates.Instantiate("boards/parts/broken_bones", canvas)!.Get<BrokenBoneHud>()!;
        Assert.Equal("0%", next.damageValueText!.Text);
    }

    /// <summary>
    /// The number is how far ahead of him the wall stands.
    /// </summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(30, false)]   // he breaks it elsewhere
    public void A_wall_bursts_open_where_he_breaks_a_bone_on_it_and_only_there(float before, bool opens)
    {
        var (skeleton, bones) = Tumbling(Ahead);
        var hit = RagdollController.Ins!.position;
        var burst = new SceneObject("Burst");
        burst.SetActive(false);
        // Half a turn about the upright axis puts the stone, at 1 on its parent's X, on the side
        // of -X. That is why it must fly towards -X below.
        burst.Transform.Rotation = Angles.ToTurn(0, 180, 0);
        var stone = new SceneObject("Stone");
        stone.SetParent(burst);
        stone.Transform.LocalPosition = new(1, 0, 0);
        var body = stone.Add<Body>();
        var wall = new SceneObject("Wall");
        // Set aside by 3 and up by 2, so that the place of the wall and the place of the hit
        // differ in each axis.
        wall.Transform.Position = hit + new Vector3(3, 2, before);
        wall.Add<BurstsOpen>().burst = burst;

        skeleton.WasInjury(bones[0]);
        Assert.Equal(opens, burst.ActiveSelf);
        if (!opens)
            return;
        // The opening takes X and Y from him and just the depth from the wall.
        Assert.Equal(hit with { Z = hit.Z + before }, burst.Transform.Position);
        Assert.True(body.Velocity.X < 0 && body.Velocity.Z < 0, "away from him, and out of the wall");
    }

    [Theory]
    [InlineData(1, true, true)]
    [InlineData(30, true, false)]   // high over it he has hit something else
    [InlineData(1, false, false)]   // something stands there
    public void Bare_ground_gives_way_below_him_as_he_breaks_a_bone(float below, bool isBare, bool gives)
    {
        var (skeleton, bones) = Tumbling(Ahead);
        var ground = new SceneObject("Ground");
        // The box is 1 high, so half of it is added to have its top exactly that far below him:
        // for 1, the centre is 1.5 below.
        ground.Transform.Position = RagdollController.Ins!.position - (below + 0.5f) * Vector3.UnitY;
        ground.Add<BoxCollider>().Size = new(20, 1, 20);
        var dent = new SceneObject("Dent");
        dent.SetActive(false);
        // In the case that is not bare, another object is named as the ground, so the box below
        // him counts as something standing there.
        var givesWay = new SceneObject("Dents").Add<GivesWay>();
        (givesWay.ground, givesWay.dents) = (isBare ? ground : dent, [dent]);

        skeleton.WasInjury(bones[0]);
        Assert.Equal(gives, dent.ActiveSelf);
        // The dent belongs on the top of the box, half its height above its centre.
        if (gives)
            Assert.Equal(ground.Transform.Position.Y + 0.5f, dent.Transform.Position.Y, 0.01f);
    }
}
