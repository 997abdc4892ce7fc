/*
 * Checks what characters, commentators and a film crew say at the moments of a run. Clips are
 * named after their words, so Said turns the playing, unmuted sources into a sorted line of text
 * that tests can compare. Tests set up a speaker, raise run events or change GameManager's state,
 * and read Said, mostly through SaidAt, which first waits for silence. The game manager from the
 * constructor must exist first, as several tests go through its Instance.
 */
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Time;
using static Hurtle.Vehicles.RearWheelDrive;

namespace Hurtle.Tests.Audio;

public class VoiceTests : GameTest
{
    readonly AdditionalEvents run = new();

    public VoiceTests() => new SceneObject("Game").Add<GameManager>();

    static RagdollAudio.AudioEntity[] Line(string words, bool playOnce = false, bool loop = false) =>
        [new() { clip = Clip(words), playOnce = playOnce, loop = loop }];

    /// <summary>
    /// 2400 samples at 8000 a second last 0.3 s, so lines begun within a few frames are heard
    /// together, and one is over well before SaidAt acts.
    /// </summary>
    static AudioClip Clip(string words) => new(words, 8000, new float[2400]);

    /// <summary>What is said at this moment.</summary>
    static string Said => string.Join(" ", Find.All<AudioSource>().Where(s => s.IsPlaying && !s.Mute).Select(s => s.Clip!.Name).Order());

    /// <summary>
    /// No frame passes between the action and the reading, so a line has to begin within the call
    /// itself unless the action lets frames run.
    /// </summary>
    static string SaidAt(Action moment)
    {
        Seconds(1.2f);   // for who still speaks, or is about to
        moment();
        return Said;
    }

    [Fact]
    public void A_character_has_words_for_each_moment_of_a_run()
    {
        var voice = New<RagdollAudio>(v =>
        {
            (v.onStartLevelAudio, v.onTapPlayAudio, v.onJumpAudio, v.whenFlyingAudio) = (Line("hello"), Line("go"), Line("whee"), Line("wind"));
            (v.onHitAudio, v.winAudio, v.gettingUpAudio, v.loseAudio, v.onLoseMiniGame) = (Line("ouch"), Line("yes"), Line("phew"), Line("oh no"), Line("hm"));
        });
        Assert.Equal("hello", Said);
        Assert.Equal("go", SaidAt(() => run.OnStartGame(global: true)));
        // Two lines at once, in the order of the alphabet and not of their start.
        Assert.Equal("whee wind", SaidAt(() => run.OnCarJump(global: true)));
        Assert.Equal("ouch", SaidAt(() => run.OnCollision(global: true)));
        Assert.Equal("oh no", SaidAt(() => run.OnDoEndGame(global: true)));
        Assert.Equal("hm", SaidAt(RagdollAudio.Ins!.PlayLoseMiniGame));
        Assert.Equal("win yes", SaidAt(() => new SceneObject().Add<SceneTarget>().Win(voice.Object)));   // the goal has a sound of its own
        // The event that gave "oh no" above gives "phew" now, because the run has been won in
        // between.
        Assert.Equal("phew", SaidAt(() => run.OnDoEndGame(global: true)));

        EngineObject.Destroy(voice.Object);
        // Ins is cleared only once a frame has passed after Destroy. The event below must then
        // find nobody listening.
        Frames(1);
        Assert.Null(RagdollAudio.Ins);
        Assert.Equal("", SaidAt(() => run.OnStartGame(global: true)));
    }

    [Fact]
    public void He_cries_at_most_twice_a_second_and_a_hit_ends_his_song()
    {
        New<RagdollAudio>(v => (v.onStartLevelAudio, v.onHitAudio) = (Line("song", loop: true), Line("ouch")));
        Seconds(1);
        Assert.Equal("song", Said);
        run.OnCollision(global: true);
        Assert.Equal("ouch", Said);
        // The first cry lasts 0.3 s, so silence at 0.47 s means the second hit was refused, and
        // that the song didn't come back. The third hit at about 0.57 s is heard, so a refused hit
        // doesn't start the half second again.
        Seconds(0.47f);
        run.OnCollision(global: true);
        Assert.Equal("", Said);
        Seconds(0.1f);
        run.OnCollision(global: true);
        Assert.Equal("ouch", Said);

        // Once the run is won a collision brings no cry, however long ago the last one was.
        GameManager.win = true;
        Assert.Equal("", SaidAt(() => run.OnCollision(global: true)));
    }

