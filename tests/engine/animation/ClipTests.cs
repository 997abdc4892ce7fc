/*
 * Drives a ClipPlayer frame by frame and reads the pose it leaves on two objects: a gate that
 * holds the player and an arm below it. A test starts, fades or queues clips, lets time run with
 * Seconds or Frames, and compares the result with what the linear curves give at that moment. A
 * Speed of 0 holds a clip at its time, so that blending or a time set by hand can be seen alone.
 */
using Tumble.Animation;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Tests.Animation;

public class ClipTests : EngineTest
{
    readonly SceneObject gate, arm;
    readonly ClipPlayer player;

    public ClipTests()
    {
        (gate, arm) = (new("Gate"), new("Arm"));
        // The tracks find the arm by the path "Arm" below the player's object; a track without a
        // path moves the gate itself.
        arm.SetParent(gate);
        player = gate.Add<ClipPlayer>();
        player.clips =
        [
            new Clip("Open", new ClipTrack { path = "Arm", keyed = Keyed.Turn, z = Curve.Linear(0, 0, 1, 90) }),
            new Clip("Shut", new ClipTrack { path = "Arm", keyed = Keyed.Turn, z = Curve.Linear(0, 90, 1, 0) }),
            new Clip("Rise", new ClipTrack { keyed = Keyed.Position, y = Curve.Linear(0, 0, 2, 4) }) { repeats = true },
            new Clip("Hide", new ClipTrack { path = "Arm", keyed = Keyed.Active, x = Curve.Linear(0, 1, 1, 0) }),
        ];
    }

    float Angle => arm.Transform.LocalEuler.Z;

    [Fact]
    public void A_clip_plays_once_in_game_time_and_leaves_its_last_pose()
    {
        // One second at half scale is 0.5 s of game time, and so 45 of the 90 degrees. At speed 2
        // the next 0.3 s add 0.6, which passes the clip's end.
        Clock.Scale = 0.5f;
        player.Play();
        Seconds(1);
        Assert.Equal(45, Angle, 0.1f);
        Clock.Scale = 1;
        player["Open"]!.Speed = 2;
        Seconds(0.3f);

        Assert.Equal(90, Angle, 0.1f);
        Assert.Equal((false, 0f), (player.IsPlaying, player["Open"]!.Time));
    }

    [Fact]
    public void A_time_set_before_is_kept_by_playing_and_setting_starts_nothing()
    {
        player["Open"]!.Time01 = 0.5f;
        Frames(3);
        Assert.Equal((false, 0f), (player.IsPlaying, Angle));

        // With speed 0 the angle follows Time01 alone: 0.5 * 90 = 45, then 0.9 * 90 = 81.
        player["Open"]!.Speed = 0;   // held: the caller moves it
        player.Play("Open");
        Frames(3);
        Assert.Equal(45, Angle, 0.1f);
        player["Open"]!.Time01 = 0.9f;
        Frames(1);
        Assert.Equal(81, Angle, 0.1f);
        Assert.True(player.IsPlayingClip("Open"));
    }

    [Fact]
    public void Only_keyed_axes_change_and_a_repeating_clip_goes_on()
    {
        gate.Transform.LocalPosition = new(7, 1, 3);
        player.Play("Rise");
        Seconds(5);

        // Five seconds are two and a half rounds of the 2 s clip, so y stands halfway up its 4
        // units. X and z have no curve and keep 7 and 3.
        Assert.Equal((7, 2, 3), (gate.Transform.LocalPosition.X, MathF.Round(gate.Transform.LocalPosition.Y, 2), gate.Transform.LocalPosition.Z));
        Assert.True(player.IsPlaying);
        player.Stop();
        Seconds(1);
        Assert.Equal(2, gate.Transform.LocalPosition.Y, 0.01f);
    }

    [Fact]
    public void Clips_fade_into_each_other()
    {
        // Both clips are held at their start, where Open gives 0 degrees and Shut 90. The angle
        // then shows the fade's weight: about 45 after half of it.
        player["Open"]!.Speed = player["Shut"]!.Speed = 0;
        player.Play("Open");
        Frames(2);
        player.CrossFade("Shut", 0.5f);
        Seconds(0.25f);
        Assert.InRange(Angle, 35, 55);
        Assert.True(player.IsPlayingClip("Open"));
        Seconds(0.3f);
        Assert.Equal(90, Angle, 0.1f);
        Assert.False(player.IsPlayingClip("Open"));

        // A fade begun while game time stands still must still finish once time goes on.
        Clock.Scale = 0;
        player.CrossFade("Open", 0.5f);
        Frames(3);
        Clock.Scale = 1;
        Seconds(0.6f);
        Assert.Equal(0, Angle, 0.1f);
        Assert.False(player.IsPlayingClip("Shut"));
    }

    [Fact]
    public void Queued_clips_wait_for_those_that_play()
    {
        player.Play("Open");
        player.Queue("Shut");
        player.QueueCrossFade("Open", 0.4f);
        Seconds(1.5f);
        Assert.True(player.IsPlayingClip("Shut"));
        Assert.InRange(Angle, 40, 50);
        Seconds(1);
        Assert.True(player.IsPlayingClip("Open"));
        Seconds(1);
        Assert.Equal(90, Angle, 0.1f);
        Assert.False(player.IsPlaying);

        player.Play("Open");
        player.Queue("Shut");
        // If Shut still had its turn, it would have brought the arm back to 0 by now.
        player.CrossFade("Open", 0.2f);   // whoever waited has lost his turn
        Seconds(2.5f);
        Assert.Equal(90, Angle, 0.1f);
    }

    [Fact]
    public void Clips_switch_objects_and_missing_names_are_told()
    {
        player.Play("Hide");
        // At 0.7 s the curve has fallen to 0.3, which already counts as inactive.
        Seconds(0.7f);
        Assert.False(arm.ActiveSelf);

        // Whose turn comes after one that switches itself off loses nothing.
        var other = new SceneObject("Other").Add<ClipPlayer>();
        other.clips = [new Clip("Rise", new ClipTrack { keyed = Keyed.Position, y = Curve.Linear(0, 0, 10, 600) })];
        other.Play();
        player.clips.Add(new Clip("Leave", new ClipTrack { keyed = Keyed.Active, x = Curve.Linear(0, 1, 1, 0) }));
        player.Play("Leave");
        Seconds(1);
        Assert.False(gate.ActiveSelf);
        // The other clip climbs 60 units a second, so a single lost frame would leave it a whole
        // unit short.
        Assert.Equal(60, other.Transform.LocalPosition.Y, 0.01f);
        gate.SetActive(true);

        player.Play("Jump");
        ExpectError("There is no clip \"Jump\"; there are Open, Shut");
        // ExpectError has emptied the list, so an error logged by this lookup would fail the test
        // in Dispose.
        Assert.Null(player["Jump"]);
    }
}
