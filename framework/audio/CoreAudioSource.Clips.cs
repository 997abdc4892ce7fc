/*
 * Takes the clips of a request from the queue one by one, finds a source for each and gets its
 * audio. SetUpNext drives this: SetUp fills in the values and the source, then LoadClip either has
 * the clip at once or starts a background read in ReadFile. Such a read ends in Arrive, which runs
 * the playback that was put off in startWhenLoaded. Leave takes the sound off the service's list
 * and makes a running read void.
 */
using Talvori.Audio.Configuration;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Audio;

public sealed partial class CoreAudioSource
{
    object? loading;   // the read that the sound waits for

    /// <summary>Gets ready for the next clip that can be had; false if there is none.</summary>
    bool SetUpNext()
    {
        // With clips A and B, where A isn't in Resources, A is set up, found to have no clip, and
        // B is tried next. A file counts as ready while it is being read, so a missing one shows
        // up only in Arrive.
        while (clipsToPlay.TryDequeue(out var next))
        {
            Leave();
            SetUp(next);
            if (IsReady)
                return true;
            if (IsManagedByAudioService)
                Leave();
        }
        return false;
    }

    void SetUp(SoundData next)
    {
        soundData = next;
        Tag = next.tag;
        volume = Math.Clamp(next.soundPlaybackData.defaultVolume, 0, 1);
        audioSource = IsManagedByAudioService ? service.TakeSource(at) : audioSource.OrNull() ?? OwnSource();
        next.soundPlaybackData.ApplyTo(audioSource);
        audioSource.Output = MixerGroup;
        service.Add(this);
        // The Tag setter has refreshed the volume already, but for a borrowed source that was
        // before there was one.
        RefreshVolume();
        LoadClip();
    }

    AudioSource OwnSource()
    {
        var carrier = at ?? new SceneObject(soundData.key);
        return carrier.Get<AudioSource>() ?? carrier.Add<AudioSource>();
    }

    /// <summary>The service knows it no more, and has back what it lent.</summary>
    void Leave()
    {
        (loading, startWhenLoaded) = (null, null);
        service.Remove(this);
        if (!IsManagedByAudioService || audioSource is null)
            return;
        service.ReturnSource(audioSource, at);
        audioSource = null;
    }

    void LoadClip()
    {
        switch (soundData.soundSource)
        {
            case SoundSource.StreamingAssets:
                ReadFile();
                break;
            case SoundSource.AssetBundle:
                TakeClip(service.FindInBundles(soundData));
                break;
            default:
                TakeClip(soundData.soundSource == SoundSource.Resources ? Resources.Load<AudioClip>(soundData.pathToAudioFile) : null);
                break;
        }
    }

    void ReadFile()
    {
        var sound = soundData;
        // A fresh object marks this read: Leave clears it and a later read replaces it, and Arrive
        // then drops the outdated result.
        object request = loading = new();
        Background.Run(Read, Arrive, e =>
        {
            Log.Error(e.Message);
            Arrive(null);
        });

        AudioClip? Read() => AudioClips.Read(sound.key, ContentFiles.Bytes(sound.pathToAudioFile)
            ?? throw new FileNotFoundException($"There is no file \"{sound.pathToAudioFile}\" in the content folder"));

        void Arrive(AudioClip? clip)
        {
            if (request != loading)
                return;   // it was stopped meanwhile
            // Cleared before start runs, because Play and FadeIn only put themselves off again
            // while a read is under way.
            loading = null;
            TakeClip(clip);
            if (clip is not null)
                Events.Raise(ClipLoaded);
            if (startWhenLoaded is not { } start)
                return;
            startWhenLoaded = null;
            if (clip is null || !EngineObject.Alive(audioSource))
                End();
            else
                start();
        }
    }

    void TakeClip(AudioClip? clip)
    {
        audioSource!.Clip = clip;
        if (clip is null)
            Log.WarningFormat("There is no sound with a key: '{0}' and a source: '{1}' at a path: '{2}'.", soundData.key, soundData.soundSource, soundData.pathToAudioFile);
    }
}
