/*
 * Checks the mirrored picture and the television cameras against the game's main scene, plus two
 * helpers for things that must not be mirrored. Mirroring is a lens on the shown camera and a
 * stored setting, so the tests compare viewport positions, the lens and the setting, also after
 * loading again. The television tests choose a place first, start the game and then compare the
 * shown camera with the player's position.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;

namespace Hurtle.Tests.Cameras;

/// <summary>The mirrored world, and the cameras of television.</summary>
public class MirrorTests : GameTest
{
    [Fact]
    public void The_settings_turn_the_world_over_and_back_and_it_stays_so()
    {
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
        var camera = Camera.Shown!;
        // A point 3 m to the right and 20 m ahead. The middle of the viewport is 0.5, so mirroring
        // must bring it from above 0.6 to below 0.4.
        var right = camera.Transform.ToWorld(new(3, 0, 20));
        Assert.True(camera.ToViewport(right).X > 0.6f);
        Assert.False(Prefs.Has("CameraMirrorVertical"));

        Find.First<CameraMirrorButton>(inactiveToo: true)!.VerticalCameraMirrorClicked();
        Assert.True(camera.ToViewport(right).X < 0.4f);
        // A narrower view pushes the point further from the middle. It must move on to the
        // mirrored side, which shows that the lens follows a later change of the field of view.
        camera.fieldOfView = 20;                                   // it still zooms
        Assert.True(camera.ToViewport(right).X < 0.1f);
        LoadMain();
        // Loading again builds a new camera, which has to take its lens from the stored setting.
        Assert.NotNull(Camera.Shown!.Lens);

        CameraMirrorController.FlipMirrorCameraInVertically();
        // The fallback of -1 tells a stored 0 from a missing key: turning back writes the setting
        // and does not delete it.
        Assert.Equal((null, 0), (Camera.Shown!.Lens, Prefs.GetInt("CameraMirrorVertical", -1)));
    }

    [Fact]
    public void What_cannot_be_mirrored_is_swapped_or_turned_over()
    {
        var (normal, flipped, word) = (new SceneObject("Normal"), new SceneObject("Flipped"), new SceneObject("Word"));
        word.Transform.LocalScale = new(2, 3, 4);
        // Set before the two components are made, because they are checked straight after their
        // creation, with no frame between.
        CameraMirrorController.CameraMirrorVerticalEnabled = true;
        New<CameraMirrorObjectEnabler>(o => (o.normalMirrorVerticallyObjects, o.flippedMirrorVerticallyObjects) = ([normal], [flipped]));
        New<CameraMirrorObjectScaler>(o => o.mirrorVerticallyObjects = [word.Transform]);
        Assert.Equal((false, true, -2), (normal.ActiveSelf, flipped.ActiveSelf, word.Transform.LocalScale.X));
        // Now both components exist already, so the flip itself has to reach them. The width goes
        // from 2 to -2 and back to 2.
        CameraMirrorController.FlipMirrorCameraInVertically();
        Assert.Equal((true, false, 2), (normal.ActiveSelf, flipped.ActiveSelf, word.Transform.LocalScale.X));
    }
}

public class TelevisionTests : GameTest
{
    protected override string Build => "Alvenor";

    /// <summary>
    /// A place of -1 means that television isn't shown. Pressing 0 and then 1 leaves place 1, while
    /// pressing 1 twice takes the choice back.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(0, 0)]
    [InlineData(1, 0, 1)]
    [InlineData(-1, 1, 1)]
    public void Television_shows_the_run_from_where_the_player_chose(int place, params int[] pressed)
    {
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
        var television = Find.First<TVCamerasController>(inactiveToo: true)!;
        foreach (int key in pressed)
            television.Choose(key);
        GameManager.Instance!.StartGameplay();
        Seconds(2);
        Assert.Equal(place >= 0, Camera.Shown == television.tvCamera!.cam);
        if (place < 0)
            return;
        var player = CameraMove.Instance!.target!.Position;
        var eye = Camera.Shown!.Transform.Position;
        // The height may differ by up to 4 m from the chosen place's offset, but sideways he has
        // to be in the middle.
        Assert.Equal(television.cameraDeltaPos[place].Y, eye.Y - player.Y, 4f);
        Assert.Equal(0.5f, Camera.Shown.ToViewport(player).X, 0.02f);
    }

    [Fact]
    public void Television_looks_at_a_car_on_a_slope_from_above_the_road()
    {
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
        Find.First<TVCamerasController>(inactiveToo: true)!.Choose(2);   // from behind it
        GameManager.Instance!.StartGameplay();
        Controls.SetPointer(true);
        // The pointer stays down until the car's nose points down by more than about 24 degrees,
        // since the sine of that is 0.4.
        WaitFor(() => CameraMove.Instance!.target!.Forward.Y < -0.4f, "the slope");
        Seconds(1);
        var player = CameraMove.Instance!.target!.Position;
        var eye = Camera.Shown!.Transform.Position;
        List<RayHit> between = [];
        PhysicsWorld.RaycastAll(player, eye - player, between, Vector3.Distance(eye, player), triggersToo: false);
        // Hits with a body, such as the car's own colliders, don't count. One without a body is
        // fixed scenery like the road, which must not be between car and eye.
        Assert.DoesNotContain(between, static hit => hit.Body is null);
    }

    [Fact]
    public void Television_stays_behind_who_somersaults()
    {
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
        Find.First<TVCamerasController>(inactiveToo: true)!.Choose(2);
        GameManager.Instance!.StartGameplay();
        Seconds(1);
        var rig = CameraMove.Instance!;
        rig.SetState(CameraMove.State.flying);
        // A bare object stands in for the thrown driver, so that nothing else moves it. Turned by
        // 180 degrees it faces back along z, and a camera that followed its facing would land on
        // the wrong side.
        var thrown = rig.target = new SceneObject("Thrown").Transform;
        thrown.Rotation = Angles.ToTurn(0, 180, 0);
        Seconds(1);
        Assert.True(Camera.Shown!.Transform.Position.Z < thrown.Position.Z - 1, $"{Camera.Shown.Transform.Position}");
    }
}
