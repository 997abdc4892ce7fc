/*
 * Checks what starts a run and with which power: the swing of a PowerIndicator, or the keys of a
 * PreGameplayBoard. The tests put together just the objects they need instead of loading the whole
 * scene. NewGame gives its GameManager three frames to get ready, and NewKeys fills a board with
 * three keys and their badges. Results are read from static state such as PowerIndicator.power and
 * GameManager.inGameplay, and from Prefs.
 */
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;
using Utils;

namespace Hurtle.Tests.Run;

/// <summary>What decides the power of a launch: a needle, or keys.</summary>
public class LaunchTests : GameTest
{
    static GameManager NewGame()
    {
        var game = new SceneObject("Game").Add<GameManager>();
        Frames(3);
        return game;
    }

    [Theory]
    [InlineData(0.5f, 1, 100)]         // upright: a perfect hit
    [InlineData(0.485f, 1, 100)]       // three hundredths of the swing still count
    [InlineData(0.475f, 0.994f, 0)]
    [InlineData(0, 0.5f, 0)]
    public void The_needle_gives_its_power_and_pays_in_its_middle(float swing, float power, int coins)
    {
        var game = NewGame();
        var wallet = new SceneObject("Wallet").Add<CoinsManager>();
        var gauge = new SceneObject("Gauge").Add<PowerIndicator>();
        // Turns the swing into an angle: 0.5 gives 0, 0.485 gives -1.8, 0.475 gives -3 and 0 gives
        // -60. So -1.8 still pays as a perfect hit and -3 no longer does.
        gauge.angleCurve = Curve.Linear(0, -60, 1, 60);
        // At sixty frames a second, 0.475 * 60 = 28.5 per second moves the needle to 0.475 in the
        // single frame below.
        gauge.speed = swing * 60;   // there within one frame
        Frames(1);

        game.StartGameplay();

        Assert.Equal(power, PowerIndicator.power, 0.002f);
        Assert.Equal((uint)coins, wallet.Coins);
    }

    /// <summary>
    /// The two lists run in parallel: index i means the same key in both, and it is the number that
    /// PreButtonAction and UnlockButton take.
    /// </summary>
    static PreGameplayBoard NewKeys()
    {
        var board = new SceneObject("Keys").Add<PreGameplayBoard>();
        for (int i = 0; i < 3; i++)
        {
            board.preGameplayButtonsSceneObjects.Add(new SceneObject($"Key{i}"));
            board.adBadges.Add(new SceneObject($"Badge{i}"));
        }
        return board;
    }

    [Fact]
    public void A_key_starts_the_run_as_soon_as_the_level_is_there()
    {
        new SceneObject("Boards").Add<BoardManager>();
        var keys = NewKeys();
        var game = new SceneObject("Game").Add<GameManager>();
        keys.StartPreGameplay();

        // No frame has passed since the GameManager was made. The press has to be remembered, as
        // nobody presses again before the run is expected.
        keys.PreButtonAction(0);   // the game isn't ready yet
        Assert.False(GameManager.inGameplay);
        Frames(5);

        Assert.Equal((true, 1, false), (GameManager.inGameplay, game.AttemptsCounter, keys.isShown));
        // The bare BoardManager here has no boards to show, so these complaints are expected;
        // other errors stay on the list.
        errors.RemoveAll(e => e.Contains("has no board"));
    }

    [Fact]
    public void A_key_that_was_found_is_shown_until_the_run_ends()
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
        var key = new SceneObject("Key", new RectTransform());
        key.SetParent(canvas, keepWorld: false);
        var slide = key.Add<GuiRectAnim>();
        var keys = NewKeys();
        keys.preGameplayButtonsGuiAnims.Add(slide);

        keys.UnlockButton(0, force: true);
        Frames(5);
        Assert.True(slide.show);

        GameRun.Now.IsDecided = true;   // its metres are told in the same place
        Frames(2);
        Assert.False(slide.show);
    }

    [Fact]
    public void What_the_keys_throw_is_hidden_in_a_level_that_comes_later_too()
    {
        NewGame();
        var keys = NewKeys();
        // The press is to free the thrown objects only, without starting a run.
        keys.startLevelOnButtonDown = false;
        keys.StartPreGameplay();
        var ball = new SceneObject("Ball");
        ball.SetParent(new SceneObject("HIT OBJECTS"));

        // The level comes only after StartPreGameplay has run, so hiding things once at that call
        // would not be enough.
        New<LevelSelectController>(levels => levels.levelParameters.Add(new() { sceneName = "test/ramp" }));
        Frames(3);
        Assert.False(ball.ActiveSelf);
        keys.PreButtonAction(0);
        Assert.True(ball.ActiveSelf);
    }

    [Fact]
    public void A_crate_unlocks_a_key_on_its_level_for_good()
    {
        Prefs.SetString("_GAME_VERSION_ON_STORE", Device.Current.Version);
        NewGame();
        new SceneObject("Binding").Add<PomkPluginsBinding>();
        Frames(3);
        var keys = NewKeys();
        keys.StartPreGameplay();
        Assert.Equal((true, false), (keys.IsButtonUnlocked(0), keys.IsButtonUnlocked(1)));

        var crate = new SceneObject("Crate").Add<UnlockHitCrate>();
        crate.Collect();

        // No frame lies between Collect and this check: the stored value and both answers of the
        // board must have changed at once, while the crate itself may take a frame to go.
        Assert.Equal((1, true, true), (Prefs.GetInt("h1l0"), keys.IsButtonUnlocked(1), keys.IsButtonUnlockedVisually(1)));
        Frames(1);
        Assert.False(crate.Object.ActiveSelf);
    }
}
