using Hurtle.Audio;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Blows up when the vehicle touches it: for a second it pushes away all that is loose around it.</summary>
public sealed class Explosion : Component, ITriggerEntered
{
    /// <summary>Called when it blows up, in those builds that want it.</summary>
    public AuthoredEvent OnExplosionEvent = new();

    /// <summary>How far the blast reaches in metres, its force in newtons, and how many metres below its middle it seems to come from.</summary>
    public float radius = 5, power = 10, lift = 30;

    public List<SceneObject> enableOnExplosion = [], disableOnExplosion = [];

    readonly List<Collider> near = [];
    bool explode;
    float activeTime = -1;

    public void OnTriggerEntered(Collider other)
    {
        if (!explode && Player.IsOnVehicleLayer(other))
            Explode();
    }

    public void Explode()
    {
        explode = true;
        activeTime = 1;
        enableOnExplosion.SetActive(true);
        disableOnExplosion.SetActive(false);
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.boostStart);
        if (GameRules.Now.TellsOfExplosions)
            OnExplosionEvent.Invoke();
    }

    protected override void OnStep()
    {
        if (activeTime <= 0)
            return;
        activeTime -= Clock.Delta;
        near.Clear();
        PhysicsWorld.OverlapSphere(Transform.Position, radius, near);
        foreach (var collider in near)
            collider.Body?.AddExplosionForce(power, Transform.Position, radius, lift);
    }
}
