/*
 * Plays the game in which a figure kicks a ball down a street and runs after it. Many tests write
 * preferences, load the main scene, start the run through `PreGameplayBoard` and wait for a state
 * of the flight or the menu before they check anything. Preferences come before `LoadMain`, so
 * that the scene starts with them. What the player sees is judged by projecting positions through
 * the shown camera, where 0 to 1 spans the picture. The two camera tests at the end use hand-made
 * boxes instead of a street.
 */
using Hurtle.Modes.Ball;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Ball;

public class BallTests : GameTest
{
    protected override string Build => "Kelvarn";

    [Fact]
    public void The_first_goal_falls_after_a_few_kicks()
    {
        // `first` holds the number of kicks made when the first goal fell, and 0 means that none
        // has fallen yet.
        int kicks = 0, first = 0;
        Report.Written += (what, _) =>
        {
            kicks += what == "Kick" ? 1 : 0;
            if (what == "GoalHit" && first == 0)
                first = kicks;
        };
        LoadMain();
        var player = new AutoPlayer();
        // Ends at the first goal or after 12 runs. Without a goal `first` stays 0 and fails the
        // range, as does a goal with the very first kick.
        for (int run = 0; run < 12 && first == 0; run++)
            Play(player, runs: 1);
        Assert.InRange(first, 2, 11);   // the trampoline makes some lucky
    }

    [Fact]
    public void The_ball_that_was_chosen_is_there_for_the_next_try_and_the_run_is_its()
    {
        Prefs.SetInt("attemptsCounter", 3);
        LoadMain();
        PreGameplayBoard.Instance!.UnlockButton(1, force: true);
        PreGameplayBoard.Instance.PreButtonAction(1);
        WaitFor(() => Played.Current is { Position.Z: > 40 }, "the cannon ball's flight");
        Assert.Equal("CannonBall", RagdollController.Ins!.ragdollMainRigid!.Name);
        Controls.SetPointer(false);
        GameManager.Instance!.ResetGameplay();
        Frames(2);
        // The pattern is false for a null instance, so the wait also bridges a moment without a
        // manager.
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the menu");
        Assert.Equal(1, BallSelection.currentIndex);
    }

    [Fact]
    public void In_another_street_of_the_list_the_first_ball_lies_there()
    {
        Prefs.SetInt("attemptsCounter", 3);
        LoadMain();
        PreGameplayBoard.Instance!.UnlockButton(1, force: true);
        // Ball 1 is unlocked at this point, yet it must not follow into the other street, where
        // ball 0 is expected.
        LevelSelectController.Instance!.ButtonLevel(1);
        WaitFor(() => LevelSelectController.CurrentLevelIndex == 1 && GameManager.Instance!.CanStartGameplay, "the street");
        Assert.Equal((0, "Football"), (BallSelection.currentIndex, RagdollController.Ins!.ragdollMainRigid!.Name));
    }

    [Theory, InlineData(0, false), InlineData(3, true)]
    public void A_film_for_a_ball_changes_no_other_key(int runsOnThisLevel, bool hasUpgrades)
    {
        Prefs.SetInt("attemptsCounter", 5);
        Prefs.SetInt("attemptsEndCounter", 5);
        // The rows differ only in the runs on this level: with 0 the upgrade keys are hidden, with
        // 3 they are there.
        Prefs.SetInt("AttemptsPerLevel", runsOnThisLevel);
        LoadMain();
        Seconds(1);
        // Passes through the waiting board and back to the menu before the unlocking is reported,
        // so a key that these changes bring up or hide by mistake would show.
        BoardManager.Instance!.ShowBoard(BoardManager.Board.waitForPM);
        BoardManager.Instance.ShowBoard(BoardManager.Board.playMenu);
        PreGameplayBoard.Instance!.UnlockedButtonCompleted();
        Seconds(1);
        Assert.Equal((hasUpgrades, true),
            (CarParameterManager.Instance!.engineUpgradeButton!.Object.ActiveInTree, Find.First<FortuneUnlockTimer>()!.Object.Below("Slide")!.Get<GuiRectAnim>()!.show));
    }

