/*
 * Checks that the camera finds a view of the driver in every moment tested here: a break, a throw,
 * a win, a pair of winners and a loser's result. Most tests call Throw, which sets the shared rig
 * and driver, then build obstacles, and then Show a moment, because the choice of a place has to
 * see what is there. Two tests drive a Vantage directly, without a rig. The last two check the
 * zoom that makes room for a figure beside the result page.
 */
using System.Numerics;
using Hurtle.Tests.Driver;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Cameras;

/// <summary>Whatever moment the camera shows, one sees him.</summary>
public class VantageTests : DriverTest
{
    CameraMove rig = null!;
    RagdollController driver = null!;

    /// <summary>He has been thrown, high over the ground, in a wide window.</summary>
    void Throw()
    {
        Canvas.Margin = 600;
        driver = Driver(Vehicle(new(0, 60, 0), Ahead));
        driver.EnableRagdoll(true);
        Frames(1);
        rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        (rig.target, rig.targetRigid) = (driver.Target, driver.ragdollMainRigid);
        Frames(1);
        rig.Enabled = true;
        Clock.Scale = 0.02f;   // he hardly moves
    }

    /// <summary>
    /// The margin is static and would outlast the test, so a wide window would leak into the next
    /// one.
    /// </summary>
    public override void Dispose()
    {
        Canvas.Margin = 0;
        base.Dispose();
    }

    /// <summary>
    /// Any name other than break and thrown shows the win.
    /// </summary>
    void Show(string moment, int frames = 3)
    {
        if (moment == "break")
            rig.ShowBreak(Limbs(driver).Object.AllInChildren<InjuryScript>()[2].Transform);
        else if (moment == "thrown")
            rig.FollowThrown();
        else
            rig.ShowWin(driver.ragdollMainRigid!.Object, driver.position - 3 * Vector3.UnitZ);
        Frames(frames);
    }

    /// <summary>A tower with him in it, open to one side.</summary>
    static void WallIn(Vector3 him, float gap)
    {
        // Eighteen places lie 20 degrees apart, and those within 50 degrees of the gap stay empty:
        // for a gap at 0 that is 320, 340, 0, 20 and 40. At 1.4 m, neighbours are about 0.49 m
        // apart and each wall is 0.55 wide, so they leave no slits.
        for (int side = 0; side < 360; side += 20)
            if (MathF.Abs(Angles.Between(side, gap)) > 50)
                NewBox("Wall", him + Vector3.Transform(1.4f * Vector3.UnitZ, Angles.ToTurn(0, side, 0)), new(0.55f, 20, 0.1f)).Transform.Rotation = Angles.ToTurn(0, side, 0);
    }

    [Theory]
    [InlineData("break", 0), InlineData("break", 180)]
    [InlineData("thrown", 0), InlineData("thrown", 180)]
    [InlineData("win", 0), InlineData("win", 180)]
    public void Is_where_no_wall_hides_him(string moment, float gap)
    {
        Throw();
        WallIn(driver.position, gap);
        Show(moment);
        var way = rig.Cam.Transform.Position - driver.position;
        Assert.InRange(way.Length(), 1.5f, 8);
        // Leaves out the ragdoll layers, since the ray starts inside him and would meet his own
        // limbs.
        Assert.False(PhysicsWorld.Raycast(driver.position, way, out _, way.Length(), ~Layers.Mask("Ragdoll0", "Ragdoll1"), triggersToo: false));
    }

    [Fact]
    public void Walled_in_he_has_the_eye_near_him_but_not_in_him()
    {
        Throw();
        // Each call fills the gap that the other leaves, so together they close the tower and no
        // direction is free. What is left to check is the distance.
        WallIn(driver.position, 0);
        WallIn(driver.position, 180);
        Show("thrown");
        Assert.InRange(Vector3.Distance(rig.Cam.Transform.Position, driver.position), 1.6f, 3);
    }

    [Fact]
    public void His_head_is_known_as_soon_as_it_is_there()
    {
        Throw();
        var head = Faces.HeadOf(rig.target!);
        head.Object.SetActive(false);   // as long as he sits in his vehicle
        // While the head is inactive the target serves as the face. The head must be taken again
        // the moment it is active, so a failed search may not be remembered.
        Assert.Same(rig.target, rig.Face);
        head.Object.SetActive(true);
        Assert.Same(head, rig.Face);
    }

