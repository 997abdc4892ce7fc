using Tumble.Objects;

namespace Talvori.Audio;

/// <summary>Lets buttons and other events of a scene play sounds by key.</summary>
public sealed class AudioCommands : Component
{
    [EventMethod] public void Play(SoundParameter sound) => Core.Audio?.Play(sound.soundKey);
    [EventMethod] public void PlayPredefinedButtonSound() => Core.Audio?.PredefinedSounds?.ButtonClick.Play();
}

/// <summary>Names the sound for <see cref="AudioCommands.Play"/>: "clicked": "Play(.:SoundParameter)".</summary>
public sealed class SoundParameter : EventParameterComponent
{
    [SoundKey] public string soundKey = "";
}
