/*
 * Checks the sound manager by what it leaves on the audio sources of its scene object: whether
 * they play, and at what volume, pitch and time. The constructor picks a build, makes a manager
 * with a silent clip for each ClipType name and waits for the framework. Tests then act on that
 * shared manager, let frames pass where playback has to move on, and read the source back. The
 * on/off state is static and also stored in Prefs, so tests that switch sounds off look beyond the
 * one manager: at the event, the master mute and a second manager.
 */
using MultiProject;
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Tests;
using Tumble.Tests.Audio;
using Tumble.Time;
using static Hurtle.Audio.SfxManager;

namespace Hurtle.Tests.Audio;

public class SfxManagerTests : GameTest
{
    readonly SfxManager sounds;

    public SfxManagerTests()
    {
        MultiProjectTypeConfig.Use(MultiProjectTypeEnum.Unknown);
        sounds = NewManager();
        // Tests dereference Core.Audio and switch the sound, so the framework has to be up before
        // the first of them acts.
        WaitFor(() => Core.IsInitialized, "the framework");
    }

    /// <summary>
    /// 1600 samples at 8000 a second make 0.2 s. A clip played once is therefore over after
    /// Seconds(0.3f), while a loop still sounds.
    /// </summary>
    static SfxManager NewManager() =>
        New<SfxManager>(m => m.clips = [.. Enum.GetNames<ClipType>().Select(name => new AudioClip(name, 8000, new float[1600]))]);

    /// <summary>
    /// Finds a source by position, which holds as long as the manager adds its sources in the order
    /// of its clips and the values of ClipType count up from 0 without gaps.
    /// </summary>
    AudioSource Source(ClipType clip) => sounds.Object.Components.OfType<AudioSource>().ElementAt((int)clip);

    [Fact]
    public void The_switch_silences_everything_survives_and_brings_everything_back()
    {
        int told = 0;
        SwitchAudioStateEvent += Count;
        var on = new SceneObject();
        var off = new SceneObject();
        sounds.shownWhileOn.Add(on);
        sounds.shownWhileOff.Add(off);
        sounds.PlaySoundLoop(ClipType.engineLoop);
        sounds.SetSoundVolume(ClipType.engineLoop, 0.3f, force: true);
        Assert.True(AudioEnabled);

        sounds.SwitchSoundEnabled();
        Assert.Equal(0, Prefs.GetInt("sfxEnabled", 1));
        Assert.Equal((false, true), (on.ActiveSelf, off.ActiveSelf));
        Assert.True(Core.Audio!.IsMuted());
        Assert.Equal(0, Source(ClipType.engineLoop).Volume);
        // While sounds are off the loop runs on at volume 0: StopSound doesn't end it, a new coin
        // doesn't start, and even a forced volume stays unheard.
        sounds.StopSound(ClipType.engineLoop);
        sounds.PlaySound(ClipType.coin);
        sounds.SetSoundVolume(ClipType.engineLoop, 0.4f, force: true);
        Assert.True(sounds.IsPlaying(ClipType.engineLoop));
        Assert.False(sounds.IsPlaying(ClipType.coin));
        Assert.Equal(0, Source(ClipType.engineLoop).Volume);

        // The off state outlives the manager that was switched: a new one, made while sounds are
        // off, refuses the coin too.
        EngineObject.Destroy(sounds.Object);
        var next = NewManager();
        next.PlaySound(ClipType.coin);
        Assert.False(next.IsPlaying(ClipType.coin));
        EngineObject.Destroy(next.Object);

        AudioEnabled = true;
        // Count is still attached while AudioEnabled is set above, so the total of 1 covers both
        // the switch and that assignment. The event is static and would otherwise keep the handler
        // after the test.
        SwitchAudioStateEvent -= Count;
        Assert.Equal((1, false), (told, Core.Audio.IsMuted()));

        void Count() => told++;
    }

    [Fact]
    public void Switched_on_again_loops_are_as_loud_as_last_set()
    {
        sounds.PlaySoundLoop(ClipType.engineLoop);
        sounds.SwitchSoundEnabled();
        // Set while nothing is heard, 0.4 must be remembered and reach the source at the second
        // switch. That switch also plays buttonDown, as the last assertion shows.
        sounds.SetSoundVolume(ClipType.engineLoop, 0.4f, force: true);
        sounds.SwitchSoundEnabled();
        Assert.Equal(0.4f, Source(ClipType.engineLoop).Volume);
        Assert.True(sounds.IsPlaying(ClipType.buttonDown));
    }