    [Fact]
    public void Until_he_tumbles_his_head_is_the_one_that_is_seen()
    {
        driver = Driver(Vehicle(new(0, 100, 0), Ahead));
        driver.EnableRagdoll(false);
        rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        // The target is already the ragdoll's main body although he doesn't tumble yet, so a
        // search from the target alone would find the wrong head.
        rig.target = driver.ragdollMainRigid!.Transform;
        Frames(1);
        Assert.NotSame(rig.target, rig.Face);
        Assert.Same(driver.Head, rig.Face);
    }

    [Fact]
    public void Among_walls_the_eye_cuts_aside_once_and_then_goes()
    {
        var shot = new Vantage.Shot(new(0, 60, 0), default, 4 * Vector3.UnitZ) { Cuts = true };
        var vantage = new Vantage();
        vantage.Cut(shot);
        var turn = vantage.Seek(shot);
        int cuts = 0;
        for (int wall = 0; wall < 3; wall++)
        {
            // Each wall is put halfway along the present line of sight, 2 m of 4, and the earlier
            // ones stay. So the eye is hidden three times, wherever it has gone.
            NewBox("Wall", shot.Player + Vector3.Transform(2 * Vector3.UnitZ, Angles.ToTurn(turn)), new(0.8f, 8, 0.8f));
            for (int frame = 0; frame < 12; frame++)
            {
                Frames(1);
                var next = vantage.Seek(shot);
                // More than 10 degrees in one frame counts as a cut, less as a glide. The first
                // wall may cause a jump, but the later ones have to be passed by gliding.
                cuts += MathF.Abs(Angles.Between(turn.Y, next.Y)) > 10 ? 1 : 0;
                turn = next;
            }
        }
        Assert.Equal(1, cuts);
    }

    /// <summary>It stands before the eye, or where that sways to.</summary>
    [Theory, InlineData(0, 1.5f), InlineData(30, 4.5f)]
    public void Who_drifts_behind_a_tree_is_seen_past_it(float sway, float near)
    {
        var shot = new Vantage.Shot(new(0, 60, 0), default, 6 * Vector3.UnitZ) { Stays = true, Sway = sway };
        var tree = new SceneObject("Tree").Add<MeshRenderer>();
        tree.Mesh = Models.Load("pine")!.Parts[0].Mesh;
        // Taking off the centre of the bounds puts the middle of the mesh at the point, wherever
        // the model has its origin. The tree begins about 7.1 m away, inside the 8 m that
        // LookRound covers, but off the line of sight.
        tree.Transform.Position = new Vector3(5, 60, -5) - tree.Mesh!.Bounds.Centre;
        var vantage = new Vantage();
        vantage.LookRound(shot.Player, 8, static _ => true);
        vantage.Cut(shot);
        // Moved after the cut, so the eye can't avoid it by its first choice and has to turn
        // during the following frames.
        tree.Transform.Position = shot.Player + Vector3.Transform(near * Vector3.UnitZ, Angles.ToTurn(0, sway, 0)) - tree.Mesh!.Bounds.Centre;
        Vector3 turn = default;
        for (int frame = 0; frame < 300; frame++)
        {
            Frames(1);
            turn = vantage.Seek(shot);
        }
        // The sway is added to the turn, because the view has to be free where the eye really ends
        // up and not just at the middle of its swing.
        Assert.False(tree.Covers(shot.Player, shot.Player + Vector3.Transform(shot.Offset, Angles.ToTurn(turn + sway * Vector3.UnitY))));
    }

    [Fact]
    public void What_lies_at_the_eye_vanishes()
    {
        Throw();
        Show("thrown");
        var eye = rig.Cam.Transform;
        var crate = NewBox("Crate", eye.Position + 0.8f * eye.Forward + 0.9f * Vector3.UnitY, new(0.4f), mass: 5);
        var seen = crate.Add<MeshRenderer>();
        (seen.Mesh, seen.SharedMaterials) = (Models.Load("pine")!.Parts[0].Mesh, [new()]);
        Frames(30);
        Assert.False(seen.Enabled);
    }

    [Fact]
    public void The_first_picture_of_a_win_shows_him_as_he_cheers()
    {
        Throw();
        driver.EnablePhysicRagdoll();
        var hips = driver.ragdollMainRigid!.Transform;
        // Upside down, so his up axis points at the ground. A single frame must set him upright,
        // or the first picture would show the tumbling.
        hips.Rotation = Angles.ToTurn(180, 0, 0);
        GameManager.win = true;
        Show("win", frames: 1);
        Assert.True(hips.Up.Y > 0.8f, "He still tumbles");
    }

