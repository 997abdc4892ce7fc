/*
 * Checks the treatment that a player can win: spots on a patient are worked on with the pointer
 * until they are done or his patience ends, and coins are paid for the share reached. The
 * constructor listens to `Report.Written` and keeps what the checks need in `told`, `progress` and
 * `isCheered`. Tests in the main game call `Open`, then let an `AutoPlayer` act, through `Treat`
 * or a wait of their own. The showroom scenes are played by the test itself, and the last tests
 * build single components by hand.
 */
using Hurtle.Modes.Doctor;
using Tumble.Animation;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Doctor;

public class TreatmentTests : GameTest
{
    protected override string Build => "Elmquay";

    readonly List<string> told = [];
    float progress;
    bool isCheered;

    /// <summary>
    /// Values are read by place and type: the second of "Treatment" must be a float and the third
    /// of "Payout" a bool. If a report changes its order, the casts here fail.
    /// </summary>
    public TreatmentTests() => Report.Written += (what, values) =>
    {
        told.Add(what);
        if (what == "Treatment")
            progress = (float)values[1].Value!;
        if (what == "Payout")
            isCheered = (bool)values[2].Value!;
    };

    /// <summary>Gives him a lollipop.</summary>
    static void Open(int level)
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", level);
        Prefs.SetInt("attemptsCounter", 9);
        LoadMain();
        MiniGameManager.Instance!.OpenMinigame();
        // Waits for both the game and its board, since the player needs a tool key to press.
        WaitFor(() => Find.First<MiniGameBase>() is not null && PreGameplayBoard.Instance!.isShown, "the patient");
    }

    /// <summary>Up to the menu after the result.</summary>
    static void Treat(AutoPlayer player) => WaitFor(() =>
    {
        player.BeforeFrame();
        return !GameManager.liveOps && GameManager.Instance is { CanStartGameplay: true };
    }, "the menu", seconds: 80);

    sealed class Lazy(int spots) : PlayStyle
    {
        /// <summary>
        /// Also holds while there is no treatment, so the rest of the game is played as usual.
        /// Within one it lets go for good once `spots` are done.
        /// </summary>
        public override bool Holds() => MiniGameBase.Instance is not { } game || game.allMiniGameTargets.Count(t => t.done) < spots;
    }

    /// <summary>Times the plain sum that the key pays which players press.</summary>
    const int GreenKey = 3;

    /// <summary>
    /// The last two rows play a later round, in which the same levels have more spots: 10 instead
    /// of 6, and 6 instead of 3.
    /// </summary>
    [Theory, InlineData(1, 6), InlineData(2, 3), InlineData(3, 6), InlineData(4, 2), InlineData(1, 10, 1), InlineData(2, 6, 1)]
    public void Whoever_goes_from_spot_to_spot_mends_him_and_is_paid(int level, int spots, int rounds = 0)
    {
        Prefs.SetInt("TotalLoopCount", rounds);
        Open(level);
        uint before = CoinsManager.Instance!.Coins;
        Treat(new AutoPlayer());
        Assert.Equal((spots, 1f, 1, true), (told.Count(t => t == "Mended"), progress, told.Count(t => t == "Payout"), isCheered));
        // Dividing by the progress and the key's factor leads back to the plain sum for a whole
        // treatment: 15000 coins at progress 1 give 5000, and so do 7500 at 0.5. The coins are
        // unsigned, so a loss would wrap to a huge number and fail as well.
        Assert.InRange((CoinsManager.Instance!.Coins - before) / progress / GreenKey, 4000, 7000);
        Assert.False(GameManager.liveOps);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Whoever_stops_after_the_first_spot_loses_his_patience_and_is_paid_for_that(int level)
    {
        Open(level);
        uint before = CoinsManager.Instance!.Coins;
        Treat(new AutoPlayer(new Lazy(spots: 1)));
        // Neither nothing nor the whole: one spot is mended and the rest is left.
        Assert.InRange(progress, 0.1f, 0.9f);
        Assert.Equal((1, false), (told.Count(t => t == "Payout"), isCheered));
        Assert.InRange((CoinsManager.Instance!.Coins - before) / progress / GreenKey, 4000, 7000);   // his share of the whole
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_ends_a_treatment_is_paid_for_what_is_mended(bool byEscape)
    {
        Open(1);
        uint before = CoinsManager.Instance!.Coins;
        var player = new AutoPlayer();
        WaitFor(() =>
        {
            player.BeforeFrame();
            return told.Contains("Mended");
        }, "the first spot");
        // The player may still be holding at this moment, and a held pointer would disturb the
        // skipping.
        Controls.SetPointer(false);
        for (int i = 0; i < 2; i++)   // the second press of a hasty player does nothing
        {
            Seconds(0.6f);
            if (byEscape)
                Controls.SetKey(Key.Escape, true);
            else
                Find.All<Tumble.UI.Button>().First(static b => b.Name == "Skip" && b.Object.ActiveInTree).Click();
            // The key has to stay down for a frame to be noticed, and its release makes the next
            // round a new press.
            Frames(1);
            Controls.SetKey(Key.Escape, false);
        }
        Treat(player);
        // One treatment and one payout, although it was ended twice.
        Assert.Equal((1, 1, false), (told.Count(t => t == "Treatment"), told.Count(t => t == "Payout"), isCheered));
        Assert.InRange((CoinsManager.Instance!.Coins - before) / progress / GreenKey, 4000, 7000);
        // The player goes on to another run, which shows that ending early has not left the game
        // stuck.
        WaitFor(() =>
        {
            player.BeforeFrame();
            return GameManager.inGameplay;
        }, "the next run");
    }

    [Fact]
    public void Whoever_is_gone_before_the_page_comes_is_paid_for_the_treatment()
    {
        Open(1);
        var player = new AutoPlayer();
        WaitFor(() =>
        {
            player.BeforeFrame();
            return told.Contains("Treatment");
        }, "the last spot", seconds: 80);
        // One frame after the end nothing has been paid yet, but the sum must already be noted in
        // `Owed`, so that it outlasts a player who leaves now. It is the plain sum, without the
        // key's factor.
        Frames(1);
        Assert.DoesNotContain("Payout", told);
        Assert.InRange(CoinsManager.Owed, 4000, 7000);
    }

    [Theory, InlineData("wash", 6), InlineData("sleeper", 2), InlineData("tattoo", 10)]
    public void Treatments_outside_the_shop_are_won_too(string scene, int spots)
    {
        Scenes.Load("showroom/" + scene);
        Seconds(0.7f);
        var game = Find.First<MiniGameBase>()!;
        WaitFor(() =>
        {
            // The test plays without an `AutoPlayer` here: it asks the game for the next point and
            // holds the pointer there. Where there is no point, the pointer is let go.
            game.Leads(new PlayStyle(), out var point);
            if (point is { } there)
                Controls.MovePointer(there);
            Controls.SetPointer(point.HasValue);
            return game.isEndGame;
        }, "the end");
        Assert.Equal((spots, true), (game.allMiniGameTargets.Count(t => t.done), game.isWin));
    }

    [Fact]
    public void A_treat_that_he_flies_through_is_there_for_his_next_treatment()
    {
        Prefs.SetInt("attemptsCounter", 9);
        LoadMain();
        // Moved into the path of the flight, so that he meets it long before the 40 at which the
        // wait ends.
        Find.First<UnlockHitCrate>()!.Transform.Position = new(0, 6, 12);
        var player = new AutoPlayer();
        WaitFor(() =>
        {
            player.BeforeFrame();
            return Played.Current is { Position.Z: > 40 };
        }, "the flight");
        Assert.True(PreGameplayBoard.Instance!.IsButtonUnlocked(1));
        // Loads the main scene again, so the treat has to outlast the change of scene. Key 2 must
        // still look locked, as only one was found.
        Open(1);
        Assert.True(PreGameplayBoard.Instance!.IsButtonUnlockedVisually(1));
        Assert.False(PreGameplayBoard.Instance.IsButtonUnlockedVisually(2));
    }

    [Fact]
    public void A_spot_whose_clip_followed_the_treatment_goes_once_that_is_over()
    {
        var spot = New<DoctorMiniGameTarget>(spot => (spot.animByProgress, spot.disableAfterAnimationEnd) = (true, true));
        var player = spot.Object.Add<ClipPlayer>();
        // The curve leads from 0 to 10 as the progress goes from 0 to 1, so half the progress puts
        // the spot at 5.
        player.clips = [new Clip("Anim", new ClipTrack { keyed = Keyed.Position, x = Tumble.Maths.Curve.Linear(0, 0, 1, 10) })];
        spot.anims = [player];
        spot.BeginAnimations(1);
        spot.progress = 0.5f;
        Frames(2);
        Assert.Equal(5, spot.Transform.LocalPosition.X, 0.01f);
        spot.progress = 1;
        spot.PlayFinishAnimations();
        Frames(5);
        // The spot is gone, but it went from the clip's last place and did not jump back before.
        Assert.Equal((false, 10), (spot.Object.ActiveSelf, spot.Transform.LocalPosition.X));
    }

    [Theory, InlineData(0, 1.5f), InlineData(1, 2)]
    public void The_chosen_tool_is_shown_alone_and_the_camera_makes_room_for_it(int key, float zoom)
    {
        var tools = new[] { new SceneObject("Hammer"), new SceneObject("Saw") };
        New<SelectedToolHandler>(handler =>
        {
            (handler.tools0Container, handler.tools1Container) = ([tools[0]], [tools[1]]);
            handler.configs = [new() { index = 0, startZoomOut = 1.5f, endZoomOut = 1 }, new() { index = 1, startZoomOut = 2, endZoomOut = 1 }];
        });
        // With `startLevelOnButtonDown` off the key only chooses the tool and starts no level.
        New<PreGameplayBoard>(board => board.startLevelOnButtonDown = false).PreButtonAction(key);
        // The zoom takes the tool's start value at once. Both tools end at 1, which is reached
        // within the 1.1 seconds.
        Assert.Equal((key == 0, key == 1, zoom), (tools[0].ActiveSelf, tools[1].ActiveSelf, CameraMove.ZoomOut));
        Seconds(1.1f);
        Assert.Equal(1, CameraMove.ZoomOut);
    }
}
