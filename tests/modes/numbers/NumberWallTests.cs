/*
 * Checks the walls of numbers, from the arithmetic and the sign of a single MathActionParams to
 * the sum that a driven car collects. The driving tests begin with HoldToRace, which leaves the
 * pointer pressed at AutoPlayer.Thumb, and steer by moving it from there. What happens on the way
 * is read from Report.Written, from events of the car or from the scene.
 */
using System.Numerics;
using Hurtle.Modes.Numbers;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Modes.Numbers;

public class NumberWallTests : GameTest
{
    protected override string Build => "Dunmarra";

    /// <summary>
    /// The edge cases: 5 - 8 stops at 0, 7 / 2 = 3.5 becomes 4, and three times int.MaxValue stays
    /// at int.MaxValue instead of overflowing.
    /// </summary>
    [Theory]
    [InlineData(MathActionEnum.add, 12, 5, 17, "+12")]
    [InlineData(MathActionEnum.subtract, 8, 5, 0, "-8")]
    [InlineData(MathActionEnum.multiply, 3, 7, 21, "x3")]
    [InlineData(MathActionEnum.divide, 2, 7, 4, "÷2")]
    [InlineData(MathActionEnum.divide, 2, 5, 2, "÷2")]   // halves go to the even number
    [InlineData(MathActionEnum.multiply, 3, int.MaxValue, int.MaxValue, "x3")]
    public void A_wall_does_what_its_sign_says(MathActionEnum action, int value, int before, int after, string sign)
    {
        var wall = new MathActionParams(action, value);
        Assert.Equal((after, sign), (wall.After(before), $"{wall}"));
    }

    [Fact]
    public void The_first_row_only_adds()
    {
        // Walls are drawn by chance, hence forty of them. Another action than add is turned into
        // 0, which lies outside 5 to 20, so one assertion checks both action and value.
        for (int i = 0; i < 40; i++)
            Assert.InRange(new MathActionParams(isFirstRow: true) is { mathAction: MathActionEnum.add } wall ? wall.mathValue : 0, 5, 20);
    }

    [Fact]
    public void The_next_level_has_walls_of_its_own_or_no_sum()
    {
        Prefs.SetInt("attemptsCounter", 9);
        LoadMain();
        Assert.Equal("0", Sum());
        LevelSelectController.Instance!.ButtonLevel(1);
        WaitFor(() => !MathMultiplierController.IsInstanceNotNull && GameManager.Instance!.CanStartGameplay, "the sling");
        // The level chosen has no MathMultiplierController, so the indicator must be empty and not
        // keep the 0 of the level before.
        Assert.Equal("", Sum());

        static string Sum() => Find.First<MathMultiplierIndicator>(inactiveToo: true)!.Get<UiText>()!.Text;
    }

    static void HoldToRace()
    {
        LoadMain();
        Controls.MovePointer(AutoPlayer.Thumb);
        // A run before this one may have left the pointer down. It is released first, so that the
        // later SetPointer(true) counts as a new press.
        Controls.SetPointer(false);
        Seconds(2);   // until the key that starts is in its place
        Controls.SetPointer(true);
        WaitFor(() => GameManager.inGameplay, "the run", seconds: 2);
    }

    /// <summary>The sum of a run for which the screen is held and drawn to one side.</summary>
    int Drive(float side)
    {
        HoldToRace();
        int rows = 0, sum = 0;
        // Counts the rows passed and keeps the sum reported with the latest, so after five rows it
        // holds the result of the drive.
        void Hear(string what, ReadOnlySpan<(string Name, object? Value)> values)
        {
            if (what == "NumberWall")
                (rows, sum) = (rows + 1, (int)values[1].Value!);
        }
        Report.Written += Hear;
        for (int frame = 0; frame < 60 * 20 && rows < 5; frame++)
        {
            // The finger moves 8 further with each of the first 40 frames, up to 312, and then
            // rests there. The loop gives up after 1200 frames, 20 seconds at 60 a second.
            if (frame < 40)
                Controls.MovePointer(AutoPlayer.Thumb + new Vector2(side * frame * 8, 0));
            Frames(1);
        }
        // Taken off again, as Drive runs several times in one test and each call adds a handler of
        // its own.
        Report.Written -= Hear;
        Assert.Equal(5, rows);
        return sum;
    }

