/*
 * Has lines of given angles driven over in the missions and checks which of them win. Drive stores
 * mission and variant, loads the game, hands the line to LineFinger and plays one run. The last
 * test dictates nothing and keeps one player through all its runs, so that it can learn from them.
 */
using Hurtle.Modes.LiveOps;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.LiveOps;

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
        // A win moves the stored mission on, while after a miss it is still the one set above.
        return Prefs.GetInt("lomi") != mission;
    }

    /// <summary>
    /// Even(3) gives 0, 3, 6 and so on up to 21, a ramp that steepens piece by piece; All repeats
    /// one angle.
    /// </summary>
    static float[] Even(float step, int pieces = 8) => [.. Enumerable.Range(0, pieces).Select(i => i * step)];
    static float[] All(float angle, int pieces = 8) => [.. Enumerable.Repeat(angle, pieces)];

    public static TheoryData<int, int, bool, float[]> Lines => new()
    {
        { 0, 0, true, Even(3) }, { 0, 0, false, All(0) }, { 0, 0, false, All(45) },   // the last stops the car on its ramp
        { 1, 0, true, All(0) }, { 1, 0, false, Even(3) },
        { 2, 0, true, [-5, -10, -15] },   // down on the trampoline
        { 2, 1, true, [.. All(0, 6), 25, 50] },
    };

    [Theory, MemberData(nameof(Lines))]
    public void The_drawn_line_decides_the_flight(int mission, int variant, bool wins, float[] line) =>
        Assert.Equal(wins, Drive(mission, variant, line));

    [Fact]
    public void Somebody_who_learns_from_his_misses_plays_all_missions_and_is_back_in_the_menu()
    {
        Prefs.SetInt("attemptsEndCounter", 5);
        Prefs.SetInt("attemptsCounter", 5);
        LoadMain();
        GameManager.Instance!.ButtonLiveOps();
        var player = new AutoPlayer();
        // Twelve runs are the limit, so a player who never gets through fails below instead of
        // playing on.
        while (GameManager.liveOps && player.Runs < 12)
            Play(player, 1);
        Assert.Equal(1, Prefs.GetInt("lovi"));
        Assert.True(CoinsManager.Instance!.CoinValue >= 2 * (500 + 900 + 1500));
    }
}
