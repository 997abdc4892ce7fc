/*
 * Plays sounds and lets time pass with Frames and Seconds to check when they end, who is told and
 * what becomes of their sources. A source behind Play goes back to a pool at the end, while one
 * from GetAudioSource stays with the caller, who can play it again until DeleteCoreAudioSource.
 * Volumes and outputs are often read from the engine's own AudioSource, where fades and shared
 * settings take effect. The clips last 0.5 seconds, so Seconds(0.6f) goes just past an end.
 */
using System.Numerics;
using Talvori.Audio;
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Tests.Audio;

public class PlayingTests : AudioTest
{
    [Fact]
    public void A_sound_ends_by_itself_tells_it_once_and_gives_its_source_back()
    {
        int ends = 0, stops = 0;
        for (int i = 0; i < 7; i++)
        {
            var sound = Audio.Play("a", () => ends++)!;
            sound.SoundPlaybackStopped += () => stops++;
            Assert.True(sound.IsPlaying);
            Seconds(0.6f);
            Assert.False(sound.IsPlaying);
            // The sound is already over, so this Stop must not tell the end again; otherwise stops
            // would exceed 7.
            sound.Stop();
        }
        Assert.Equal((7, 7), (ends, stops));
        Assert.Equal(10, Find.All<AudioSource>().Count);   // as many as were made in advance

        for (int i = 0; i < 6; i++)
            Audio.Play("a");
        Assert.Equal(6, Sounding.Count);
    }

    /// <summary>
    /// The number is how many members are heard: one for the sequences that choose, and three for
    /// those that play all, since "lost" has no file and is skipped.
    /// </summary>
    [Theory]
    [InlineData("PlayOneRandomSound", 1, "a", "b", "c")]
    [InlineData("PlayOneSound", 1, "a", "b", "c")]
    [InlineData("PlayAllSoundsOneByOne", 3, "a", "lost", "b", "c")]
    [InlineData("PlayAllSoundsRandomlyOneByOne", 3, "lost", "a", "b", "c")]
    public void A_group_plays_one_of_its_sounds_or_all_of_them_on_one_handle(string sequence, int count, params string[] members)
    {
        Configure(groups: Group("a", sequence, members));
        Restart();
        int stops = 0;
        var sound = Audio.Play("a")!;   // the group, not the sound of the same key
        sound.SoundPlaybackStopped += () => stops++;
        var heard = new List<string>();
        for (int i = 0; i < 120; i++)
        {
            // The handle's key changes with the member that plays, so a new key means the next
            // clip. Frames in which the same clip goes on add nothing.
            if (sound.IsPlaying && heard.LastOrDefault() != sound.Key)
                heard.Add(sound.Key);
            Frames(1);
        }
        Assert.Equal(count, heard.Count);
        Assert.Equal(count, heard.Distinct().Count());
        // The end is told once for the whole series, not after each clip.
        Assert.Equal(1, stops);
    }

    [Fact]
    public void Sounds_of_one_key_take_turns_also_after_a_restart()
    {
        Configure("""{"key":"step","pathToAudioFile":"b"},{"key":"step","pathToAudioFile":"c"},""");
        Restart();
        Assert.Equal(["b", "c", "b"], Enumerable.Range(0, 3).Select(_ => Audio.Play("step")!.Clip!.Name));
        // Whose turn it is belongs to the stored data. After b, c, b the next must be c, and the
        // new start can know that only from what was saved.
        Core.Data!.SaveAllImmediately();
        Restart();
        Assert.Equal("c", Audio.Play("step")!.Clip!.Name);
    }

    [Fact]
    public void Stopping_a_series_goes_on_with_the_next_clip()
    {
        Configure(groups: Group("series", "PlayAllSoundsOneByOne", "a", "b"));
        Restart();
        var series = Audio.Play("series")!;
        series.Stop();
        Frames(2);
        Assert.Equal(("b", true), (series.Key, series.IsPlaying));
    }

