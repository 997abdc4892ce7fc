/*
 * Checks how a level adapts to a player's results in later rounds: where its goal stands, how many
 * upgrades a launch asks for, and what stands again after being knocked away. Progress is kept in
 * Prefs, so a test writes the values, loads the harbour, plays a run by setting its outcome, and
 * loads again to see what followed. Results show after that second load, not in the run itself.
 */
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Level;

/// <summary>What a level asks of who has won all levels before.</summary>
public class LaterRoundsTests : GameTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the counters are in place before the test loads
    /// anything.
    /// </summary>
    public LaterRoundsTests()
    {
        Prefs.SetInt("attemptsCounter", 30);   // nobody is taught any more
        Prefs.SetInt("attemptsEndCounter", 30);
    }

    /// <summary>Metres from the first round's place.</summary>
    static float Place => Find.First<TargetController>()!.target!.Position.Z;

    /// <summary>
    /// The preferences have to be written before LoadMain, which builds the level from them.
    /// </summary>
    static void LoadHarbour(int rounds)
    {
        Prefs.SetInt("TotalLoopCount", rounds);
        Prefs.SetInt("currentSelectedLevelPrefsID", 1);
        CoinsManager.Settle();
        LevelSelectController.Owed = Opening.Nothing;   // also after a win
        LoadMain();
    }

    /// <param name="how">"won", "short", or "over" if he comes to rest 60 m behind the goal.</param>
    static void PlayRun(string how)
    {
        GameManager.Instance!.StartGameplay();
        if (how == "over")
            RagdollController.Ins!.ragdollMainRigid!.Transform.Position = new(0, 0, ResultScreenManager.Instance!.endPos + 60);
        // "over" isn't a win here, so the level has to judge it by where the hero came to rest.
        GameManager.win = how == "won";
        GameManager.Instance.EndGameplay();
    }

    /// <summary>
    /// In the second round a win at the first try, or a landing far behind the goal, moves the
    /// place 15 m on. Three short runs change nothing, five bring it 10 m nearer and seven 25 m. In
    /// the first round a win moves nothing, and help starts later.
    /// </summary>
    [Theory]
    [InlineData(1, 15, "won")]
    [InlineData(1, 0, "short", "won")]
    [InlineData(1, 0, "short", "short", "short")]
    [InlineData(1, -10, "short", "short", "short", "short", "short")]
    [InlineData(1, -25, "short", "short", "short", "short", "short", "short", "short")]
    [InlineData(1, 15, "over")]
    [InlineData(0, 0, "won")]
    [InlineData(0, 0, "short", "short", "short", "short")]
    [InlineData(0, -10, "short", "short", "short", "short", "short", "short")]
    [InlineData(0, 0, "short", "short", "short", "short", "short", "short", "won")]
    public void The_place_goes_ahead_of_who_wins_at_once_and_comes_back_to_who_loses(int rounds, int metres, params string[] runs)
    {
        LoadHarbour(rounds);
        float before = Place;
        foreach (string how in runs)
        {
            PlayRun(how);
            LoadHarbour(rounds);
        }
        Assert.Equal(metres, Place - before, 1);
    }

    [Fact]
    public void A_launch_asks_for_as_many_upgrades_more()
    {
        Prefs.SetInt("handicap1", 15);
        var launch = LoadLaunch();
        // A handicap of 15 moves the range from 20 to 30 up to 35 to 45: 30 is still below it and
        // gives the least, 40 is the middle and 45 the top.
        Assert.Equal((5, 10, 15), (launch.GetStartingVelocity(30).Z, launch.GetStartingVelocity(40).Z, launch.GetStartingVelocity(45).Z));
    }

    [Theory]
    [InlineData(28, 0, "won", 11)]   // by the next round he has bought some
    [InlineData(25, 60, "won", 11)]
    [InlineData(33, 0, "won", 8)]   // and those that didn't count are a head start
    [InlineData(25, 60, "short", 0)]
    public void A_launch_asks_for_the_upgrades_that_the_player_buys_next(int owned, int steps, string how, int more)
    {
        foreach (string key in new[] { "engineUpgradeIndex", "tiresUpgradeIndex" })
            Prefs.SetInt(key, owned);
        Prefs.SetInt("handicap1", steps);
        LoadLaunch();
        PlayRun(how);
        var next = LoadLaunch();
        // Speed grows only inside the launch's ten upgrades. If one more than owned + more adds
        // speed, as from 39 to 40 in the first case, the range has moved to where the player is.
        Assert.True(next.GetStartingVelocity(owned + more + 1).Z > next.GetStartingVelocity(owned + more).Z);
    }

    /// <summary>A launch of 5 to 15 m/s, for which ten upgrades count from the 20th on.</summary>
    static LevelUpgrades LoadLaunch()
    {
        LoadHarbour(rounds: 1);
        // The harbour's own Handicap has to be gone, a frame later, before the one for this launch
        // is added.
        EngineObject.Destroy(Find.First<Handicap>());
        Frames(1);
        var level = new SceneObject("Later");
        // Kept off while it is put together, so that Handicap wakes up with the launch's range
        // already set.
        level.SetActive(false);
        var launch = level.Add<LevelUpgrades>();
        (launch.minUpgradeLvl, launch.maxUpgradeLvl, launch.curve) = (20, 30, Tumble.Maths.Curve.Linear());
        level.Add<Handicap>();
        level.SetActive(true);
        return launch;
    }

    [Fact]
    public void What_was_knocked_away_stands_again_in_the_next_round_only()
    {
        LoadMain();
        Assert.True(BuildAndHit());
        // The wall is built anew under the same names, and its brick must still be remembered as
        // knocked away until the round changes.
        Assert.False(BuildAndHit());
        Prefs.SetInt("TotalLoopCount", 1);
        Assert.True(BuildAndHit());
        Assert.False(BuildAndHit());

        // whether it stood there
        static bool BuildAndHit()
        {
            var wall = new SceneObject("Wall");
            wall.SetActive(false);
            var brick = new SceneObject("Brick");
            brick.SetParent(wall);
            wall.Add<StandsAgain>();
            var mark = brick.Add<GameElementHelper>();
            mark.useAllParentsName = true;
            wall.SetActive(true);
            // Read before the hit, as the answer is what the earlier calls left behind.
            bool stands = brick.ActiveSelf;
            mark.SceneObjectCollide();
            EngineObject.Destroy(wall);
            // Lets the old wall go before the next one is built.
            Frames(1);
            return stands;
        }
    }
}