    [Fact]
    public void He_and_who_comments_the_run_speak_at_once_and_over_each_other()
    {
        New<RagdollAudio>(v => (v.onTapPlayAudio, v.onJumpAudio) = (Line("go"), Line("whee")));
        New<AudioClipPlayerVesk>(v => v.audioClipsOnGameplayStart = [new() { clip = Clip("hey") }]);
        Assert.Equal("go hey whee", SaidAt(() =>
        {
            GameManager.inGameplay = true;
            run.OnCarJump(global: true);   // a run may begin in the air
            run.OnStartGame(global: true);
            // Three frames let components that act in their updates catch up, and are short enough
            // that lines of 0.3 s are all still sounding.
            Frames(3);
        }));
    }

    [Fact]
    public void Of_lines_that_are_said_once_only_one_is_said()
    {
        // Whichever of the two is picked first, the other must stay unsaid on the five later
        // starts as well.
        New<RagdollAudio>(v => v.onTapPlayAudio = [.. Line("a", playOnce: true), .. Line("b", playOnce: true)]);
        Assert.NotEqual("", SaidAt(() => run.OnStartGame(global: true)));
        for (int i = 0; i < 5; i++)
            Assert.Equal("", SaidAt(() => run.OnStartGame(global: true)));
    }

    [Fact]
    public void Only_from_the_second_start_on_he_remembers_the_last_try()
    {
        // Attempts stand at 3 from the beginning, yet the first voice must say "hello"; only those
        // after it may choose "again".
        GameManager.Instance!.AttemptsPerLevel = 3;
        var heard = new List<string>();
        for (int i = 0; i < 30; i++)
        {
            var voice = New<RagdollAudio>(v => (v.onStartLevelAudio, v.onStartNextAttemptAudio) = (Line("hello"), Line("again")));
            heard.Add(Said);
            EngineObject.Destroy(voice.Object);
            Frames(1);
        }
        Assert.Equal("hello", heard[0]);
        // The bounds are wide because the choice is random: even odds would give about 14 or 15
        // among the 29 later starts, and 5 to 25 only shows that both lines occur.
        Assert.InRange(heard.Count(words => words == "again"), 5, 25);
    }

    [Fact]
    public void He_talks_without_end_until_the_jump_and_unheard_while_sounds_are_off()
    {
        new SceneObject().Add<SfxManager>();
        New<RagdollAudio>(v => (v.onStartLevelAnoyingTalkingAudio, v.LoopAndIntervalonStartLevelAnoying, v.stopStartLevelAudio) = (Line("and then"), true, true));
        Assert.True(SpeaksWithin(seconds: 5) > 1);
        SfxManager.Instance!.SwitchSoundEnabled();
        Assert.Equal(0, SpeaksWithin(seconds: 5));
        SfxManager.Instance.SwitchSoundEnabled();
        Seconds(1);
        Assert.True(SpeaksWithin(seconds: 5) > 1);
        // The jump has to cut off a line that is being said too, since the count after it starts
        // from silence and would include the rest of that line.
        run.OnCarJump(global: true);
        Assert.Equal(0, SpeaksWithin(seconds: 5));

        static int SpeaksWithin(int seconds)
        {
            int times = 0;
            string before = "";
            // The loop's last step sets before to what was said on this frame, so the next pass
            // compares two neighbouring frames and counts beginnings, not frames.
            for (int i = 0; i < seconds * 60; i++, before = Said)
            {
                Frames(1);
                if (Said == "and then" && before == "")
                    times++;
            }
            return times;
        }
    }