    [Fact]
    public void A_sound_follows_its_object_and_ends_with_it()
    {
        var car = new SceneObject("car");
        car.Transform.Position = new(5, 0, 0);
        int ends = 0;
        // The song loops and so never ends by itself; the one end counted below comes from
        // destroying the car.
        var horn = Audio.Play("song", car, () => ends++)!;
        horn.SpatialBlend = 1;
        car.Transform.Position = new(9, 0, 0);
        Assert.Equal(new Vector3(9, 0, 0), horn.SceneObject!.Transform.Position);

        EngineObject.Destroy(car);
        Frames(2);
        Assert.Equal((1, false), (ends, horn.IsPlaying));
        horn.Volume = 0.5f;   // an old handle does no harm
        horn.Stop();

        var bus = new SceneObject("bus");
        var bell = Audio.Play("a", bus)!;
        var carrier = bell.SceneObject!;
        Seconds(0.6f);
        // The carrier returns to the pool, so it must not remain a child of the bus or keep an
        // offset that its next user would inherit.
        Assert.Empty(bus.Children);
        Assert.Equal(("AudioSceneObjectPoolRoot", Vector3.Zero), (carrier.Parent!.Name, carrier.Transform.LocalPosition));
    }

    [Fact]
    public void A_sound_of_the_callers_own_plays_again_until_it_is_given_back()
    {
        var speaker = new SceneObject("speaker");
        var bell = Audio.GetAudioSource("a", speaker);
        Assert.False(bell!.IsPlaying);
        for (int i = 0; i < 2; i++)
        {
            bell.Play();
            // The source sits on the speaker itself, not on a carrier from the pool.
            Assert.True(speaker.Get<AudioSource>()!.IsPlaying);
            Seconds(0.6f);
            Assert.False(bell.IsPlaying);
        }
        bell.Play();
        // The fade takes 2 seconds but the clip only 0.5, so the clip ends with a quarter of the
        // fade done.
        bell.FadeOut(2);
        Seconds(0.6f);
        bell.Play();   // the last time's fade is over with it
        Assert.Equal(1, speaker.Get<AudioSource>()!.Volume);
        // The same once more, with Stop cutting the fade short instead of the clip's end.
        bell.FadeOut(2);
        Frames(3);
        bell.Stop();
        bell.Play();
        Assert.Equal(1, speaker.Get<AudioSource>()!.Volume);
        Audio.DeleteCoreAudioSource(ref bell);
        Frames(1);
        Assert.Null(bell);
        Assert.Null(speaker.Get<AudioSource>());

        var played = Audio.Play("a");
        Audio.DeleteCoreAudioSource(ref played);
        Assert.Null(played);
        // For a sound from Play, deleting only clears the caller's variable; the sound itself
        // plays on.
        Assert.Single(Sounding);
    }

    [Fact]
    public void A_sound_ends_once_and_not_again_with_its_object()
    {
        int stops = 0;
        // The first round never plays, so destroying its object tells nothing. The second ends by
        // itself before the object goes, which gives the single stop.
        foreach (bool plays in new[] { false, true })
        {
            var bell = Audio.GetAudioSource("a")!;
            bell.SoundPlaybackStopped += () => stops++;
            if (plays)
                bell.Play();
            Seconds(0.6f);
            EngineObject.Destroy(bell.SceneObject);
            Frames(2);
        }
        Assert.Equal(1, stops);
    }

    [Fact]
    public void Who_hears_of_an_end_may_start_and_delete_sounds_that_end_with_it()
    {
        ICoreAudioSource? again = null, gone = null;
        var told = new List<string>();
        // All three sounds end together at 0.5 seconds. This callback then restarts one and
        // deletes another, so neither "first" nor "gone" may be told. The restarted sound ends at
        // about 1.0 seconds, between the checks at 0.7 and 1.2.
        Audio.Play("a", () =>
        {
            again!.Play(() => told.Add("again"));
            Audio.DeleteCoreAudioSource(ref gone);
        });
        (again, gone) = (Audio.GetAudioSource("b")!, Audio.GetAudioSource("c")!);   // as long as the first: a further copy of that would be deeper, and last longer
        again.Play(() => told.Add("first"));
        gone.Play(() => told.Add("gone"));
        Seconds(0.7f);
        Assert.True(again.IsPlaying);
        Assert.Empty(told);
        Seconds(0.5f);
        Assert.Equal(["again"], told);
    }

