/*
 * Builds a hero, a hook with a spring and a cutscene controller by hand, then plays the scene and
 * watches it begin and end. The hero needs his CutscenesTarget and must have jumped off before the
 * scene starts, as it hangs up a copy of his ragdoll and hides the real one.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;
using static MultiProject.MultiProjectTypeEnum;

namespace Hurtle.Tests.Driver;

/// <summary>Between a won run and its result.</summary>
public class CutSceneTests : DriverTest
{
    [Fact]
    public void A_copy_of_the_hero_hangs_from_a_spring_while_he_himself_is_hidden()
    {
        var hero = Driver(null, Ivorelle);
        var limbs = hero.ragdollObject!;
        New<CutscenesTarget>(t => (t.ragdoll, t.pelvis, t.rigidAnchor) =
            (limbs, hero.ragdollMainRigid, limbs.Below("Pelvis/Chest/Skull")!.Get<Body>()), limbs);
        hero.HandleJump();
        Seconds(0.2f);

        var eye = new SceneObject("Eye").Add<Camera>();
        var hook = new SceneObject("Hook");
        hook.Transform.Position = new(50, 10, 0);
        // Kinematic, so that the hook stays where it is while the weight pulls at the spring.
        hook.Add<Body>().IsKinematic = true;
        var spring = hook.Add<SpringJoint>();
        (spring.Spring, spring.Damper, spring.MaxDistance) = (900, 30, 1);
        var place = new SceneObject("Place").Transform;
        place.Position = new(50, 8, 0);
        var scene = New<CutscenesController>(c =>
            (c.camera, c.useRagdoll, c.springJoint, c.startRagdollPosition) = (eye, true, spring, place));
        // The controller switches its camera off as it is made; only the scene turns it on.
        Assert.False(eye.Object.ActiveSelf);

        scene.PlayCutscene();
        Seconds(3);
        Assert.True(CutscenesController.IsPlaying);
        Assert.True(eye.Object.ActiveSelf);
        Assert.False(limbs.ActiveSelf);
        // The line may be 1 long before the spring pulls, so up to 3 allows for stretch and swing,
        // while a falling body would be far beyond after three seconds.
        Assert.InRange(Vector3.Distance(scene.endLine!.Position, hook.Transform.Position), 0.8f, 3);   // he hangs, and doesn't fall

        // The scene still plays at 3 seconds and must be over at 3.7, with the camera off again.
        Seconds(0.7f);
        Assert.Equal((false, false), (CutscenesController.IsPlaying, eye.Object.ActiveSelf));
    }
}
