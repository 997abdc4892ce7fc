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

    public override void Dispose()
    {
        Canvas.Margin = 0;
        base.Dispose();
    }

    void Show(string moment)
    {
        if (moment == "break")
            rig.ShowBreak(Limbs(driver).Object.AllInChildren<InjuryScript>()[2].Transform);
        else if (moment == "thrown")
            rig.FollowThrown();
        else
            rig.ShowWin(driver.ragdollMainRigid!.Object, driver.position - 3 * Vector3.UnitZ);
        Frames(3);
    }

    /// <summary>A tower with him in it, open to one side.</summary>
    static void WallIn(Vector3 him, float gap)
    {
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
        Assert.False(PhysicsWorld.Raycast(driver.position, way, out _, way.Length(), ~Layers.Mask("Ragdoll0", "Ragdoll1"), triggersToo: false));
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
}
