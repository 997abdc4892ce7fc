/*
 * Covers the components that give objects in a scene their sounds: SFXPlayer for hits,
 * SfxPlayHandler for effects with a delay or a changing pitch, PlayAudio for ambience, and
 * AudioEntity for a clip with its source. The constructor makes the SfxManager that the tests ask
 * what is playing and use to switch the sound. Speakers made by Source hold silent clips, since
 * these tests look at state, time, pitch and volume, not at samples. Checks are placed a little
 * before and after the moment at which something should change.
 */
using System.Numerics;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;
using static Hurtle.Audio.SfxManager;

namespace Hurtle.Tests.Audio;

/// <summary>What level authors put on things that are to be heard.</summary>
public class SceneSoundTests : GameTest
{
    readonly SfxManager sounds;

    public SceneSoundTests()
    {
        new SceneObject("Sounds").Add<SfxManager>();
        sounds = SfxManager.Instance!;
    }

    static AudioSource Source(float seconds = 0.5f)
    {
        var source = new SceneObject("speaker").Add<AudioSource>();
        source.Clip = Clip(seconds);
        return source;
    }

    /// <summary>
    /// All samples are zero; just the length matters. At 8000 a second, half a second is 4000
    /// samples.
    /// </summary>
    static AudioClip Clip(float seconds = 0.5f) => new("clip", 8000, new float[(int)(8000 * seconds)]);

    /// <summary>
    /// The layer tells a vehicle from other things. The box has a body that isn't kinematic, so it
    /// falls on whatever lies below.
    /// </summary>
    static Body Box(string layer, Vector3 at)
    {
        var box = new SceneObject(layer) { Layer = Layers.Named(layer) };
        box.Transform.Position = at;
        box.Add<BoxCollider>();
        return box.Add<Body>();
    }

    [Fact]
    public void A_car_is_heard_from_its_start_to_its_crash()
    {
        // The constructor's manager has to go before the scene loads, so that it has no part in
        // the run.
        EngineObject.Destroy(sounds.Object);
        Scenes.Load("sounds-of-a-run");
        Frames(1);
        var heard = new HashSet<string>();
        var sources = Find.All<AudioSource>();
        // 600 frames are ten seconds. Names are gathered in each of them, because a short sound
        // may be over long before the end.
        for (int i = 0; i < 600; i++)
        {
            Frames(1);
            heard.UnionWith(sources.Where(source => source.IsPlaying).Select(source => source.Clip!.Name));
        }
        // Beginnings of names, so that any variant counts: "carHit" is met by "carHit1".
        foreach (string part in new[] { "engineStart", "engineLoop", "flyLoop", "pickupCoinShort", "carHit", "woodBreak", "ragdollHit" })
            Assert.Contains(heard, name => name.StartsWith(part));
    }

    [Fact]
    public void A_thing_sounds_when_the_vehicle_hits_it_for_the_first_time()
    {
        var bell = Box("Default", Vector3.Zero);
        bell.IsKinematic = true;
        bell.Object.Add<SFXPlayer>().clips = [ClipType.hitmetal];

        // Something that is no vehicle lands first. It must stay silent, and must not use up the
        // one hit that sounds.
        Box("Default", new(-0.3f, 1.2f, 0));
        Seconds(0.5f);
        Assert.False(sounds.IsPlaying(ClipType.hitmetal));
        Box("Vehicle", new(0.9f, 1.5f, 0));
        WaitFor(() => sounds.IsPlaying(ClipType.hitmetal), "the hit", seconds: 1);
        // The first sound has to be over before the second vehicle lands, or its rest would be
        // taken for a new one.
        Seconds(1);
        Box("Vehicle", new(-0.9f, 1.5f, 0));
        for (int i = 0; i < 60; i++)
        {
            Assert.False(sounds.IsPlaying(ClipType.hitmetal));
            Frames(1);
        }
    }

    [Fact]
    public void An_effect_starts_and_ends_at_its_time()
    {
        var handler = new SceneObject().Add<SfxPlayHandler>();
        (handler.clips, handler.loop, handler.useTimeForDelay, handler.delay, handler.playDuration) = ([ClipType.blender], true, true, 2, 3);
        // The clock runs at double speed and the handler follows it: the delay of 2 takes 1 second
        // and the duration of 3 takes 1.5. The effect is thus heard from 1 to 2.5, and the checks
        // stand at 0.9, 1.1, 2.4 and 2.6.
        Clock.Scale = 2;
        handler.InvokePlaySfx();
        Seconds(0.9f);
        Assert.False(sounds.IsPlaying(ClipType.blender));
        Seconds(0.2f);
        Assert.True(sounds.IsPlaying(ClipType.blender));
        Seconds(1.3f);
        Assert.True(sounds.IsPlaying(ClipType.blender));
        Seconds(0.2f);
        Assert.False(sounds.IsPlaying(ClipType.blender));
    }

