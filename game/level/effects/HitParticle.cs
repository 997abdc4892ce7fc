using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A wall or a water's surface that shows where the player comes into it, and may hold time for a moment.</summary>
public sealed class HitParticle : Component, ITriggerEntered
{
    /// <summary>Copies of these appear: on the wall, and on the water.</summary>
    public SceneObject? hitParticle, waterParticle;

    /// <summary>Shows the effect only when something comes for the first time.</summary>
    public bool once = true;

    /// <summary>Slows time down to this scale for so many real seconds.</summary>
    public bool activateSlowMotion;
    public float slowMotionDuration = 1, slowMotionTS = 0.1f;

    /// <summary>The layer of those for whom the effect is shown.</summary>
    public string triggerLayer = "Car";

    Collider? own;
    Routine? holding;
    bool hit, slowMotionActivated;

    protected override void OnCreated() => own = Get<Collider>();

    public void OnTriggerEntered(Collider other)
    {
        int layer = Layers.Named(triggerLayer);
        if (hit && once || layer < 0 || other.Object.Layer != layer)
            return;
        hit = true;
        var place = other.Transform.Position;
        if (Alive(own))
            place = Vector3.Clamp(place, own.WorldBounds.Min, own.WorldBounds.Max);
        if (Alive(hitParticle))
            Show(hitParticle).Position = place with { Z = Transform.Position.Z };
        if (Alive(waterParticle))
            Show(waterParticle).Place(place with { Y = Transform.Position.Y }, Quaternion.Identity);
        if (!activateSlowMotion)
            return;
        holding?.Stop();
        holding = Run(HoldTime());
    }

    static Transform Show(SceneObject effect)
    {
        var copy = effect.Clone();
        copy.SetActive(true);
        return copy.Transform;
    }

    IEnumerator HoldTime()
    {
        GameRun.SetPace(slowMotionTS);
        slowMotionActivated = true;
        yield return Wait.Seconds(slowMotionDuration * Clock.Scale);
        slowMotionActivated = false;
        GameRun.SetPace(1);
    }

    /// <summary>Holds the time scale: others may change it too, but only until the next step.</summary>
    protected override void OnStep()
    {
        if (slowMotionActivated)
            GameRun.SetPace(slowMotionTS);
    }
}