    [Fact]
    public void Two_ways_through_the_walls_make_two_sums()
    {
        // Seeding alike before each drive gives the same walls, so that the side steered to is all
        // that differs.
        Tumble.Maths.Dice.Seed(4);
        int left = Drive(-1);
        Tumble.Maths.Dice.Seed(4);
        Assert.NotEqual(left, Drive(1));

        Tumble.Maths.Dice.Seed(4);
        CameraMirrorController.CameraMirrorVerticalEnabled = true;
        Assert.Equal(left, Drive(1));   // what is left there lies on the right of the picture
    }

    [Fact]
    public void The_picture_stays_upright_as_he_steers_aside()
    {
        HoldToRace();
        WaitFor(() => Played.Current!.Position.Z > -140, "the walls");
        for (int frame = 0; frame < 60; frame++)
        {
            Controls.MovePointer(AutoPlayer.Thumb + new Vector2(frame * 8, 0));
            Frames(1);
            // A camera without roll has a level Right vector, so its Y has to stay near 0 while
            // the finger goes up to 472 aside.
            Assert.Equal(0, CameraMove.Instance!.Transform.Right.Y, 0.01f);
        }
    }

    [Fact]
    public void What_was_counted_falls_out_at_the_first_hit_and_comes_to_lie()
    {
        HoldToRace();
        bool hit = false;
        RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent += () => hit = true;
        WaitFor(() => hit, "the hit", seconds: 30);
        // Taking the texts under Side0 alone counts each block once, however many sides carry its
        // sign. Their order has to match the order in which the walls were taken.
        var blocks = Find.All<WorldText>().Where(text => text.Object.Parent!.Name == "Side0").Select(text => (text.Text, text.Transform)).ToArray();
        Assert.Equal(MathMultiplierController.Instance!.Taken.Select(action => $"{action}"), blocks.Select(block => block.Text));

        Seconds(12);
        // Two looks half a second apart: a block that has moved less than 0.05 between them is
        // lying still.
        var before = Array.ConvertAll(blocks, block => block.Transform.Position);
        Seconds(0.5f);
        int still = blocks.Where((block, i) => Vector3.Distance(block.Transform.Position, before[i]) < 0.05f).Count();
        Assert.True(still >= 3, $"{still} of {blocks.Length} lie still");   // some may fall into the sea
    }

    [Fact]
    public void A_simulated_player_keeps_his_finger_while_time_stands_still()
    {
        HoldToRace();
        // With a scale of 0 no time passes between frames. A division by that time would give
        // infinity or NaN, which the check for a finite X would catch.
        Clock.Scale = 0;
        Frames(3);
        Assert.True(Find.First<LaneSteering>()!.Leads(new PlayStyle(), out var finger));
        Assert.True(float.IsFinite(finger!.Value.X));
    }

    [Fact]
    public void A_short_pull_of_the_sling_is_completed()
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", 2);
        Prefs.SetInt("attemptsCounter", 9);   // nobody comes here before the lessons of the first runs are over
        int power = 0;
        float speed = 0;
        Report.Written += (what, values) =>
        {
            // The speed is read inside the report, at the moment of the shot, before flight can
            // change it.
            if (what == "SlingShot")
                (power, speed) = ((int)values[0].Value!, RearWheelDrive.Velocity.Z);
        };
        HoldToRace();
        Seconds(0.5f);
        Controls.MovePointer(AutoPlayer.Thumb - new Vector2(0, 60));
        Seconds(0.3f);
        Controls.SetPointer(false);
        WaitFor(() => power > 0, "the shot", seconds: 3);
        // The finger was drawn back by just 60, yet the shot goes off with full power.
        Assert.Equal(100, power);
        Assert.Equal(15, speed, 0.01f);
        WaitFor(() => Played.Current is RearWheelDrive { afterJump: true }, "the jump");
    }
}