    [Fact]
    public void A_vehicle_that_hits_the_goal_is_seen_though_it_hides_him()
    {
        Throw();
        var vehicle = NewBox("Vehicle", driver.position - 3 * Vector3.UnitZ, new(1.6f, 1.6f, 3), mass: 900);
        var seen = vehicle.Add<MeshRenderer>();
        (seen.Mesh, seen.SharedMaterials) = (Models.Load("pine")!.Parts[0].Mesh, [new()]);
        // The vehicle is itself what the win is about, so it must stay visible even where it
        // covers the driver.
        rig.ShowWin(vehicle, driver.position);
        Frames(5);
        Assert.True(seen.Enabled);
    }

    [Theory, InlineData(0), InlineData(600)]
    public void Two_who_have_won_together_are_whole_and_large(float margin)
    {
        Throw();
        // Replaces the margin that Throw has set, so that the narrow window is tested as well.
        Canvas.Margin = margin;
        var pair = new SceneObject("Pair").Transform;
        rig.ShowPair(pair);
        Seconds(1);
        // The two points are a standing person's feet and the top of a head 1.8 m up. The limits
        // keep both inside the picture and at least a fifth of its height apart.
        Vector3 feet = rig.Cam.ToViewport(pair.Position), crowns = rig.Cam.ToViewport(pair.Position + 1.8f * Vector3.UnitY);
        Assert.InRange(feet.Y, 0.02f, 0.4f);
        Assert.InRange(crowns.Y, 0.6f, 0.98f);
    }

    [Fact]
    public void Who_has_lost_is_as_large_as_title_and_card_leave_room()
    {
        new SceneObject("Eye").Add<Camera>();
        var figure = new SceneObject("Figure");
        var mesh = figure.Add<MeshRenderer>().Mesh = Models.Load("pine")!.Parts[0].Mesh;
        // Scales the mesh to a height of 1.8 m, whatever size the model has.
        figure.Transform.LocalScale = new(1.8f / mesh!.Bounds.Size.Y);
        var page = new SceneObject("Page", new RectTransform());
        var frame = page.Add<SideBySide>();
        New<FitsByResult>(fits => fits.figure = figure, page);
        // A figure looks smaller in proportion to its distance, so the zoom must grow alike: 7 m
        // against 5 m gives 1.4. Zoom(7) runs first, so the figure is left at 5 m.
        Assert.Equal(7 / 5f, Zoom(7) / Zoom(5), 0.05f);

        // Back to 7 m with a single frame to follow, so the camera must use the new zoom in the
        // frame that finds it.
        figure.Transform.Position = new(0, -0.9f, 7);
        Frames(1);
        Assert.Equal(frame.aboveZoom, Camera.Zoom);   // in the same picture

        float Zoom(float away)
        {
            figure.Transform.Position = new(0, -0.9f, away);
            // Long enough for a zoom that changes softly to come to rest.
            Seconds(8);
            return frame.aboveZoom;
        }
    }

    [Fact]
    public void The_picture_makes_room_softly_for_who_comes_to_a_loser_and_at_once_for_who_is_there()
    {
        Throw();
        // Keeps the camera still, so that a change of the zoom can come from the figures alone.
        rig.Enabled = false;
        var (ahead, up) = (rig.Cam.Transform.Forward, rig.Cam.Transform.Up);
        var figure = Figure(rig.Cam.Transform.Position + 5 * ahead);
        var page = new SceneObject("Page", new RectTransform());
        var frame = page.Add<SideBySide>();
        var fits = New<FitsByResult>(fits => fits.figure = figure, page);
        Canvas.Margin = 0;
        Seconds(2);
        float before = frame.aboveZoom;

        rig.Company.Add(Figure(figure.Transform.Position + 1.5f * up));
        Frames(2);
        // Two frames after someone has joined, the zoom has hardly moved; after three seconds it
        // must have dropped by more than a tenth.
        Assert.Equal(before, frame.aboveZoom, 0.02f);
        Seconds(3);
        float together = frame.aboveZoom;
        Assert.True(together < 0.9f * before, $"{together} after {before}");

        fits.Enabled = false;
        // Enabling starts the page afresh with the company already there. It must then begin at
        // the final zoom and not glide to it again.
        fits.Enabled = true;
        Frames(1);
        Assert.Equal(together, frame.aboveZoom, 0.02f);

        static SceneObject Figure(Vector3 at)
        {
            var figure = new SceneObject("Figure") { Transform = { Position = at } };
            figure.Add<MeshRenderer>().Mesh = Models.Load("pine")!.Parts[0].Mesh;
            figure.Transform.LocalScale = new(1.2f / figure.Get<MeshRenderer>()!.Mesh!.Bounds.Size.Y);
            return figure;
        }
    }
}
