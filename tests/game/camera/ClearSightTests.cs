/*
 * Checks which renderers ClearSight switches off between the camera and a thrown driver, and when
 * they come back. The constructor builds the same scene for each case: a ragdoll high in the air,
 * the rig aimed at it and time almost standing still. A test then picks a camera state with See,
 * puts something at Between, lets frames pass and reads whether its renderer is enabled. See must
 * come before Between is read, because the midpoint depends on where the cut has put the eye.
 */
using System.Numerics;
using Hurtle.Tests.Driver;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Cameras;

/// <summary>What stands before who was thrown vanishes, and nothing else does.</summary>
public class ClearSightTests : DriverTest
{
    readonly CameraMove rig;
    readonly RagdollController driver;

    public ClearSightTests()
    {
        driver = Driver(Vehicle(new(0, 100, 0), Ahead));
        rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        driver.EnableRagdoll(false);
        driver.EnablePhysicRagdoll();
        (rig.target, rig.targetRigid) = (driver.Target, driver.ragdollMainRigid);
        Frames(2);
        rig.Enabled = true;
        Clock.Scale = 0.001f;   // he hardly moves
    }

    /// <summary>
    /// Cuts straight to the view of the state, so that no glide of the camera is left to disturb
    /// what a test places next.
    /// </summary>
    void See(CameraMove.State state)
    {
        rig.SetState(state);
        rig.CutToView();
        Frames(2);
    }

    Vector3 Between => Vector3.Lerp(driver.position, rig.Cam.Transform.Position, 0.5f);

    /// <summary>
    /// Kinematic, so the box stays where a test puts it, yet it has a body and a mass of 5 like a
    /// loose thing.
    /// </summary>
    static MeshRenderer Box(Vector3 at, Vector3 size)
    {
        var box = NewBox("Box", at, size, mass: 5);
        box.Get<Body>()!.IsKinematic = true;
        return box.Add<MeshRenderer>();
    }

    [Fact]
    public void As_he_flies_out_of_his_vehicle_it_stays()
    {
        See(CameraMove.State.jump);
        var hull = Box(Between, new(0.5f));
        // This component is what makes the hull count as a vehicle. It is disabled so that it
        // doesn't try to drive.
        hull.Object.Add<RearWheelDrive>().Enabled = false;
        Frames(10);
        Assert.True(hull.Enabled);
        See(CameraMove.State.landing);
        Frames(10);
        Assert.False(hull.Enabled);
    }

    [Fact]
    public void What_he_lies_against_stays()
    {
        See(CameraMove.State.landing);
        var eye = rig.Cam.Transform;
        // Seen from the eye this is behind him: the wall's middle is 0.25 m past him and half its
        // thickness is 0.2, so its near face begins 0.05 m beyond his position.
        var wall = Box(driver.position + 0.25f * eye.Forward, new(4, 4, 0.4f));
        wall.Transform.Rotation = eye.Rotation;
        Frames(10);
        Assert.True(wall.Enabled);
    }

    [Theory, InlineData(0, false), InlineData(180, true)]
    public void What_falls_aside_in_a_still_picture_stays_away_until_a_cut_to_another_side(float turn, bool comesBack)
    {
        See(CameraMove.State.landing);
        var box = Box(Between, new(0.5f));
        Frames(10);
        box.Transform.Position += 3 * rig.Cam.Transform.Right;
        Frames(60);
        Assert.False(box.Enabled);
        // Turning by 0 cuts to the same side, where the box would pop back into a picture that
        // looks unchanged, so it stays hidden. Turning by 180 gives a new picture, and there it
        // may return.
        rig.flyingAndLandingTargetRotationEuler.Y += turn;
        rig.CutToView();
        Frames(2);
        Assert.Equal(comesBack, box.Enabled);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void What_falls_aside_in_flight_stays_away_if_it_flies_along(bool fliesAlong)
    {
        See(CameraMove.State.landing);
        Clock.Scale = 1;
        driver.SetWholeRagdollVelocity(Ahead);
        Frames(30);
        var box = Box(Between, new(0.5f));
        var body = box.Get<Body>()!;
        body.IsKinematic = false;
        // Flying along keeps the box between him and the eye until it has vanished. Only then is
        // it moved aside, and its speed decides the rest.
        Fly(5, along: true);
        Assert.False(box.Enabled);
        box.Transform.Position += 2.5f * rig.Cam.Transform.Right;
        Fly(50, fliesAlong);
        Assert.Equal(!fliesAlong, box.Enabled);

        void Fly(int frames, bool along)
        {
            for (int i = 0; i < frames; i++)
            {
                // Set anew before each frame, so that neither gravity nor a collision builds up a
                // drift. A zero velocity leaves the box behind while he flies on.
                body.Velocity = along ? driver.velocity : default;
                Frames(1);
            }
        }
    }

    [Fact]
    public void What_reaches_into_a_still_picture_from_behind_the_eye_stays_away_too()
    {
        See(CameraMove.State.landing);
        var beam = new SceneObject("Beam");
        // The body's own position is 3 m behind the eye while its child is in the way, so judging
        // by the body's position alone would miss it.
        beam.Transform.Position = rig.Cam.Transform.Position - 3 * rig.Cam.Transform.Forward;
        beam.Add<Body>().IsKinematic = true;
        var part = NewBox("Part", Between, new(0.5f));
        part.SetParent(beam);
        var shown = part.Add<MeshRenderer>();
        Frames(10);
        Assert.False(shown.Enabled);
        beam.Transform.Position += 2 * rig.Cam.Transform.Right;
        Frames(60);
        Assert.False(shown.Enabled);
    }

    [Fact]
    public void A_figure_vanishes_with_all_its_limbs()
    {
        See(CameraMove.State.landing);
        var figure = new SceneObject("Figure");
        MeshRenderer inTheWay = Box(Between, new(0.5f)), aside = Box(Between + 3 * rig.Cam.Transform.Right, new(0.5f));
        inTheWay.Object.SetParent(figure);
        aside.Object.SetParent(figure);
        // Both boxes already hang below the figure here. The one 3 m aside hides nothing, and
        // vanishes because it shares the Ragdoll with the one that does.
        figure.Add<Ragdoll>();
        Frames(10);
        Assert.False(inTheWay.Enabled || aside.Enabled);
    }

    [Theory, InlineData(CameraMove.State.landing, true), InlineData(CameraMove.State.finish, false)]
    public void What_was_in_the_way_comes_back_but_in_a_still_picture_only_with_a_cut(CameraMove.State state, bool comesBack)
    {
        See(state);
        var box = Box(Between, new(0.5f));
        Frames(10);
        Assert.False(box.Enabled);
        // In landing, a box moved 3 m sideways stays hidden in another test here; 50 m up it
        // returns within these 60 frames. In finish it has to wait for the cut.
        box.Transform.Position += 50 * Vector3.UnitY;
        Frames(60);
        Assert.Equal(comesBack, box.Enabled);
        rig.Get<ClearSight>()!.Cut();
        Frames(5);
        Assert.True(box.Enabled);
    }
}
