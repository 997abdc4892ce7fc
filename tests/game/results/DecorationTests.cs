/*
 * Checks the moving decorations of the result pages: rows of variants, confetti, shots,
 * certificates, the notice after all levels, and the train and mixer that set a multiplier. Each
 * test builds its widget with NewWidget, which takes a callback to fill in the fields, then starts
 * it and lets time pass. What matters is mostly the state before and after, so two helpers serve
 * several tests: NewRise makes a movement whose end is easy to see, and Marks writes a row as a
 * string of x and -.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Results;

/// <summary>What siblings put on their result pages.</summary>
public class DecorationTests : GameTest
{
    /// <summary>Rises by 10 in half a second.</summary>
    static AnimatedObject NewRise() => NewWidget<AnimatedObject>(a => (a.animDuration, a.usePosition, a.yPositionCurveAdd) = (0.5f, true, Curve.Linear(0, 0, 0.5f, 10)));

    static string Marks<T>(IEnumerable<T> all, Predicate<T> isOn) => string.Concat(all.Select(one => isOn(one) ? 'x' : '-'));

    /// <summary>
    /// With an index, one mark fewer than the index stands at first and one more rises; done adds
    /// one to both. With a part, 0.5 of 4 gives two and then a third, and a full 1 goes no further
    /// than that.
    /// </summary>
    [Theory]
    [InlineData(3, false, 2, -1, "x--", "xx-")]
    [InlineData(3, true, 2, -1, "xx-", "xxx")]
    [InlineData(3, false, 0, -1, "---", "---")]
    [InlineData(3, false, 1, -1, "---", "x--")]
    [InlineData(4, false, -1, 0.5f, "xx--", "xxx-")]
    [InlineData(4, false, -1, 1, "xx--", "xxx-")]
    public void The_row_of_variants_shows_what_was_done_and_then_what_is_new(int count, bool isDone, int index, float part, string before, string after)
    {
        var bar = NewWidget<LevelVariantBar>(b => b.targetAnims = [.. Enumerable.Range(0, count).Select(_ => NewRise())]);
        // The type of the second argument picks the overload, and -1 as the part means that the
        // index is meant.
        if (part < 0)
            bar.Init(isDone, index);
        else
            bar.Init(isDone, part);
        Assert.Equal(before, Shown());
        bar.Show(0.1f);
        Seconds(1);
        Assert.Equal(after, Shown());

        // A mark counts as shown once it has risen nearly the full 10 of NewRise.
        string Shown() => Marks(bar.targetAnims, a => a.Transform.LocalPosition.Y > 9.9f);
    }

    [Fact]
    public void Confetti_rains_for_its_time_and_ends_by_itself()
    {
        var paper = NewWidget<Panel>();
        var window = NewWidget<Window_Confetti>(w => (w.pfConfetti, w.SPAWN_COUNT_MAX) = (paper, 50));
        ((RectTransform)window.Transform).SizeDelta = new Vector2(1000, 1000);
        // The paper hangs in the window as its pattern and must not be seen itself before the rain
        // starts.
        paper.Object.SetParent(window.Object);
        Assert.DoesNotContain(window.Object.Children, c => c.ActiveSelf);
        window.Show(1);
        Seconds(0.5f);
        Assert.Equal(50, window.Object.Children.Count(c => c.ActiveSelf));   // there are no more
        Seconds(6);
        // Nothing calls for an end here: the window has to put the pieces away and disable itself.
        Assert.Equal((0, false), (window.Object.Children.Count(c => c.ActiveSelf), window.Enabled));
    }

    [Fact]
    public void A_slot_is_marked_as_large_the_first_time_as_later()
    {
        var mark = NewWidget<UIRadarTarget>(m => m.icon = NewWidget<Panel>());
        mark.State(true);
        // The very first call must already give the full size, with no earlier state to start
        // from.
        Assert.Equal(mark.scaleUp, mark.icon!.Transform.LocalScale);
    }

    [Fact]
    public void Confetti_falls_beside_the_canvas_too_and_later_runs_go_as_without_it()
    {
        // The canvas is 1080 wide. A margin of 1080 on both sides adds two more widths, and so 40
        // pieces beside the 20.
        Assert.Equal((20, 0), Rain(margin: 0, out float next));
        Assert.Equal((20, 40), Rain(margin: 1080, out float nextInWideWindow));
        // Both rains start from the same seed, so an equal next number shows that the pieces
        // beside the canvas took none from the shared dice. Otherwise the width of the window
        // would change later runs.
        Assert.Equal(next, nextInWideWindow);

        static (int Within, int Beside) Rain(float margin, out float next)
        {
            Canvas.Margin = margin;
            Dice.Seed(3);
            var paper = NewWidget<Panel>();
            var window = NewWidget<Window_Confetti>(w => (w.pfConfetti, w.SPAWN_COUNT_MAX) = (paper, 20));
            ((RectTransform)window.Transform).SizeDelta = Canvas.Size;
            paper.Object.SetParent(window.Object);
            window.Show(1);
            Seconds(0.5f);
            // Drawn right after the rain, this number tells how far the dice have come.
            next = Dice.Real();
            // Half of 1080 is 540, so the key says whether a piece is on the canvas. A lookup
            // gives an empty group for a missing key, which makes the 0 of the first case.
            var pieces = window.Object.Children.Where(c => c.ActiveSelf).ToLookup(c => MathF.Abs(c.Transform.LocalPosition.X) <= 540);
            var fallen = (pieces[true].Count(), pieces[false].Count());
            EngineObject.Destroy(window.Object);
            return fallen;
        }
    }

    [Fact]
    public void Shots_are_fired_in_turn_and_go_aside()
    {
        var shots = NewWidget<ResultPageParticleController>(s =>
        {
            new SceneObject("Frame").SetParent(s.Object);   // fires nothing
            for (int i = 0; i < 2; i++)
                NewWidget<ParticleSystem>(p => p.Transform.LocalPosition = new Vector3(0, 7, 0), s.Object);
        });
        shots.Enable();
        // A set, so the count below tells how many different places were used and not how many
        // shots there were.
        var places = new HashSet<float>();
        for (int i = 0; i < 60; i++)
        {
            Seconds(0.5f);
            foreach (var system in shots.Object.AllInChildren<ParticleSystem>())
            {
                places.Add(system.Transform.LocalPosition.X);
                // Shots move sideways and keep the height of 7 they were given.
                Assert.Equal(7, system.Transform.LocalPosition.Y);
            }
        }
        // Even numbers from -10 to 10 allow eleven places; over 30 seconds more than five of them
        // must turn up.
        Assert.All(places, x => Assert.True(x % 2 == 0 && MathF.Abs(x) <= 10));
        Assert.True(places.Count > 5);
        shots.Disable();
        Assert.False(shots.Object.ActiveSelf);
    }

    /// <summary>
    /// After two passes the first mark is there from the start and the second is stamped while one
    /// watches. With none there is nothing to mark, and four is more than the three marks can tell,
    /// so the row stays empty.
    /// </summary>
    [Theory]
    [InlineData(0, "---", "---")]
    [InlineData(2, "x--", "xx-")]
    [InlineData(4, "---", "---")]
    public void A_certificate_has_a_mark_for_each_pass(int passes, string before, string after)
    {
        // Stored before the main scene is loaded, so that the scene starts with this number.
        Prefs.SetInt("TotalLoopCount", passes);
        LoadMain();
        var certificate = NewWidget<ResultPageCertyficat>(c =>
        {
            c.checkmarks = [.. Enumerable.Range(0, 3).Select(_ => NewWidget<Panel>())];
            c.stempelAnim = [.. Enumerable.Range(0, 3).Select(_ => NewRise())];
            c.container = new SceneObject("Container");
        });
        Assert.Equal(before, Shown());
        Seconds(2.2f);
        Assert.Equal(after, Shown());

        string Shown() => Marks(certificate.checkmarks, mark => mark.IsOn);
    }

    [Fact]
    public void Who_has_been_through_all_levels_hears_of_it_once()
    {
        LoadMain();
        // The number of levels is read from the loaded scene, so the test holds when levels are
        // added.
        int levels = LevelSelectController.Instance!.LevelParameters.Count;
        Prefs.SetInt("TotalLevelID", levels);
        // Loaded again so that the new number counts as the state at the start.
        LoadMain();
        var block = new SceneObject("Block");
        var notice = NewWidget<ResultScreenLoopNotif>(n => n.inputBlock = block);
        block.SetActive(false);
        // The event comes at the beginning and at the end of the board's animations; the notice
        // must wait for the end.
        notice.OnBoardAnimationsEvent(finish: false);
        Assert.False(block.ActiveSelf);
        notice.OnBoardAnimationsEvent(finish: true);
        Assert.True(block.ActiveSelf);
        notice.Hide();

        // One level further on, a notice that shows itself on start has to stay away.
        Prefs.SetInt("TotalLevelID", levels + 1);   // the next start of the game
        NewWidget<ResultScreenLoopNotif>(n => (n.showOnStart, n.inputBlock) = (true, block));
        Seconds(0.5f);
        Assert.False(block.ActiveSelf);
    }

    [Fact]
    public void A_train_loses_its_wagons_and_with_them_what_it_pays()
    {
        LoadMain();
        ResultScreenManager.Instance!.videoButtonAnim!.Show();
        // Filled in by the callback below, since the train needs the needle's object as its parent
        // and the needle needs the train.
        EndScreenTrainAnim train = null!;
        var factor = NewWidget<UiText>();
        var needle = NewWidget<MultiplierIndicator>(m =>
        {
            // The wagons stand 100 apart, from 0 back to -400, so they reach the edge at 450 one
            // after another. The barrier at 9999 is far beyond the train's goal of 1000.
            var edge = At(450);
            train = NewWidget<EndScreenTrainAnim>(t => (t.trainParent, t.multiplierTxt, t.fallTrigger, t.barrierTrigger, t.animPosition1) =
                (At(0), factor, edge, At(9999), new Vector3(1000, 0, 0)), m.Object);
            train.trainParent.Object.SetParent(train.Object);
            for (int i = 0; i < 5; i++)
                At(i * -100).Object.SetParent(train.trainParent.Object);
            m.endScreenTrainAnim = train;
        });
        needle.StartCounter(100);
        var seen = new List<string>();
        for (int i = 0; i < 600; i++)
        {
            Frames(1);
            // Writes down a text just when it changes, so the order of the factors is checked
            // without their timing.
            if (seen.Count == 0 || seen[^1] != factor.Text)
                seen.Add(factor.Text);
        }
        Assert.Equal(["x6", "x5", "x4", "x3", "x2"], seen);
        Assert.Equal((2, false), (needle.GetCurrentMultiplier(), train.allowLoopSound));

        static Transform At(float x)
        {
            var o = new SceneObject("Part");
            o.Transform.Position = new Vector3(x, 0, 0);
            return o.Transform;
        }
    }

    [Fact]
    public void A_mixer_runs_once_and_its_handle_says_what_it_pays()
    {
        int started = 0, stopped = 0;
        var needle = NewWidget<MultiplierIndicator>(m =>
        {
            (m.indicatorBlenderTrans, m.isInofflineEarnings) = (NewWidget<Panel>().Transform, true);
            m.BlenderStartEvent.Add(() => started++);
            m.BlenderStopEvent.Add(() => stopped++);
        });
        needle.StartCounter(100);
        // Caught at its best factor, the mixer has started and not yet stopped.
        WaitFor(() => needle.GetCurrentMultiplier() == 6, "the best factor");
        Assert.Equal((1, 0), (started, stopped));
        Seconds(10);
        // Left alone it runs out by itself and ends at the lowest factor of the run, 2, with the
        // handle near -900.
        Assert.Equal((1, 1, 2), (started, stopped, needle.GetCurrentMultiplier()));
        Assert.Equal(-900, needle.indicatorBlenderTrans!.LocalPosition.Y, 20f);
        // The mixer stands still already, so stopping the counter must not tell of a second stop.
        needle.StopCounter(playIndexAnim: true);
        Assert.Equal(1, stopped);
    }
}