    [Fact]
    public void Pausing_holds_a_sound_where_it_is()
    {
        var sound = Audio.Play("a", startTime: 0.2f)!;
        Assert.Equal(0.2f, sound.Time, 0.01f);
        Frames(3);
        sound.Pause();
        Frames(2);
        float at = sound.Time;
        // Longer than the whole clip, so a pause that did not hold would show.
        Seconds(1);
        Assert.Equal((true, at), (sound.IsPaused, sound.Time));
        sound.Time = 3;
        Assert.Contains(lines, line => line.Contains($"Playback position you are trying to set (3) is greater than the Audio Clip's length ({0.5f})."));
        sound.Play();
        Assert.True(sound.IsPlaying);
        // At least 0.2 of the 0.5 seconds had been played before the pause, so at most 0.3 remain.
        Seconds(0.4f);
        Assert.False(sound.IsPlaying);
    }

    [Fact]
    public void A_sound_fades_in_and_out_and_keeps_the_volume_that_the_game_gives_it()
    {
        var song = Audio.FadeIn("song", 1)!;
        song.Volume = 0.5f;
        Seconds(0.5f);
        // The fade multiplies the game's volume and does not replace it: halfway through, 0.5 x
        // 0.5 gives 0.25, and at its end the full 0.5 is reached.
        Assert.Equal(0.25f, Sounding[0].Volume, 0.02f);
        Seconds(0.6f);
        Assert.Equal(0.5f, Sounding[0].Volume);
        song.FadeOut(1);
        Seconds(0.5f);
        Assert.Equal(0.25f, Sounding[0].Volume, 0.02f);
        Seconds(0.6f);
        // The song loops, so it is the finished fade that stopped it.
        Assert.Empty(Sounding);
    }

    [Fact]
    public void Nothing_ends_while_the_window_is_in_the_background()
    {
        int ends = 0;
        Audio.Play("a", () => ends++);
        App.SetFocused(false);
        // Twice the length of the clip, and still no end is told until the window has the focus
        // again.
        Seconds(1);
        Assert.Equal(0, ends);
        App.SetFocused(true);
        Frames(1);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Sounds_stay_in_their_own_group_or_share_that_of_all()
    {
        var (all, own) = (new MixerGroup(), new MixerGroup());
        // This one names no output and follows the global group; the next keeps its own until
        // ResetAudioMixerGroup hands it over to the global one.
        var shares = Audio.Play("song", new SceneObject())!;
        var apart = Audio.Play("song", new SceneObject(), output: own)!;
        Audio.SetGlobalAudioMixerGroup(all);
        Assert.Equal((all, own), (Output(shares), Output(apart)));
        apart.ResetAudioMixerGroup();
        Assert.Equal(all, Output(apart));
        Audio.ResetOutputAudioMixerGroup();
        Assert.Null(Output(shares));

        static MixerGroup? Output(ICoreAudioSource sound) => sound.SceneObject!.Get<AudioSource>()!.Output;
    }

    [Fact]
    public void A_stopped_framework_is_silent_and_leaves_nothing_behind()
    {
        var car = new SceneObject("car");
        Audio.Play("song", car);
        // Taken before the stop, so that the call below reaches the stopped service itself, which
        // answers with null.
        var old = Audio;
        Core.Deinitialize();
        Frames(3);
        Assert.Null(old.Play("a"));
        // Both the playing source and those waiting in the pool must be gone.
        Assert.Empty(Find.All<AudioSource>());
    }
}
