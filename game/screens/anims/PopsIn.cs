using Hurtle.Audio;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Lets its object grow out of nearly nothing, a little too large at first, whenever it appears. In real time.</summary>
public sealed class PopsIn : Component
{
    /// <summary>Seconds that it takes, and that it waits before.</summary>
    public float duration = 0.22f, delay;

    /// <summary>How large it gets on the way. What is wide needs less.</summary>
    public float largest = 1.15f;

    /// <summary>The sound as it appears.</summary>
    public SfxManager.ClipType? sound;

    protected override void OnEnabled() => Run(Appear());
    protected override void OnDisabled() => Transform.LocalScale = Vector3.One;

    IEnumerator Appear()
    {
        if (delay > 0)
        {
            Transform.LocalScale = Vector3.Zero;
            yield return Wait.RealSeconds(delay);
        }
        if (sound is { } clip)
        {
            yield return null;   // what a scene hides as it begins stays silent
            SfxManager.Instance?.PlaySound(clip, 0.7f);
        }
        yield return Motion.Appear(Transform, duration, largest);
    }
}