    [Fact]
    public void Switched_off_what_a_scene_plays_on_its_own_is_not_heard_either()
    {
        var heard = new Recorder();
        SoundDesk.Output = heard;
        // This source isn't one of the manager's, so only a mute of the whole output can silence
        // it. Its samples are a constant 0.5, which makes the peak independent of the moment of
        // measuring.
        New<AudioSource>(s => (s.Clip, s.Loop, s.PlayOnAwake) = (new AudioClip("tone", 8000, [.. Enumerable.Repeat(0.5f, 800)]), true, true));
        Assert.True(Loudest() > 0);
        sounds.SwitchSoundEnabled();
        Assert.Equal(0, Loudest());
        AudioEnabled = true;
        Assert.True(Loudest() > 0);

        float Loudest()
        {
            // The first 0.2 s are thrown away, so that sound mixed before the last change doesn't
            // count in the peak.
            Seconds(0.2f);
            heard.left.Clear();
            Seconds(0.2f);
            return heard.left.Max(MathF.Abs);
        }
    }

    [Fact]
    public void A_sounding_loop_goes_on_as_it_is_and_all_else_starts_anew()
    {
        sounds.PlaySoundLoop(ClipType.boostLoop, pitch: 0.8f, volume: 0.6f);
        Frames(5);
        // No frame passes between this reading and the assertion, so an equal Time shows that
        // neither call restarted the loop; pitch 0.8 and volume 0.6 show that their settings were
        // ignored as well.
        float at = Source(ClipType.boostLoop).Time;
        sounds.PlaySound(ClipType.boostLoop, 0.5f, 1.2f, 0, loop: true);
        sounds.PlaySoundIfCan(ClipType.boostLoop, 0.5f, 1.2f);
        Assert.Equal((0.8f, 0.6f, at), (sounds.GetSoundPitch(ClipType.boostLoop), Source(ClipType.boostLoop).Volume, Source(ClipType.boostLoop).Time));

        // Without loop the same clip starts from 0 with the new settings and plays once: 0.2 s at
        // pitch 1.2 take about 0.17 s, so it has ended after 0.3 s.
        sounds.PlaySound(ClipType.boostLoop, 0.5f, 1.2f);
        Assert.Equal((1.2f, 0.5f, 0f), (sounds.GetSoundPitch(ClipType.boostLoop), Source(ClipType.boostLoop).Volume, Source(ClipType.boostLoop).Time));
        Seconds(0.3f);
        Assert.False(sounds.IsPlaying(ClipType.boostLoop));
    }

    [Theory]
    [InlineData(0.001f, true)]
    [InlineData(0.1f, false)]
    public void Only_a_delay_that_can_be_heard_delays(float delay, bool hasBegun)
    {
        sounds.PlaySound(ClipType.coin, delay: delay);
        // With 60 frames a second, 4 frames are about 0.07 s and 10 are about 0.17 s. A delay of
        // 0.1 s lies between the two, and the clip of 0.2 s is still playing at the second look.
        Frames(4);
        Assert.Equal(hasBegun, Source(ClipType.coin).Time > 0);
        Frames(6);
        Assert.True(Source(ClipType.coin).Time > 0);
    }

    /// <summary>
    /// Alvenor takes a new pitch and volume only during a run or by force, while Fenlow and Lunavar
    /// take them without either. Where the source doesn't follow, it keeps the 1 and 1 that
    /// PlaySoundLoop gave it.
    /// </summary>
    [Theory]
    [InlineData(false, false, MultiProjectTypeEnum.Alvenor, false)]
    [InlineData(true, false, MultiProjectTypeEnum.Alvenor, true)]
    [InlineData(false, true, MultiProjectTypeEnum.Alvenor, true)]
    [InlineData(false, false, MultiProjectTypeEnum.Fenlow, true)]
    [InlineData(false, false, MultiProjectTypeEnum.Lunavar, true)]
    public void Sounds_follow_the_game_in_a_run_or_by_force(bool run, bool force, MultiProjectTypeEnum build, bool follows)
    {
        sounds.PlaySoundLoop(ClipType.engineLoop);
        GameManager.inGameplay = run;
        MultiProjectTypeConfig.Use(build);
        sounds.SetSoundPitch(ClipType.engineLoop, 2, force);
        sounds.SetSoundVolume(ClipType.engineLoop, 0.5f, force);
        Assert.Equal(follows ? (2, 0.5f) : (1, 1), (sounds.GetSoundPitch(ClipType.engineLoop), Source(ClipType.engineLoop).Volume));
    }

