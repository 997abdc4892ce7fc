/*
 * Checks that sounds load from the game's resources, from loose files and from asset bundles, and
 * that a missing or broken entry harms no other. Each test ships its entries with Configure and
 * calls Restart before it plays them. Loose files are read while frames pass, so a sound can be
 * stopped, deleted or lose its object before it has a clip. Problems are expected as reported
 * errors or log lines, mostly with a null or a silent handle as the result.
 */
using System.IO.Compression;
using Talvori.Config;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;

namespace Talvori.Tests.Audio;

/// <summary>Where sounds come from, and what if something is wrong there.</summary>
public class LoadingTests : AudioTest
{
    [Fact]
    public void What_is_not_there_is_reported_and_costs_nothing()
    {
        Configure(groups: Group("hits", "PlayOneRandomSound", "gone", "b") + "," + Group("none", "PlayOneRandomSound", "gone"));
        Restart();
        Assert.Null(Audio.Play("A"));   // letters count
        ExpectError("There is no sound with a key: 'A' in the Audio Config Node.");
        Assert.Null(Audio.Play("none"));
        // The group chooses at random, but "gone" is left out of the choice, so the answer is
        // certain to be "b".
        Assert.Equal("b", Audio.Play("hits")!.Key);
        ExpectError("There is no sound with a key: 'gone'");

        // A key without a file still gives a handle, only a silent one, where an unknown key gives
        // null. Twenty such plays must not use up or add any sources.
        int sources = Find.All<AudioSource>().Count;
        for (int i = 0; i < 20; i++)
            Assert.False(Audio.Play("lost")!.IsPlaying);
        Assert.Equal(sources, Find.All<AudioSource>().Count);
        Assert.Contains(lines, line => line.Contains("There is no sound with a key: 'lost' and a source: 'Resources' at a path: 'nowhere'."));

        // The cast selects the overload that takes an object; a null there is a mistake of the
        // caller and throws.
        Assert.Throws<ArgumentNullException>(() => Audio.Play("a", (SceneObject)null!));
    }

    [Fact]
    public void A_bad_entry_costs_no_other_its_sound()
    {
        // Damaged in several ways: entries that are null, a key that is null, a type number
        // outside the named ones, and null where a tag or playback data belongs. Only "odd" has a
        // usable key and must still play.
        Configure("""null, {"key":null}, {"key":"odd","pathToAudioFile":"b","type":7,"tag":null,"soundPlaybackData":null},""", "null, {\"groupKey\":null,\"soundsKeys\":null}");
        Restart();
        Assert.True(Audio.Play("odd")!.IsPlaying);
        Audio.SetVolume(0.5f);
        Assert.Equal(0.5f, Sounding[0].Volume);

        // The patch addresses entries by index while the framework runs. Nine sounds are
        // configured, so 20 lies beyond the end, as 3 does for the two groups; the new sound and
        // the old ones must play all the same.
        ConfigTools.ApplyPatch("""{"audio":{"soundsData":{"0":null,"20":{"key":"late","pathToAudioFile":"c"}},"soundGroupsData":{"3":null},"predefinedSounds":null}}""", permanent: false);
        Assert.True(Audio.Play("late")!.IsPlaying);
        Assert.True(Audio.Play("a")!.IsPlaying);
    }

