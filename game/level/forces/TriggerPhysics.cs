using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Thick air, deep snow: whatever is inside is held back more and more.</summary>
public sealed class TriggerPhysics : Component, ITriggerStayed
{
    /// <summary>The share of the way to the drags below that a body makes in a second.</summary>
    const float Speed = 5;

    public float targetDrag = 1;

    /// <summary>How much the turning is held back in the end; below 0 it stays free.</summary>
    public float angularTargetDrag = -1;

    public void OnTriggerStayed(Collider other)
    {
        if (other.Body is not { } body)
            return;
        float share = Math.Clamp(Clock.FixedStep * Speed, 0, 1);
        body.Drag = Ease.Mix(body.Drag, targetDrag, share);
        if (angularTargetDrag >= 0)
            body.AngularDrag = Ease.Mix(body.AngularDrag, angularTargetDrag, share);
    }
}
