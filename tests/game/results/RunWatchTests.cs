/*
 * Checks that a run is closed once nothing has moved for a while. The constructor sets up a
 * GameManager and a RunWatch with a patience of 1; each test then starts gameplay, lets simulated
 * time pass and reads the static GameManager.inGameplay. Stone is a player that just writes down
 * the endings it is told.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Results;

public class RunWatchTests : GameTest
{
    sealed class Stone : Component, IPlayed
    {
        public readonly List<RunEnding> ends = [];
        public Body? Body => null;
        public Vector3 Position => Transform.Position;
        public int Distance => 0;
        public bool Waits { get; set; }

        public bool End(RunEnding how)
        {
            ends.Add(how);
            return true;
        }
    }

    readonly GameManager game;

    public RunWatchTests()
    {
        game = new SceneObject("Game").Add<GameManager>();
        New<RunWatch>(w => w.patience = 1);
        Frames(3);
    }

    [Fact]
    public void A_run_ends_some_time_after_the_last_thing_has_moved()
    {
        var stone = new SceneObject("Stone").Add<Stone>();
        Played.Come(stone);
        game.StartGameplay();
        Assert.True(GameManager.inGameplay);
        Seconds(3);
        Assert.Empty(stone.ends);   // who hasn't set off yet may think

        // The watch needs a first move before it counts stillness, and this jump supplies it.
        stone.Transform.Position = new Vector3(0, 0, 5);
        stone.Waits = true;
        Seconds(3);
        Assert.Empty(stone.ends);   // nor does it count while he aims

        stone.Waits = false;
        // Stillness counts from here on, so 1.5 seconds outlast the patience of 1. The player is
        // told once, while the run stays open for a moment longer.
        Seconds(1.5f);
        Assert.Equal(RunEnding.Arrived, Assert.Single(stone.ends));
        Assert.True(GameManager.inGameplay);

        Seconds(1);
        Assert.False(GameManager.inGameplay);   // it didn't care
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Where_nobody_plays_it_ends_too_but_no_treatment_does(bool isTreatment)
    {
        if (isTreatment)
            game.EnableGameplayState();
        else
            game.StartGameplay();
        Assert.True(GameManager.inGameplay);
        Seconds(3);
        Assert.Equal(isTreatment, GameManager.inGameplay);
    }
}