    [Fact]
    public void A_ball_that_was_found_on_the_way_waits_for_the_next_kick()
    {
        Prefs.SetInt("attemptsCounter", 3);
        LoadMain();
        PreGameplayBoard.Instance!.PreButtonAction(0);
        WaitFor(() => Played.Current is { Position.Z: > 40 }, "the football's flight");
        // Collected by hand in mid-flight. The index moves to 1 at once, but the ball in the air
        // must remain the football.
        Find.First<UnlockHitCrate>()!.Collect();
        Assert.Equal(("Football", 1), (RagdollController.Ins!.ragdollMainRigid!.Name, BallSelection.currentIndex));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void He_goes_after_his_ball_in_sight_all_the_way_and_ends_up_with_it(bool scores)
    {
        Prefs.SetInt("attemptsCounter", 3);
        LoadMain();
        var hero = Find.First<RunsAfterBall>()!.Transform;
        var chest = hero.Object.Below("Pelvis/Chest")!.Transform;
        PreGameplayBoard.Instance!.PreButtonAction(0);
        WaitFor(() => Played.Current is { Position.Z: > 40 }, "the football's flight");
        // Runs until a goal or the end of the run and looks at every tenth frame. The picture is
        // checked before the hit is forced, so the scoring case has at least one look at him on
        // his way.
        while (!GameManager.win && !GameRun.Now.IsOver)
        {
            var runs = Tumble.Drawing.Camera.Shown!.ToViewport(chest.Position);
            Assert.InRange(runs.X, 0, 1);
            Assert.InRange(runs.Y, 0, 1);
            if (scores)
                Find.First<SceneTarget>()!.ForceHitTarget();
            Frames(10);
        }
        // Leaves him time to reach the ball and the camera time to settle before the last checks.
        Seconds(2.5f);
        var ball = RagdollController.Ins!.ragdollMainRigid!.Transform.Position;
        Assert.InRange(System.Numerics.Vector3.Distance(chest.Position, ball), 0, 1.6f);   // it may jump on his head
        var seen = Tumble.Drawing.Camera.Shown!.ToViewport(chest.Position);
        Assert.InRange(seen.X, 0.3f, 0.7f);
        Assert.InRange(seen.Y, scores ? 0.25f : 0.4f, 1);   // he may cheer on his knees
    }

    [Fact]
    public void He_and_his_ball_are_in_the_picture_as_he_kicks_it()
    {
        Prefs.SetInt("attemptsCounter", 3);
        LoadMain();
        var hero = Find.First<RunsAfterBall>()!.Object;
        PreGameplayBoard.Instance!.PreButtonAction(0);
        WaitFor(() => GameManager.inGameplay, "the run");
        Seconds(0.3f);   // the eye comes round
        // `Kicked` is null until the foot meets the ball, so each frame of the run-up is checked
        // for both the ball and his head.
        while (Find.First<BallSelection>()!.Kicked is null)
        {
            AssertSeen(RagdollController.Ins!.ragdollMainRigid!.Transform);
            AssertSeen(hero.Below("Pelvis/Chest/Skull")!.Transform);
            Frames(1);
        }
    }

    [Fact]
    public void As_the_ball_comes_near_a_goal_one_sees_both()
    {
        Prefs.SetInt("attemptsCounter", 3);
        LoadMain();
        PreGameplayBoard.Instance!.PreButtonAction(0);
        WaitFor(() => Find.First<BallSelection>()!.Kicked is { HasLanded: true }, "the first bounce");
        // The goal farthest down the street is taken.
        var goal = Find.All<SceneTarget>().MaxBy(target => target.Transform.Position.Z)!.Transform;
        var ball = RagdollController.Ins!.ragdollMainRigid!;
        ball.Get<DontGoThroughThings>()!.Enabled = false;   // it would take him back to the first house on that way
        // `with` binds before `+`, so the Y of the offset is replaced first and the goal's own
        // height cancels out: the ball ends at -19 whatever that height is. It lies 3 to the side
        // of the goal and 14 before it.
        ball.Transform.Position = goal.Position + new System.Numerics.Vector3(-3, 0, -14) with { Y = -19 - goal.Position.Y };   // past what stands there
        ball.Velocity = new(0, 0, 13);
        // At a speed of 13 the ball covers about 5 of the 14 in this time, so it is still on its
        // way to the goal when the picture is checked.
        Seconds(0.4f);
        Assert.True(CameraController.Instance!.WatchesGoal);
        AssertSeen(ball.Transform);
        AssertSeen(goal);
    }

    /// <summary>
    /// Asks for a margin of a twentieth of the picture at each edge. It looks at the position only,
    /// so a thing hidden behind another still counts as seen.
    /// </summary>
    static void AssertSeen(Transform what)
    {
        var seen = Tumble.Drawing.Camera.Shown!.ToViewport(what.Position);
        Assert.True(seen is { X: > 0.05f and < 0.95f, Y: > 0.05f and < 0.95f }, $"{what.Object.Name} is at {seen}");
    }

    [Fact]
    public void However_he_falls_his_head_stays_over_the_ground()
    {
        LoadMain();
        var figure = Find.First<RunsAfterBall>()!;
        // Switched off so that the component does not interfere while the test plays the clips
        // itself.
        figure.Enabled = false;
        var (mishaps, clips) = (figure.Get<Mishaps>()!, figure.Get<Tumble.Animation.ClipPlayer>()!);
        var head = figure.Object.Below("Pelvis/Chest/Skull")!.Get<Tumble.Drawing.MeshRenderer>()!;
        foreach (var mishap in mishaps.landings.Concat(mishaps.misses))
        {
            clips.Play(mishap.clip);
            float lowest = float.MaxValue;
            // Samples the lower edge of the head's bounds in each frame of the clip, measured from
            // the figure's own height, and keeps the lowest. A dip of up to 0.1 is allowed.
            for (float end = Clock.Now + clips[mishap.clip]!.Length; Clock.Now < end; Frames(1))
                lowest = MathF.Min(lowest, head.Bounds.Min.Y - figure.Transform.Position.Y);
            Assert.True(lowest > -0.1f, $"{mishap.clip}: {lowest:0.00} m");
        }
    }

    [Fact]
    public void Once_his_ball_has_bounced_one_sees_his_face()
    {
        Prefs.SetInt("attemptsCounter", 3);
        LoadMain();
        var face = Find.First<RunsAfterBall>()!.Object.Below("Pelvis/Chest/Skull")!.Transform;
        PreGameplayBoard.Instance!.PreButtonAction(0);
        WaitFor(() => Find.First<BallSelection>()!.Kicked is { HasLanded: true }, "the first bounce");
        // `looks` counts the samples in which his face should be seen, `seen` those in which it
        // is.
        int looks = 0, seen = 0;
        for (; !GameManager.win && !GameRun.Now.IsOver; Frames(10))
        {
            // While the camera watches a goal his face is not expected, so the sample does not
            // count. `continue` still steps ten frames, as they stand in the loop's header.
            if (CameraController.Instance!.WatchesGoal)
                continue;
            looks++;
            var eye = Tumble.Drawing.Camera.Shown!;
            var at = eye.ToViewport(face.Position);
            // A positive dot product means that the face is turned less than 90 degrees away from
            // the camera, so the back of his head does not count.
            if (at is { X: > 0.05f and < 0.95f, Y: > 0.05f and < 0.95f } && System.Numerics.Vector3.Dot(face.Forward, eye.Transform.Position - face.Position) > 0)
                seen++;
        }
        // Four looks out of five are enough: of 50, at least 40.
        Assert.InRange(seen, looks * 0.8f, looks);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Each_thing_in_the_street_has_room_for_him_to_run_into_it(int level)
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", level);
        LoadMain();
        // Collects names and places rather than a count, so a failure tells which things stand too
        // tight.
        var without = Find.All<Obstacle>().FindAll(static thing => !InHisWay.HasRoom(thing)).ConvertAll(static thing => $"{thing.Name} {thing.Transform.Position}");
        // Without this check a street with no obstacles would pass.
        Assert.NotEmpty(Find.All<Obstacle>());
        Assert.Empty(without);
    }

    [Fact]
    public void Who_gives_up_in_flight_comes_down_on_his_ball()
    {
        Prefs.SetInt("attemptsCounter", 3);
        LoadMain();
        var hero = Find.First<RunsAfterBall>()!.Transform;
        PreGameplayBoard.Instance!.PreButtonAction(0);
        WaitFor(() => Played.Current is { Position.Z: > 40 }, "the football's flight");
        Played.Current!.End(RunEnding.GivenUp);
        Seconds(6);
        // Two either way of -19, the height at which the goal test lays its ball, so he has
        // neither stayed in the air nor fallen through.
        Assert.InRange(hero.Position.Y, -21, -17);
    }

    [Theory]
    [InlineData(77, "Only 50% to go!")]
    [InlineData(163, "Only 11% to go!")]
    [InlineData(243, "8 m too far!")]
    public void For_who_missed_the_next_of_several_goals_counts(int metres, string title)
    {
        LoadMain();
        GameManager.Instance!.StartGameplay();
        // Set between start and end, because the title comes from the distance that the run holds
        // as it ends.
        GameRun.Now.Metres = metres;
        GameManager.Instance.EndGameplay();
        Assert.Equal(title, ResultScreenManager.Instance!.titleTxt!.Text);
    }

    /// <summary>However many he has: what he has won by then asks for as many.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Also_in_later_rounds_an_upgrade_makes_his_kick_stronger(int street)
    {
        Prefs.SetInt("TotalLoopCount", 1);
        Prefs.SetInt("currentSelectedLevelPrefsID", street);
        Prefs.SetInt($"handicap{street}", 150);
        LoadMain();
        var launch = LevelUpgrades.Ins!;
        // Compares a single step, strictly, so a curve that has levelled off by 185 would fail.
        Assert.True(launch.GetStartingVelocity(186).Z > launch.GetStartingVelocity(185).Z);
    }

    [Fact]
    public void The_last_streets_goal_stands_in_all_its_places_again_in_each_pass()
    {
        // Starts in the third street with the goal at variant 2, its last place.
        foreach (var (key, value) in new[] { ("currentSelectedLevelPrefsID", 3), ("currentVariantID_3", 2), ("unlockedVariantID_3", 2), ("AttemptsPerLevel", 4) })
            Prefs.SetInt(key, value);
        LoadMain();
        GameManager.Instance!.StartGameplay();
        // Marks the goal as reached without a kick, so that taking the reward completes the pass.
        GameRun.Now.Mark(GameRun.Goals.Gate, true);
        GameManager.Instance.EndGameplay();
        ResultScreenManager.Instance!.ButtonGet();
        Seconds(1);
        // The pass counts as one loop, and the variant, the unlocked variant and the attempts all
        // begin at 0 again.
        Assert.Equal((1, 0, 0, 0), (Prefs.GetInt("TotalLoopCount"), Prefs.GetInt("currentVariantID_3"), Prefs.GetInt("unlockedVariantID_3"), Prefs.GetInt("AttemptsPerLevel")));
    }

    [Fact]
    public void The_camera_stays_behind_for_an_event_and_then_catches_up()
    {
        var ball = NewBox("Ball", default, new(1), mass: 1);
        // Kinematic, so that it stays where the test puts it instead of falling.
        ball.Get<Tumble.Physics.Body>()!.IsKinematic = true;
        var eye = New<CameraController>();
        eye.target = ball.Transform;
        Seconds(2);
        New<CameraTrigger>(zone => (zone.showEventMode, zone.eventModeDuration) = (true, 1)).CallEvent();
        ball.Transform.Position = new(0, 0, 50);
        // Still within the event's one second, so the eye must be near its old place although the
        // ball is already at 50.
        Seconds(0.9f);
        Assert.InRange(eye.Transform.Position.Z, -5, 1);
        Seconds(4);
        // Caught up again, which here means 3 to 5 behind the ball.
        Assert.InRange(eye.Transform.Position.Z, 45, 47);
    }

    [Fact]
    public void A_ball_that_missed_is_seen_above_the_result_past_what_stands_before_it()
    {
        var ball = NewBox("Ball", new(0, 1, 50), new(0.7f), mass: 1);
        ball.Get<Tumble.Physics.Body>()!.IsKinematic = true;
        // Stands 2 before the ball and reaches from the ground to a height of 2, so a low view
        // from behind would be blocked.
        NewBox("Barrel", new(0, 1, 48), new(1, 2, 1));
        var eye = New<CameraController>();
        var picture = eye.Object.Add<Tumble.Drawing.Camera>();
        eye.target = ball.Transform;
        // Set by hand, since the camera takes its view for the result from the stage of the run.
        GameRun.Now.Stage = GameRun.Stages.Over;
        Seconds(3);
        var seen = picture.ToViewport(ball.Transform.Position);
        Assert.InRange(seen.X, 0.4f, 0.6f);
        Assert.InRange(seen.Y, 0.62f, 0.9f);   // the result lifts the whole picture further
        var way = ball.Transform.Position - picture.Transform.Position;
        // The first thing on the line from the eye to the ball must be the ball itself, which
        // rules out the barrel in between.
        Assert.True(Tumble.Physics.PhysicsWorld.Raycast(picture.Transform.Position, way, out var first) && first.Object == ball);
    }
}