    [Fact]
    public void What_this_build_lacks_or_ignores_does_nothing()
    {
        EngineObject.Destroy(sounds.Object);
        // One slot is null, one has a clip, and the list ends there. The three values in the loop
        // find no clip, and must answer with false, false and a pitch of 1 instead of throwing.
        var manager = New<SfxManager>(m => m.clips = [null, new AudioClip("only one", 8000, new float[1600])]);
        foreach (var clip in new[] { ClipType.flag, ClipType.boostLoop, (ClipType)(-1) })
        {
            SfxManager.Instance!.PlaySound(clip);
            manager.StopSound(clip);
            manager.SetSoundPitch(clip, 2, force: true);
            Assert.Equal((false, false, 1f), (manager.IsClipAvailable(clip), manager.IsPlaying(clip), manager.GetSoundPitch(clip)));
        }

        manager.PlaySound(ClipType.boostStart);
        // With stop the sounding clip ends at once, and while it is ignored PlaySound has no
        // effect. Ignoring twice isn't counted: the single UnignoreClipType below is enough to
        // play again.
        manager.IgnoreClipType(ClipType.boostStart, stop: true);
        manager.IgnoreClipType(ClipType.boostStart);
        manager.PlaySound(ClipType.boostStart);
        Assert.False(manager.Get<AudioSource>()!.IsPlaying || manager.Object.Components.OfType<AudioSource>().Last().IsPlaying);
        manager.UnignoreClipType(ClipType.boostStart, play: true, pitch: 0.7f);
        Assert.True(manager.IsPlaying(ClipType.boostStart));
    }

    [Fact]
    public void A_body_thuds_in_seven_ways_and_says_nothing()
    {
        // No frame passes during the 200 hits, so no clip ends and all variants picked are still
        // playing. The list must be exactly the seven values from ragdollHit1 on, which also rules
        // out a voice among them.
        for (int i = 0; i < 200; i++)
            sounds.PlayRagdollHit(0.5f);
        Assert.Equal(Enumerable.Range((int)ClipType.ragdollHit1, 7).Select(c => (ClipType)c), Enum.GetValues<ClipType>().Where(sounds.IsPlaying));
        Assert.InRange(sounds.GetSoundPitch(ClipType.ragdollHit4), 0.95f, 1.05f);
    }

    [Fact]
    public void Tossed_coins_ring_in_game_time_until_their_time_is_up()
    {
        Assert.InRange(CoinsIn(2), 4, 5);
        // Coins were asked for again without StopTossingCoinsAudio in between, and such a request
        // gives none. The first count shows that 2 s bring only the coins of the one second asked
        // for.
        Assert.Equal(0, CoinsIn(2));
        sounds.StopTossingCoinsAudio();
        // At half speed one real second is half a game second, so about half as many coins may
        // ring.
        Clock.Scale = 0.5f;
        Assert.InRange(CoinsIn(1), 1, 2);
        sounds.StopTossingCoinsAudio();
        Seconds(0.5f);
        Assert.False(sounds.IsPlaying(ClipType.coin));

        int CoinsIn(int seconds)
        {
            int coins = 0;
            sounds.PlayTossingCoins(1);
            for (int i = 0; i < seconds * 60; i++)
            {
                bool before = sounds.IsPlaying(ClipType.coin);
                Frames(1);
                // Counts the frame on which the clip goes from silent to playing; a coin that rang
                // while the last one still sounded would not be counted.
                if (sounds.IsPlaying(ClipType.coin) && !before)
                    coins++;
            }
            return coins;
        }
    }
}
