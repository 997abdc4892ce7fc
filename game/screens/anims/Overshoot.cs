using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Gives what slides in a small swell at the end of its way, each time it appears. In real time.</summary>
public sealed class Overshoot : Component
{
    /// <summary>Seconds after it set off, and how large it gets.</summary>
    public float delay = 0.24f, size = 1.04f;

    protected override void OnEnabled() => Run(Swell());
    protected override void OnDisabled() => Transform.LocalScale = Vector3.One;

    IEnumerator Swell()
    {
        yield return Wait.RealSeconds(delay);
        yield return Motion.Pop(Transform, size);
    }
}