    [Fact]
    public void An_effect_speeds_up_and_runs_down_and_ends_with_its_object()
    {
        var handler = new SceneObject().Add<SfxPlayHandler>();
        (handler.clips, handler.loop, handler.useStartDuration, handler.useStopDuration) = ([ClipType.blender], true, true, true);
        handler.InvokePlaySfx();
        // The pitch climbs from 0.5 to 1 in a second, so halfway it is 0.75; at 1.1 seconds it has
        // arrived and stays there.
        Assert.Equal(0.5f, sounds.GetSoundPitch(ClipType.blender));
        Seconds(0.5f);
        Assert.Equal(0.75f, sounds.GetSoundPitch(ClipType.blender), 0.02f);
        Seconds(0.6f);
        Assert.Equal(1, sounds.GetSoundPitch(ClipType.blender));

        // Stopping runs the same way down, and the sound goes on meanwhile: after half a second
        // the pitch is back at 0.75.
        handler.StopSfx();
        Seconds(0.5f);
        Assert.Equal(0.75f, sounds.GetSoundPitch(ClipType.blender), 0.02f);
        handler.InvokePlaySfx();   // turns round; the stop is forgotten
        // Longer than the rest of the way down, so a stop that was still pending would have
        // silenced it by now.
        Seconds(1.5f);
        Assert.True(sounds.IsPlaying(ClipType.blender));

        // No frame runs before the check: the sound has to end in the moment the object is
        // switched off.
        handler.Object.SetActive(false);
        Assert.False(sounds.IsPlaying(ClipType.blender));
    }

    [Fact]
    public void An_ambience_repeats_after_a_pause_and_follows_the_players_switch()
    {
        var birds = Source();
        var player = birds.Object.Add<PlayAudio>();
        (player.audioSource, player.loop, player.intervalRange, player.delay) = (birds, true, [1, 1], 0.5f);
        bool[] heard = new bool[6];
        Frames(1);
        for (int i = 0; i < heard.Length; i++)
        {
            Seconds(0.25f);
            heard[i] = birds.IsPlaying;
            Seconds(0.25f);
        }
        Assert.Equal([false, true, false, true, false, true], heard);

        sounds.SwitchSoundEnabled();
        Assert.True(birds.Mute);
        sounds.SwitchSoundEnabled();
        Assert.False(birds.Mute);
    }

    [Theory]
    [InlineData("noon", "harbourLoop")]
    [InlineData("canyon", "canyonLoop")]
    [InlineData("snow", "snowLoop")]
    public void A_place_is_never_silent_unless_the_player_wants_it(string sky, string air)
    {
        // With the sound off, the air of the sky still plays, but muted. That way it is there at
        // once when the player switches the sound on, without anything having to start it.
        AudioEnabled = false;
        Templates.Instantiate($"skies/{sky}");
        Frames(2);
        // Single also demands that no other source is playing.
        var source = Find.All<AudioSource>().Single(source => source.IsPlaying);
        Assert.Equal((air, true, true), (source.Clip!.Name, source.Loop, source.Mute));
        sounds.SwitchSoundEnabled();
        Assert.False(source.Mute);
    }

    [Fact]
    public void The_wind_of_the_start_dies_away_during_the_run()
    {
        // A minute long, so that the clip can't end before the volume has faded.
        var wind = Source(seconds: 60);
        var player = wind.Object.Add<PlayAudio>();
        (player.audioSource, player.decreaseVolumeAfterGameplayStart, player.decreaseVolumeFactor) = (wind, true, 0.5f);
        // Before the run starts, time alone must not lower the volume.
        Seconds(1);
        Assert.Equal(1, wind.Volume);
        GameManager.inGameplay = true;
        Seconds(1);
        // The factor is the loss in a second: 1 - 0.5 = 0.5 now, and zero after two seconds. At
        // 2.1 it must be exactly 0, not below.
        Assert.Equal(0.5f, wind.Volume, 0.02f);
        Seconds(1.1f);
        Assert.Equal(0, wind.Volume);
    }

    [Fact]
    public void A_clip_keeps_its_source_until_that_is_gone()
    {
        var (first, second) = (new SceneObject("first"), new SceneObject("second"));
        var entity = new AudioEntity { clip = Clip() };
        entity.Play(first, pitch: 1.5f, volume: 0.5f);
        // The second call names another object, but the source stays on the first, with the pitch
        // and volume it was given there.
        entity.Play(second);
        Assert.Equal((first, 1.5f, 0.5f), (entity.audioSource!.Object, entity.audioSource.Pitch, entity.audioSource.Volume));
        EngineObject.Destroy(first);
        // The old source went with its object, so this call has to make a new one, now on the
        // second.
        entity.Play(second);
        Assert.Equal(second, entity.audioSource.Object);

        AudioEnabled = false;
        // Stopped first, since it was still playing; with the sound off, the next Play must not
        // start it again.
        entity.Stop();
        entity.Play();
        Assert.False(entity.IsPlaying);
    }
}
