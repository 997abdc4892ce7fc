/*
 * Checks the command line and the input scripts of runs without a player. Options.Parse turns
 * arguments into options or throws a FormatException. InputScript.Load reads one JSON object a
 * line into a Schedule, which works the pointer and the keys as the test advances it. The scripts
 * go through a temporary file that Dispose deletes.
 */
using System.Numerics;
using Hurtle.Desktop.Unattended;
using Tumble.Input;
using Tumble.Tests;
using Tumble.Time;

namespace Hurtle.Tests.Desktop;

public sealed class UnattendedTests : EngineTest
{
    readonly string file = Path.GetTempFileName();

    public override void Dispose()
    {
        File.Delete(file);
        base.Dispose();
    }

    [Fact]
    public void Options_are_read_and_any_that_needs_no_player_makes_an_unattended_run()
    {
        var options = Options.Parse(["Alvenor", "--lang", "de-DE", "--size", "270x480"]);
        // The scene wasn't given and falls back to Main.
        Assert.Equal(("Alvenor", "Main", "de-DE", (270, 480), false), (options.Build, options.Scene, options.Language, options.Size!.Value, options.IsUnattended));

        options = Options.Parse(["--shot", "1.5:menu.png", "--shot", "Crash+0.2:crash.png"]);
        // Before the plus stands an event, after it the seconds: "Crash+0.2" is 0.2 s after Crash.
        // A bare time leaves the event empty.
        Assert.Equal([new("", 1.5f, "menu.png"), new("Crash", 0.2f, "crash.png")], options.Shots);
        Assert.True(options.IsUnattended);

        options = Options.Parse(["--offline", "--date", "2031-02-03T04:05+01:00"]);
        // 04:05 at +01:00 is 03:05 in UTC. DateTimeOffset compares moments, so the differing
        // offsets don't matter.
        Assert.Equal((true, new DateTimeOffset(2031, 2, 3, 3, 5, 0, TimeSpan.Zero)), (options.Offline, options.Date));
        Assert.True(options.IsUnattended);
        // So it was the date that made the run above unattended.
        Assert.False(Options.Parse(["--offline"]).IsUnattended);

        Assert.True(Options.Parse(["--services"]).Headless, "A table needs no window");
    }

    /// <summary>
    /// The message must contain the first argument of each case. The last two are valid by
    /// themselves but can't go with --headless.
    /// </summary>
    [Theory]
    [InlineData("--sped")]
    [InlineData("--seed")]
    [InlineData("--seed", "one")]
    [InlineData("--size", "0x480")]
    [InlineData("--quality", "best")]
    [InlineData("--date", "tomorrow")]
    [InlineData("--shot", "soon:menu.png")]
    [InlineData("--shot", "3:menu.png", "--headless")]
    [InlineData("--demonstration", "folder", "--headless")]
    public void What_cant_be_read_is_told(params string[] typed) =>
        Assert.Contains(typed[0], Assert.Throws<FormatException>(() => Options.Parse(typed)).Message);

    [Fact]
    public void A_script_plays_a_player_by_time_and_by_events()
    {
        File.WriteAllText(file, """
            // a tap, and a key after each bang
            {"at":0.5,"do":"press","x":0.5,"y":0.25}
            {"at":0.6,"do":"release"}
            {"on":"Bang","after":0.1,"do":"key","key":"space"}
            """);
        var schedule = new Schedule();
        InputScript.Load(file, schedule);
        // At sixty frames a second this reaches the press at 0.5 s but not the release at 0.6 s,
        // which the next ten frames pass.
        Run(30);
        Assert.Equal((true, new Vector2(540, 480)), (Controls.PointerHeld, Controls.PointerPosition));
        Run(10);
        Assert.False(Controls.PointerHeld);

        Report.Write("Bang");
        // The key is due 0.1 s after the event, about six frames: not yet after three, but after
        // five more.
        Run(3);
        Assert.False(Controls.Held(Key.Space));
        Run(5);
        Assert.True(Controls.Held(Key.Space));

        void Run(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                Frames(1);
                schedule.Advance();
            }
            // One more frame, so that what the last Advance did has reached Controls before the
            // test looks.
            Frames(1);
        }
    }

    [Theory]
    [InlineData("""{"at":1,"do":"jump"}""")]
    [InlineData("""{"at":1}""")]
    [InlineData("""{"at":1,"do":"press","x":}""")]
    public void A_broken_line_of_a_script_is_named(string line)
    {
        File.WriteAllText(file, "\n" + line);
        Assert.Contains("line 2", Assert.Throws<FormatException>(() => InputScript.Load(file, new Schedule())).Message);
    }
}
