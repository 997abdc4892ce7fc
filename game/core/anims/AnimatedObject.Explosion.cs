using Tumble.Physics;

namespace Hurtle;

/// <summary>A blast at a moment of the animation.</summary>
public sealed partial class AnimatedObject
{
    public bool useExplosionState;

    /// <summary>Where it bursts; without it nothing does.</summary>
    public Transform? explosionPositionObject;

    /// <summary>Frees bodies that were held still, and takes them out of their parents.</summary>
    public bool explostionAlsoKinematics = true, explostionUnparentObjects = true;

    public List<Body> explosionThrowObjects = [];

    /// <summary>Force in the middle of the blast, fading to nothing at the radius.</summary>
    public float explosionForce = 10000, explosionRadius = 10;
    public Curve explosionStateCurve = Step();

    int lastExplosionState = -1;

    void SetExplosionState(int state)
    {
        if (state == lastExplosionState)
            return;
        lastExplosionState = state;
        if (state == 0)
            return;
        foreach (var body in explosionThrowObjects)
        {
            if (!Alive(body))
                continue;
            if (explostionAlsoKinematics)
                body.IsKinematic = false;
            if (explostionUnparentObjects)
                body.Object.SetParent(null);
            body.AddExplosionForce(explosionForce, explosionPositionObject!.Position, explosionRadius);
        }
    }
}