    [Fact]
    public void A_player_walks_through_its_clips_from_any_of_them_on()
    {
        var player = new SceneObject().Add<AudioClipPlayer>();
        player.audioClips = [.. "abc".Select(name => new AudioEntity { clip = Clip(name.ToString()) })];
        string heard = string.Concat(Enumerable.Range(0, 6).Select(_ => SaidAt(() => player.PlayRandom())));
        // Six clips in a fixed round from any start are part of this text: starting at b gives
        // "bcabca". An empty text would be part of it as well, hence the check of the length.
        Assert.Contains(heard, "abcabcabc");
        Assert.Equal(6, heard.Length);
    }

    [Fact]
    public void A_player_that_began_in_silence_plays_one_clip_after_another_too()
    {
        new SceneObject().Add<SfxManager>();
        // Sounds go off before the player exists, so its start on its own happens in silence.
        SfxManager.AudioEnabled = false;
        New<AudioClipPlayer>(p => (p.playOnStart, p.loop, p.intervalRange, p.audioClips) = (true, true, new(0.1f, 0.4f), [new() { clip = Clip("a") }, new() { clip = Clip("b") }]));
        Seconds(1);

        SfxManager.Instance!.SwitchSoundEnabled();
        Seconds(1);   // for the switch's own sound

        var heard = new HashSet<string>();
        for (int i = 0; i < 600; i++)
        {
            Frames(1);
            heard.Add(Said);
        }
        // Over 600 frames, or 10 s, both clips and the gaps between them must turn up, and nothing
        // else: an "a b" would mean that two clips overlapped.
        Assert.Equal(["", "a", "b"], heard.Order());
    }

    [Fact]
    public void Two_runs_in_a_row_do_not_get_the_same_comment()
    {
        var starts = new List<string>();
        var ends = new List<string>();
        for (int i = 0; i < 10; i++)
        {
            // The commentator is made anew for each run, so what was said last has to be
            // remembered outside it.
            var commentator = new SceneObject().Add<AudioClipPlayerVesk>();
            // Index 1 is "b", which the first start must give; later starts are free to choose.
            commentator.forceOnLevelStartClipIndexAtFirstGame = 1;
            commentator.audioClipsOnLevelStart = [.. "abc".Select(name => new AudioEntity { clip = Clip(name.ToString()) })];
            commentator.audioClipsOnGameplayEnd = [.. "xyz".Select(name => new AudioEntity { clip = Clip(name.ToString()) })];
            Frames(8);
            starts.Add(Said);
            GameManager.Instance!.AttemptsPerLevel++;
            GameManager.inGameplay = true;
            Seconds(0.5f);
            GameManager.inGameplay = false;
            Frames(2);
            ends.Add(Said);
            EngineObject.Destroy(commentator.Object);
            Frames(1);
        }
        Assert.Equal("b", starts[0]);
        // Pairs each comment with the one after it. Two silences in a row would be equal too, so
        // this also fails if nobody speaks.
        foreach (var heard in new[] { starts, ends })
            Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void A_film_crew_calls_where_it_is_asked_to_and_reacts_to_the_end()
    {
        New<LevelSelectController>(levels => levels.levelParameters = [new() { sceneName = "showroom/stairs" }, new()]);
        // One entry of useStartSound stands for each of the two levels above. The call is heard,
        // so the entry of the first level is the one that counts here.
        var crew = new SceneObject().Add<MovieCrewSounds>();
        (crew.levelStart, crew.levelWin, crew.levelFail, crew.useStartSound) = ([Clip("action")], [Clip("bravo")], [Clip("cut")], [true, false]);
        WaitFor(() => Said == "action", "the call", seconds: 2.1f);
        Assert.Equal("cut", SaidAt(GameManager.Instance!.OnGameplayStop.Invoke));
        // The same event gives "cut" or "bravo" by the value of win at that moment, so win is set
        // before it is raised.
        GameManager.win = true;
        Assert.Equal("bravo", SaidAt(GameManager.Instance.OnGameplayStop.Invoke));
    }
}
