/*
 * Checks what can be seen of him: the face that fits his state, the pose in which he is turned to
 * the camera, and the even run of a dancer's clips. The tests put him into a state through the
 * controller, the skeleton or GameManager, run a few frames and look at the renderers, transforms
 * or clip times. StarPose works differently from the rest, as it has to be driven by hand in each
 * frame.
 */
using System.Numerics;
using Hurtle.Ragdolls;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Hurtle.Tests.Driver;

/// <summary>What one sees of him as he is hurt.</summary>
public class LooksTests : DriverTest
{
    [Fact]
    public void His_face_says_that_he_flies_that_it_hurts_that_he_tumbles_on_and_that_he_has_won()
    {
        var driver = Driver(Vehicle(new(0, 500, 0), default));
        var moods = Templates.Instantiate("Drivers/moods", Faces.HeadOf(driver.ragdollObject!.Transform).Object)!.Get<Moods>()!;
        driver.EnablePhysicRagdoll();
        Frames(5);
        Assert.Contains(Assert.Single(Shown(moods)), moods.flying);

        var skeleton = driver.Get<RagdollSkeleton>()!;
        // With the slow motion spent, the two seconds further down pass at full speed and the pain
        // has time to fade.
        RagdollSkeleton.isSkeleton = RagdollSkeleton.WasSlowMotion = true;
        skeleton.WasInjury(driver.ragdollObject.AllInChildren<InjuryScript>()[0]);
        Frames(2);
        Assert.Contains(Assert.Single(Shown(moods)), moods.hurt);

        Seconds(2);
        Assert.Contains(Assert.Single(Shown(moods)), moods.tumbling);

        GameManager.win = true;
        Frames(2);
        Assert.Contains(Assert.Single(Shown(moods)), moods.won);
    }

    /// <summary>
    /// Inactive objects are left out, so this gives just the faces on display; Assert.Single then
    /// also proves that no two show at once.
    /// </summary>
    static List<MeshRenderer> Shown(Moods moods) => moods.Object.AllInChildren<MeshRenderer>();

    [Fact]
    public void Who_lies_on_his_face_is_turned_to_the_eye_with_his_feet_over_the_ground()
    {
        Ground();
        var driver = Driver(Vehicle(new(0, 500, 0), default));
        driver.EnablePhysicRagdoll();
        var hips = driver.ragdollMainRigid!.Transform;
        // Puts him close above the ground, tipped by 90 degrees onto his face.
        hips.Position = new(0, 0.3f, 0);
        hips.Rotation = Angles.ToTurn(90, 0, 0);
        // At this scale the 60 frames below make up the time of three, so the pose must turn him
        // by itself quickly.
        Clock.Scale = 0.05f;
        var (pose, eye) = (new StarPose(), new Vector3(0, 1, -3));
        pose.Begin(hips, hips);
        for (int i = 0; i < 60; i++)
        {
            // Both calls come before each frame, so the physics of that frame already works with
            // the pose.
            pose.Hold();
            pose.Face(eye);
            Frames(1);
        }
        // Over 0.9 means that his front points to the eye within about 26 degrees; over 0.5 below
        // means upright within 60.
        Assert.True(Vector3.Dot(Vector3.Transform(Vector3.UnitZ, hips.Rotation), Vectors.Unit(eye - hips.Position)) > 0.9f);
        Assert.True(hips.Up.Y > 0.5f);
        Assert.All(Limbs(driver).Limbs, static limb => Assert.True(limb.Transform.Position.Y > 0));
    }

    [Fact]
    public void Who_dances_does_so_without_jerks()
    {
        var dancer = Templates.Instantiate("figures/dancer")!.Get<RagdollAnimatedController>()!.animationComponent!;
        var before = new Dictionary<string, float>();
        for (int i = 0; i < 600; i++)
        {
            Frames(1);
            var now = dancer.Names.Where(dancer.IsPlayingClip).ToDictionary(static name => name, name => dancer[name]!.Time);
            // Just the clips that play in both frames are compared, as one that starts or stops
            // has no step to measure. Each must move on by one frame's length, so a restart or a
            // jump shows up.
            foreach (string name in now.Keys.Intersect(before.Keys))
                Assert.Equal(Clock.FrameLength, now[name] - before[name], 0.005f);
            before = now;
        }
        // Had no clip been playing, the loop would have compared nothing and still passed.
        Assert.NotEmpty(before);
    }
}
