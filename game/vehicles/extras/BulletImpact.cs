using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Knocks loose what a shot hits: the part of a structure, or a prop. Who fires isn't slowed by it.</summary>
public sealed class BulletImpact : Component, ITriggerEntered
{
    public ParticleController.Type effect = ParticleController.Type.explosionWall;

    public void OnTriggerEntered(Collider other)
    {
        if (other.Get<ShutterPart>() is { } part && !part.IsActivated())
            part.ActivateShutterPart(forceRigid: true, allowActivationConnectedParts: false);
        else if (other.Object.InParents<KinematicRigid>() is { Enabled: true } prop)
            prop.EnableRigid(Transform.Position);
        else
            return;
        ParticleController.Instance?.ShowParticle(Transform.Position, effect);
    }
}
