using System.IO.Compression;
using System.Numerics;
using Talvori.Audio;
using Talvori.Config;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;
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
            sound.Stop();
        }
        Assert.Equal((7, 7), (ends, stops));
        Assert.Equal(10, Find.All<AudioSource>().Count);   // as many as were made in advance

        for (int i = 0; i < 6; i++)
            Audio.Play("a");
        Assert.Equal(6, Sounding.Count);
    }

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
            if (sound.IsPlaying && heard.LastOrDefault() != sound.Key)
                heard.Add(sound.Key);
            Frames(1);
        }
        Assert.Equal(count, heard.Count);
        Assert.Equal(count, heard.Distinct().Count());
        Assert.Equal(1, stops);
    }

    [Fact]
    public void Sounds_of_one_key_take_turns_also_after_a_restart()
    {
        Configure("""{"key":"step","pathToAudioFile":"b"},{"key":"step","pathToAudioFile":"c"},""");
        Restart();
        Assert.Equal(["b", "c", "b"], Enumerable.Range(0, 3).Select(_ => Audio.Play("step")!.Clip!.Name));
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
    public void What_is_not_there_is_reported_and_costs_nothing()
    {
        Configure(groups: Group("hits", "PlayOneRandomSound", "gone", "b") + "," + Group("none", "PlayOneRandomSound", "gone"));
        Restart();
        Assert.Null(Audio.Play("A"));   // letters count
        ExpectError("There is no sound with a key: 'A' in the Audio Config Node.");
        Assert.Null(Audio.Play("none"));
        Assert.Equal("b", Audio.Play("hits")!.Key);
        ExpectError("There is no sound with a key: 'gone'");

        int sources = Find.All<AudioSource>().Count;
        for (int i = 0; i < 20; i++)
            Assert.False(Audio.Play("lost")!.IsPlaying);
        Assert.Equal(sources, Find.All<AudioSource>().Count);
        Assert.Contains(lines, line => line.Contains("There is no sound with a key: 'lost' and a source: 'Resources' at a path: 'nowhere'."));

        Assert.Throws<ArgumentNullException>(() => Audio.Play("a", (SceneObject)null!));
    }

    [Fact]
    public void A_bad_entry_costs_no_other_its_sound()
    {
        Configure("""null, {"key":null}, {"key":"odd","pathToAudioFile":"b","type":7,"tag":null,"soundPlaybackData":null},""", "null, {\"groupKey\":null,\"soundsKeys\":null}");
        Restart();
        Assert.True(Audio.Play("odd")!.IsPlaying);
        Audio.SetVolume(0.5f);
        Assert.Equal(0.5f, Sounding[0].Volume);

        ConfigTools.ApplyPatch("""{"audio":{"soundsData":{"0":null,"20":{"key":"late","pathToAudioFile":"c"}},"soundGroupsData":{"3":null},"predefinedSounds":null}}""", permanent: false);
        Assert.True(Audio.Play("late")!.IsPlaying);
        Assert.True(Audio.Play("a")!.IsPlaying);
    }

    [Fact]
    public void A_sound_follows_its_object_and_ends_with_it()
    {
        var car = new SceneObject("car");
        car.Transform.Position = new(5, 0, 0);
        int ends = 0;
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
            Assert.True(speaker.Get<AudioSource>()!.IsPlaying);
            Seconds(0.6f);
            Assert.False(bell.IsPlaying);
        }
        bell.Play();
        bell.FadeOut(2);
        Seconds(0.6f);
        bell.Play();   // the last time's fade is over with it
        Assert.Equal(1, speaker.Get<AudioSource>()!.Volume);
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
        Assert.Single(Sounding);
    }

    [Fact]
    public void Who_hears_of_an_end_may_start_and_delete_sounds_that_end_with_it()
    {
        ICoreAudioSource? again = null, gone = null;
        var told = new List<string>();
        Audio.Play("a", () =>
        {
            again!.Play(() => told.Add("again"));
            Audio.DeleteCoreAudioSource(ref gone);
        });
        (again, gone) = (Audio.GetAudioSource("a")!, Audio.GetAudioSource("a")!);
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
        Seconds(1);
        Assert.Equal((true, at), (sound.IsPaused, sound.Time));
        sound.Time = 3;
        Assert.Contains(lines, line => line.Contains("Playback position you are trying to set (3) is greater than the Audio Clip's length (0.5)."));
        sound.Play();
        Assert.True(sound.IsPlaying);
        Seconds(0.4f);
        Assert.False(sound.IsPlaying);
    }

    [Fact]
    public void A_sound_fades_in_and_out_and_keeps_the_volume_that_the_game_gives_it()
    {
        var song = Audio.FadeIn("song", 1)!;
        song.Volume = 0.5f;
        Seconds(0.5f);
        Assert.Equal(0.25f, Sounding[0].Volume, 0.02f);
        Seconds(0.6f);
        Assert.Equal(0.5f, Sounding[0].Volume);
        song.FadeOut(1);
        Seconds(0.5f);
        Assert.Equal(0.25f, Sounding[0].Volume, 0.02f);
        Seconds(0.6f);
        Assert.Empty(Sounding);
    }

    [Fact]
    public void A_file_from_outside_sounds_once_it_is_read_unless_it_was_stopped()
    {
        Write("common/extra/long.wav", Tone(2));
        Configure("""
            {"key":"extra","pathToAudioFile":"extra/long.wav","soundSource":"StreamingAssets"},
            {"key":"no file","pathToAudioFile":"extra/no.wav","soundSource":"StreamingAssets"},
            """);
        Restart();
        var heard = Audio.Play("extra", startTime: 0.5f)!;
        var unheard = Audio.Play("extra")!;
        unheard.Stop();
        Assert.Null(heard.Clip);
        Frames(4);
        Assert.Equal((true, false), (heard.IsPlaying, unheard.IsPlaying));
        Assert.InRange(heard.Time, 0.5f, 0.6f);

        var car = new SceneObject("car");
        var late = Audio.Play("extra", car)!;
        EngineObject.Destroy(car);
        var slow = Audio.FadeIn("extra", 1)!;
        Frames(4);
        Assert.False(late.IsPlaying);
        Assert.True(slow.IsPlaying);
        Assert.InRange(Sounding.Min(source => source.Volume), 0.001f, 0.06f);   // the fade has waited for the file
        slow.Stop();
        Frames(1);

        var unwanted = Audio.GetAudioSource("extra");
        unwanted!.ClipLoaded += () => Audio.DeleteCoreAudioSource(ref unwanted);
        unwanted.Play();
        Frames(4);
        Assert.Null(unwanted);

        Audio.Play("no file");
        Frames(4);
        ExpectError("no.wav");
        Assert.Single(Sounding);
    }

    [Fact]
    public async Task Sounds_come_from_asset_bundles_too()
    {
        string file = Path.Combine(Folders.Data, "extra");
        using (var archive = ZipFile.Open(file, ZipArchiveMode.Create))
            foreach (string name in new[] { "assets/Packs/Bell.wav", "assets/packs/readme.txt" })
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(Tone(0.5f));
            }
        Configure("""{"key":"bell","pathToAudioFile":"packs/bell.wav","soundSource":"AssetBundle"},""");
        Restart();
        using var bundle = AssetBundle.Open(file);

        Audio.Play("bell");
        ExpectError("has to be loaded first");
        var first = Audio.LoadAssetBundleSoundsAsync(bundle);
        var second = Audio.LoadAssetBundleSoundsAsync(bundle);
        Frames(10);
        Assert.Equal(["bell"], await first);
        Assert.Null(await second);
        ExpectError("Duplicated keys: bell.");
        Assert.True(Audio.Play("bell")!.IsPlaying);

        Audio.UnloadAssetBundleSounds(["bell"]);
        Audio.UnloadAssetBundleSounds(["bell"]);
        Assert.Contains(lines, line => line.Contains("No sounds to unload!"));
        Assert.Equal(["bell"], Audio.LoadAssetBundleSounds(bundle));
        Assert.Null(Audio.LoadAssetBundleSounds(null));
        ExpectError("it is null");
    }

    [Fact]
    public void Nothing_ends_while_the_window_is_in_the_background()
    {
        int ends = 0;
        Audio.Play("a", () => ends++);
        App.SetFocused(false);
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
        var old = Audio;
        Core.Deinitialize();
        Frames(3);
        Assert.Null(old.Play("a"));
        Assert.Empty(Find.All<AudioSource>());
    }
}
