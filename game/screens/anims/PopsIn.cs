using Tumble.UI;

namespace Hurtle;

/// <summary>Comes out of nearly nothing, a little too large at first, whenever its object appears. In real time.</summary>
public sealed class PopsIn : Component
{
    /// <summary>Seconds that it takes, and that it waits before.</summary>
    public float duration = 0.22f, delay;

    /// <summary>How large it gets on the way. What is wide needs less.</summary>
    public float largest = 1.15f;

    protected override void OnEnabled() => Run(Appear());
    protected override void OnDisabled() => Transform.LocalScale = Vector3.One;

    IEnumerator Appear()
    {
        if (delay > 0)
        {
            Transform.LocalScale = Vector3.Zero;
            yield return Wait.RealSeconds(delay);
        }
        yield return Motion.Appear(Transform, duration, largest);
    }
}