    [Fact]
    public void A_file_from_outside_sounds_once_it_is_read_unless_it_was_stopped()
    {
        // Two seconds are long enough for the first sound to be playing still at the end of the
        // test.
        Write("common/extra/long.wav", Tone(2));
        Configure("""
            {"key":"extra","pathToAudioFile":"extra/long.wav","soundSource":"StreamingAssets"},
            {"key":"no file","pathToAudioFile":"extra/no.wav","soundSource":"StreamingAssets"},
            """);
        Restart();
        var heard = Audio.Play("extra", startTime: 0.5f)!;
        var unheard = Audio.Play("extra")!;
        unheard.Stop();
        // The file has not been read yet. The Stop above falls into this gap, and must keep the
        // sound from starting later.
        Assert.Null(heard.Clip);
        Frames(4);
        Assert.Equal((true, false), (heard.IsPlaying, unheard.IsPlaying));
        // The start time was kept during the wait; the frames since then may have added at most a
        // tenth of a second.
        Assert.InRange(heard.Time, 0.5f, 0.6f);

        var car = new SceneObject("car");
        var late = Audio.Play("extra", car)!;
        // The object goes while the file is still being read, so the sound must not start
        // afterwards.
        EngineObject.Destroy(car);
        var slow = Audio.FadeIn("extra", 1)!;
        Frames(4);
        Assert.False(late.IsPlaying);
        Assert.True(slow.IsPlaying);
        Assert.InRange(Sounding.Min(source => source.Volume), 0.001f, 0.06f);   // the fade has waited for the file
        slow.Stop();
        Frames(1);

        var unwanted = Audio.GetAudioSource("extra");
        // Deletes the source from inside its own event. The variable turning null proves that the
        // event came.
        unwanted!.ClipLoaded += () => Audio.DeleteCoreAudioSource(ref unwanted);
        unwanted.Play();
        Frames(4);
        Assert.Null(unwanted);

        Audio.Play("no file");
        Frames(4);
        ExpectError("no.wav");
        // Only the very first sound is left: the others were stopped, deleted, lost their object
        // or had no file.
        Assert.Single(Sounding);
    }

    [Fact]
    public async Task Sounds_come_from_asset_bundles_too()
    {
        string file = Path.Combine(Folders.Data, "extra");
        // A bundle is a zip archive here. It has to be closed before AssetBundle.Open, since
        // closing writes its directory. The name differs in case from the configured path and must
        // be found nevertheless; the text file must not be taken for a sound.
        using (var archive = ZipFile.Open(file, ZipArchiveMode.Create))
            foreach (string name in new[] { "assets/Packs/Bell.wav", "assets/packs/readme.txt" })
            {
                // Closed at the end of each round, as a new archive allows only one open entry at
                // a time.
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(Tone(0.5f));
            }
        Configure("""{"key":"bell","pathToAudioFile":"packs/bell.wav","soundSource":"AssetBundle"},""");
        Restart();
        using var bundle = AssetBundle.Open(file);

        Audio.Play("bell");
        ExpectError("has to be loaded first");
        var first = Audio.LoadAssetBundleSoundsAsync(bundle);
        // Both loads want the same key. The first one gets it, and the second gives null and
        // reports the duplicate.
        var second = Audio.LoadAssetBundleSoundsAsync(bundle);
        Frames(10);
        Assert.Equal(["bell"], await first);
        Assert.Null(await second);
        ExpectError("Duplicated keys: bell.");
        Assert.True(Audio.Play("bell")!.IsPlaying);

        Audio.UnloadAssetBundleSounds(["bell"]);
        Audio.UnloadAssetBundleSounds(["bell"]);
        Assert.Contains(lines, line => line.Contains("No sounds to unload!"));
        // After the unloading the key is free again, so the same bundle loads without a complaint
        // about duplicates.
        Assert.Equal(["bell"], Audio.LoadAssetBundleSounds(bundle));
        Assert.Null(Audio.LoadAssetBundleSounds(null));
        ExpectError("it is null");
    }

    [Fact]
    public void A_broken_sound_costs_no_other_of_its_bundle()
    {
        string file = Path.Combine(Folders.Data, "extra");
        using (var archive = ZipFile.Open(file, ZipArchiveMode.Create))
            foreach (var (name, bytes) in new[] { ("assets/bad.wav", new byte[3]), ("assets/bell.wav", Tone(0.5f)) })
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(bytes);
            }
        Configure("""{"key":"bell","pathToAudioFile":"bell.wav","soundSource":"AssetBundle"}, {"key":"bad","pathToAudioFile":"bad.wav","soundSource":"AssetBundle"},""");
        Restart();
        using var bundle = AssetBundle.Open(file);
        Audio.LoadAssetBundleSounds(bundle);
        ExpectError("has no sound \"assets/bad.wav\"");
        Assert.True(Audio.Play("bell")!.IsPlaying);
        Assert.False(Audio.Play("bad")!.IsPlaying);
    }
}
