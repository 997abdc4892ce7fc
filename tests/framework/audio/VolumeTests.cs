/*
 * Checks how the separate volumes multiply into what a sounding source plays at, and how mutes,
 * fades and tags act on that product. The tests change settings through Audio and then read the
 * outcome from the sources in Sounding, mostly by way of Heard. Fades are followed by letting time
 * pass with Seconds and comparing within a tolerance, since the exact value depends on the frame
 * that is reached.
 */
using Talvori.Audio;
using Tumble.Time;

namespace Talvori.Tests.Audio;

public class VolumeTests : AudioTest
{
    static float Heard => Sounding[0].Volume;

    [Fact]
    public void All_volumes_count_together_and_survive_a_restart()
    {
        Audio.SetVolume(0.5f);
        Audio.SetVolume(0.8f, SoundType.Music);
        // Too high a value is held to the top of the range: the voice volume reads 1 after the
        // restart, not 7.
        Audio.SetVolume(7, SoundType.Voice);
        var song = Audio.Play("song")!;
        song.Volume = 0.5f;
        // 0.5 overall × 0.8 for music × 0.5 of the song itself gives 0.2; with the overall volume
        // at 1 it is 0.4.
        Assert.Equal(0.2f, Heard, 0.0001f);
        Audio.SetVolume(1);
        Assert.Equal(0.4f, Heard, 0.0001f);

        Core.Data!.SaveAllImmediately();
        Restart();
        Assert.Equal((1f, 0.8f, 1f, 1f), (Audio.GetVolume(), Audio.GetVolume(SoundType.Music), Audio.GetVolume(SoundType.Voice), Audio.GetVolume(SoundType.Sfx)));
    }

    [Fact]
    public void While_muted_effects_do_not_start_and_music_waits_to_be_heard()
    {
        var told = new List<bool>();
        Audio.MutedAllAudio += told.Add;
        Audio.SetMute(true);
        Core.Data!.SaveAllImmediately();
        int ends = 0;
        Assert.False(Audio.Play("a", () => ends++)!.IsPlaying);
        Audio.Play("song");
        // The effect's end callback has not run, while the song has a source that plays at volume
        // 0.
        Assert.Equal((0f, 0), (Heard, ends));
        Audio.SetMute(false);
        Assert.Equal(1, Heard);
        Assert.Equal([true, false], told);

        // The save came while muted and the unmuting was not saved after it, so the restart finds
        // the mute again.
        Restart();
        Assert.True(Audio.IsMuted());
    }

    public static TheoryData<Action<bool>, Func<bool>> Mutes => new()
    {
        { muted => Audio.SetMute(muted, 1), () => Audio.IsMuted() },
        { muted => Audio.SetMute(muted, SoundType.Music, 1), () => Audio.IsMuted(SoundType.Music) },
        { muted => Audio.SetMute(muted, "cabin", 1), () => Audio.IsMuted("cabin") },
    };

    [Theory]
    [MemberData(nameof(Mutes), DisableDiscoveryEnumeration = true)]
    public void A_mute_fades_in_real_time_and_so_does_its_end(Action<bool> mute, Func<bool> isMuted)
    {
        // Game time stands still, so only a fade that runs on real time can move.
        Clock.Scale = 0;
        Audio.Play("radio")!.Volume = 0.5f;
        mute(true);
        Seconds(0.5f);
        Assert.Equal(0.25f, Heard, 0.02f);
        Assert.False(isMuted());
        Seconds(0.6f);
        Assert.Equal((0f, true), (Heard, isMuted()));

        mute(false);
        Seconds(0.5f);
        Assert.Equal(0.25f, Heard, 0.02f);
        Assert.False(isMuted());
        mute(true);   // turns round where it is
        Seconds(0.5f);
        // The new fade starts at the 0.25 reached and takes its own full second, so half of it
        // leaves 0.125.
        Assert.Equal(0.125f, Heard, 0.02f);
        mute(false);
        Seconds(1);
        Assert.Equal(0.5f, Heard);
    }

    [Fact]
    public void A_temporary_silence_lasts_until_all_have_taken_it_back()
    {
        Audio.Play("song");
        Audio.SetMuteTemporary(true);
        Audio.SetMuteTemporary(true);
        // Silences are counted: two were asked for, so the first one taken back still leaves all
        // muted.
        Assert.Equal(0, Heard);
        Audio.SetMuteTemporary(false);
        Assert.True(Audio.IsMuted());
        Audio.SetMuteTemporary(false, 1);
        Audio.SetMuteTemporary(false);   // one too many
        Seconds(0.5f);
        Assert.Equal(0.5f, Heard, 0.02f);
        Seconds(0.6f);
        Assert.Equal(1, Heard);
    }

    [Fact]
    public void A_tag_turns_its_sounds_down_and_leaves_the_others()
    {
        Audio.Play("song");
        Audio.SetVolume(0.5f, "cabin");
        Audio.SetMute(true, "cabin");
        Audio.Play("radio");
        // The tag was set before the radio started, so a new sound must pick up the mute its tag
        // already has.
        Assert.Equal([0, 1], Sounding.Select(source => source.Volume).Order());
        Audio.SetMute(false, "cabin");
        Assert.Equal([0.5f, 1], Sounding.Select(source => source.Volume).Order());
        Audio.SetVolume(0.5f, "cabin");   // now also as the playing sound's own
        Assert.Equal([0.25f, 1], Sounding.Select(source => source.Volume).Order());
    }
}
