/*
 * Lets a sound be named by a key in the configuration and played through Core.Audio; AudioService
 * hands the set out while it runs.
 */
using Talvori.Serialization.Json;

namespace Talvori.Audio;

/// <summary>Sounds that the framework's own parts play without knowing the game's keys.</summary>
public interface IPredefinedSounds
{
    IPredefinedSound ButtonClick { get; }
}

public interface IPredefinedSound
{
    void Play(Action? playbackEnded = null);
}

public sealed class PredefinedSounds : IPredefinedSounds
{
    [SerializeToJson] PredefinedSound buttonClick = new();

    public IPredefinedSound ButtonClick => buttonClick;
}

public sealed class PredefinedSound : IPredefinedSound
{
    public string key = "";

    public void Play(Action? playbackEnded = null)
    {
        // Only an empty key is caught here; one that names no sound is reported by SoundLibrary.
        if (key.Length == 0)
            Log.Error("PredefinedSound you're trying to play is undefined in the Audio Config Node.");
        else
            Core.Audio?.Play(key, playbackEnded);
    }
}
