/*
 * Draws, undoes, saves and restores the ramp line on the tablet and reads the outcome from its
 * counter, where 3/8 means three pieces of eight. Open loads the game straight into the missions
 * with a saved line to bring back, and Draw pulls the pointer on from the line's end. A saved line
 * is a row of pieces parted by #, each with the X and Y of its start, its length and its angle,
 * where 270 is level.
 */
using System.Globalization;
using System.Numerics;
using Hurtle.Modes.LiveOps;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;

namespace Hurtle.Tests.Modes.LiveOps;

public class TabletTests : GameTest
{
    static LineCreator Tablet => LineCreator.Instance!;
    static string Counter => Tablet.chunksText!.Text;

    /// <summary>
    /// All of this has to be set before LoadMain, since the tablet takes up the saved line while
    /// the scene starts. The sixty frames let it settle.
    /// </summary>
    static void Open(string savedLine = "", int runs = 5)
    {
        Prefs.SetInt("attemptsCounter", runs);
        Prefs.SetInt("attemptsEndCounter", 5);
        Prefs.SetInt("mission_panel_first_time0", 5);   // he has read what it is about
        Prefs.SetString("SavedLastLines", savedLine);
        LineCreator.RevertLastLinesAndCreateIt = true;   // as after a missed run
        GameManager.liveOps = true;
        LoadMain();
        Frames(60);
    }

    /// <summary>Draws so far to the right, from the line's end.</summary>
    static void Draw(float units)
    {
        var start = new Vector2(Tablet.handPointer.Position.X, Tablet.handPointer.Position.Y);
        Controls.MovePointer(start);
        Controls.SetPointer(true);
        Frames(2);
        // Ten units a frame, so that the line can grow under the finger; a single move would reach
        // the tablet as one jump.
        for (float way = 0; way <= units; way += 10)
        {
            Controls.MovePointer(start + new Vector2(way, 0));
            Frames(1);
        }
        Controls.SetPointer(false);
        Frames(2);
    }

    [Fact]
    public void A_piece_lies_once_it_was_pulled_to_its_full_length_and_there_are_eight()
    {
        Open();
        // A piece is 105 long: 80 falls short of one, 240 holds two with 30 left over, and 1200
        // would hold eleven but is cut off at eight in all.
        Draw(80);
        Assert.Equal(("0/8", false), (Counter, Tablet.canStartGame));
        Draw(240);
        Assert.Equal(("2/8", true), (Counter, Tablet.canStartGame));
        Draw(1200);
        Assert.Equal("8/8", Counter);
        Tablet.Undo();
        Assert.Equal("7/8", Counter);
        Draw(120);
        Assert.Equal("8/8", Counter);
        Tablet.ResetLine();
        Assert.Equal(("0/8", false), (Counter, Tablet.canStartGame));
    }

    [Theory, InlineData(1, 0, false), InlineData(2, 11, true)]
    public void From_the_third_run_on_films_give_more_pieces_up_to_twenty(int runs, int given, bool isOffered)
    {
        Prefs.SetInt("VideoChunkCount", given);
        Open(runs: runs);
        var key = Tablet.videoButtonParent!;
        Assert.Equal(isOffered, key.ActiveInTree);
        Tablet.TabletChunkVideoSucces();
        // A film adds one piece to the eight and those given before: 8 + 0 + 1 = 9, and 8 + 11 + 1
        // = 20. At twenty the key goes away.
        Assert.Equal(($"0/{given + 9}", false), (Counter, key.ActiveSelf));
    }

    /// <summary>
    /// Reading stops at the first piece that can't be used, here one without an angle or one
    /// starting at 1e99, and even a good piece behind it is dropped. In the first line the second
    /// piece rises by 10.5 degrees, so it ends at 105 + 105 * cos 10.5 = 208.2 and 105 * sin 10.5 =
    /// 19.1, where the third begins.
    /// </summary>
    [Theory]
    [InlineData("0;0;105;270#105;0;105;280,5#208,2;19,1;105;290", "3/8")]   // written where a comma parts the decimals
    [InlineData("0;0;105;270#105;0;105", "1/8")]
    [InlineData("0;0;105;270#1e99;0;105;270#210;0;105;270", "1/8")]
    [InlineData("nothing", "0/8")]
    public void The_last_line_comes_back_as_far_as_it_can_be_read(string saved, string counter)
    {
        Open(saved);
        Assert.Equal(counter, Counter);
    }

    [Fact]
    public void The_first_mission_shows_a_line_to_follow_which_can_be_taken_over()
    {
        Open();
        Assert.True(Tablet.tutorialRamp!.ActiveSelf);
        Tablet.RevertDefaultLines();
        Assert.Equal(("8/8", true), (Counter, Tablet.canStartGame));
        Assert.All(LineCreator.SavedLastLines.Split('#'), piece => Assert.Equal("105", piece.Split(';')[2]));
    }

    [Fact]
    public void A_line_is_kept_in_the_language_of_the_device_and_read_in_any()
    {
        Open("0;0;105;270#105;0;105;280.25");
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        Tablet.SaveLines();
        // Put back before the line is opened again, so a decimal comma is read under a culture
        // that writes a point, as the second save shows.
        CultureInfo.CurrentCulture = before;
        Assert.Equal("0;0;105;270#105;0;105;280,25", LineCreator.SavedLastLines);
        Open(LineCreator.SavedLastLines);
        Tablet.SaveLines();
        Assert.Equal("0;0;105;270#105;0;105;280.25", LineCreator.SavedLastLines);
    }

    [Fact]
    public void Who_leaves_after_a_miss_finds_his_line_and_its_ramp_when_he_comes_again()
    {
        Open("0;0;105;270#105;0;105;280");
        Tablet.SaveLines();
        GameManager.Instance!.ButtonExitLiveOps(playButtonSound: true);
        Frames(60);
        GameManager.Instance!.ButtonLiveOps();
        Frames(60);
        Assert.Equal(("2/8", true), (Counter, Tablet.canStartGame));
        var ramp = Find.First<DrawedRampController>()!.Object;
        Assert.True(ramp.Children[0].ActiveSelf);
        // The angle 280 is ten above the level 270, and a rise turns the ramp by -10 about X,
        // which reads as 350.
        Assert.Equal(350, ramp.Children[0].Transform.Euler.X, 0.5f);   // the nose rises by ten degrees
    }
}
