/*
 * Stores a mission and variant, opens the live-ops mode, dictates a line of eight numbers in place
 * of a finger's and lets an automatic player make one run. Missions 0 and 1 get the same two lines
 * and must judge them the other way round, so a line that wins everywhere would fail here.
 */
using Hurtle.Modes.LiveOps;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests;

public class DrawnRampTests : GameTest
{
    /// <summary>Lets somebody draw that line in that mission and drive over it; tells whether he has won, once he is back.</summary>
    static bool Drive(int mission, int variant, params float[] line)
    {
        Prefs.SetInt("lomi", mission);
        Prefs.SetInt("lovi", variant);
        Prefs.SetInt("attemptsEndCounter", 5);
        Prefs.SetInt("attemptsCounter", 5);
        LoadMain();
        GameManager.Instance!.ButtonLiveOps();
        LineFinger.Dictated = line;
        Play(new AutoPlayer(), 1);
        // The game moves "lomi" on after a win, so a number that differs from the one stored above
        // means he has won.
        return Prefs.GetInt("lomi") != mission;
    }

    public static TheoryData<int, int, bool, float[]> Lines => new()
    {
        { 0, 0, true, [0, 3, 6, 9, 12, 15, 18, 21] },
        { 0, 0, false, [0, 0, 0, 0, 0, 0, 0, 0] },
        { 1, 0, true, [0, 0, 0, 0, 0, 0, 0, 0] },
        { 1, 0, false, [0, 3, 6, 9, 12, 15, 18, 21] },
    };

    [Theory, MemberData(nameof(Lines))]
    public void The_drawn_line_decides_the_flight(int mission, int variant, bool wins, float[] line) =>
        Assert.Equal(wins, Drive(mission, variant, line));
}
