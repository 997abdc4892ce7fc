using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Audio;

/// <summary>The player's ears, for sounds that have a place in the world. Without a listener in the scene they are at the camera that shows.</summary>
public sealed class AudioListener : Component
{
    static AudioListener? present;

    static AudioListener() => Loop.WasReset += Reset;

    /// <summary>How loud everything is, 0 to 1.</summary>
    public static float Volume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Factor on every sound, whatever else turns it up or down: so that games that are built alike are about as loud.</summary>
    public static float Gain { get; set => field = Math.Max(value, 0); } = 1;

    /// <summary>Halts all sounds, except those that ignore it.</summary>
    public static bool Paused { get; set; }

    /// <summary>Null where nobody listens from anywhere: then all sounds are as near as can be.</summary>
    internal static Transform? Ears => present.OrNull()?.Transform ?? Camera.Shown?.Transform;

    protected internal override void OnEnabled() => present = this;

    protected internal override void OnDisabled()
    {
        if (ReferenceEquals(present, this))
            present = null;
    }

    static void Reset()
    {
        present = null;
        Volume = Gain = 1;
        Paused = false;
    }
}
