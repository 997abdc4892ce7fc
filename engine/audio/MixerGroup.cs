using Tumble.Objects;

namespace Tumble.Audio;

/// <summary>Sounds that are turned up and down together.</summary>
public sealed class MixerGroup : EngineAsset
{
    /// <summary>0 to 1.</summary>
    public float Volume { get; set; } = 1;
}
