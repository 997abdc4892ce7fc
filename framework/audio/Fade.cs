using System.Collections;
using Tumble.Time;

namespace Talvori.Audio;

/// <summary>A factor of a volume that can glide to silence and back, in real time.</summary>
/// <param name="changed">Lets sounds take the new value.</param>
sealed class Fade(Action changed)
{
    IEnumerator? gliding;

    public float Volume { get; private set; } = 1;

    public void JumpTo(float volume)
    {
        if (gliding is not null)
            Core.RuntimeHost?.StopRoutine(gliding);
        gliding = null;
        Volume = volume;
        changed();
    }

    /// <param name="seconds">From silence to the full volume, or from the present one to silence.</param>
    public void GlideTo(float volume, float seconds, Action? arrived = null)
    {
        JumpTo(Volume);
        gliding = Glide(volume, Math.Max(volume, Volume) * Clock.UnscaledDelta / seconds, arrived);
        Core.RuntimeHost?.StartRoutine(gliding);
    }

    IEnumerator Glide(float target, float step, Action? arrived)
    {
        while (Volume != target)
        {
            Volume = target > Volume ? MathF.Min(Volume + step, target) : MathF.Max(Volume - step, target);
            changed();
            yield return null;
        }
        gliding = null;
        arrived?.Invoke();
    }
}
