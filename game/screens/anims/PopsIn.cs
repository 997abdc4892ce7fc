using Tumble.UI;

namespace Hurtle;

/// <summary>Comes out of nearly nothing, a little too large at first, whenever its object appears. In real time.</summary>
public sealed class PopsIn : Component
{
    /// <summary>Seconds.</summary>
    public float duration = 0.22f;

    protected override void OnEnabled() => Run(Motion.Appear(Transform, duration));
    protected override void OnDisabled() => Transform.LocalScale = Vector3.One;
}
