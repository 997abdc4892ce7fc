/*
 * Follows sound keys along their whole way: from the game's source text to the audio
 * configuration, from there to a sound file, and at last to a clip that plays. Two tests compare
 * sets of keys and paths, one runs the content check on a small made-up content folder, and one
 * presses a real key.
 */
using System.Text.RegularExpressions;
using Talvori.Audio;
using Talvori.Audio.Configuration;
using Talvori.Config;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Audio;

/// <summary>A key that names no sound is only noticed by who misses it.</summary>
public partial class SoundKeyTests : GameTest
{
    /// <summary>
    /// Sees only keys written as a literal first argument; a key that comes from a variable is not
    /// checked.
    /// </summary>
    [GeneratedRegex("""Audio\??\.(?:Play|FadeIn|GetAudioSource)\("([^"]+)""")]
    private static partial Regex PlayedKey { get; }

    static AudioConfigNode Config => ConfigTools.LoadConfigFromFile().GetDeserializedPropertyTree<AudioConfigNode>(AudioConfigNode.ConfigKey);

    [Fact]
    public void Every_key_that_the_game_plays_is_in_the_configuration()
    {
        var sources = Directory.EnumerateFiles(Path.Combine(GameContent, "../game"), "*.cs", SearchOption.AllDirectories);
        var played = sources.SelectMany(file => PlayedKey.Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).ToHashSet();
        // Guards against a pattern or path that no longer matches: with nothing found, the next
        // assertion would pass.
        Assert.Contains("Button_Click", played);
        Assert.Empty(played.Except(Config.soundsData.Select(s => s.key)).Except(Config.soundGroupsData.Select(g => g.groupKey)));
    }

    [Fact]
    public void Every_key_of_the_configuration_leads_to_a_sound()
    {
        Assert.DoesNotContain(Config.soundsData, sound => !AudioClips.Exists(sound.pathToAudioFile));
        Assert.Empty(Config.soundGroupsData.SelectMany(g => g.soundsKeys.keys).Except(Config.soundsData.Select(s => s.key)));
    }

    [Fact]
    public void The_content_check_finds_keys_without_a_sound()
    {
        string content = Path.Combine(Folders.Data, "content");
        Directory.CreateDirectory(Path.Combine(content, "common/scenes"));
        // The link brings in the real common/Core, so the check has the real configuration to
        // compare with. HitDefault and Hit1 are known there and give no message; Bim and Bam give
        // one each.
        Directory.CreateSymbolicLink(Path.Combine(content, "common/Core"), Path.Combine(GameContent, "common/Core"));
        File.WriteAllText(Path.Combine(content, "common/scenes/keys.json"), """
            { "children": [ { "name": "Bell", "SoundParameter": { "soundKey": "Bim" } }, { "name": "Horn", "SoundParameter": { "soundKey": "HitDefault" } },
              { "name": "Pole", "AudioCoreInstance": { "sfxNames": ["Hit1", "Bam"] } } ] }
            """);
        Folders.Content = content;
        Assert.Equal(
            [
                """content/scenes/keys.json: Bell: SoundParameter.soundKey is "Bim", and config/audio.json has no sound of that key""",
                """content/scenes/keys.json: Pole: AudioCoreInstance.sfxNames is "Bam", and config/audio.json has no sound of that key""",
            ], ContentCheck.Run());
    }

    [Fact]
    public void A_key_is_heard_when_it_is_pressed()
    {
        WaitFor(() => Core.IsInitialized, "the framework");
        Core.Audio!.Play("Button_Click");
        // Single also fails if a second source is playing.
        Assert.Equal("buttonDown", Find.All<AudioSource>().Single(source => source.IsPlaying).Clip!.Name);
    }
}
