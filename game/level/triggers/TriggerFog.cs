using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Lets the air close in or clear up as the vehicle passes. The one that was passed last has its way.</summary>
public sealed class TriggerFog : Component, ITriggerEntered
{
    /// <summary>Metres of difference at which it is done.</summary>
    const float Close = 0.005f;

    static TriggerFog? host;
    static Routine? change;

    /// <summary>The share of the way that the fog makes in a second.</summary>
    public float fogAnimSpeed = 4;

    /// <summary>Metres at which the fog begins, and at which it hides everything.</summary>
    public Vector2 fogAnimStartEnd = new(30, 100);

    bool fogTriggered;
    Collider? ownCollider;

    protected override void OnCreated()
    {
        ownCollider = Get<Collider>();
        host ??= this;
    }

    protected override void OnDestroyed() => Reset();

    public void OnTriggerEntered(Collider other)
    {
        if (fogTriggered || !Player.IsOnVehicleLayer(other))
            return;
        if (Alive(ownCollider) && other.Object.Parent is null)
        {
            PhysicsWorld.IgnoreCollision(ownCollider, other);   // a part that the vehicle has lost
            return;
        }
        fogTriggered = true;
        if (host.OrNull() is not { } lasting)
            return;
        change?.Stop();
        change = lasting.Run(Change(fogAnimStartEnd, fogAnimSpeed));
    }

    static IEnumerator Change(Vector2 target, float speed)
    {
        var air = Atmosphere.Own;
        float least = (target.Y - target.X) / 2;   // however fast it closes in, something stays to be seen
        while (MathF.Abs(air.fogStart - target.X) > Close || MathF.Abs(air.fogEnd - target.Y) > Close)
        {
            float share = Math.Clamp(Clock.FixedStep * speed, 0, 1);
            air.fogStart = Ease.Mix(air.fogStart, target.X, share);
            air.fogEnd = MathF.Max(Ease.Mix(air.fogEnd, target.Y, share), air.fogStart + least);
            yield return Wait.Step;
        }
    }

    internal static void Reset()
    {
        host = null;
        change = null;
    }
}
