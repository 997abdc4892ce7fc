using Hurtle.Vehicles;
using Tumble.Physics;
using Tumble.Physics2D;

namespace Hurtle;

/// <summary>A blast at a moment of the animation.</summary>
public sealed partial class AnimatedObject
{
    public bool useExplosionState;

    /// <summary>Where the blast is; without it there is none.</summary>
    public Transform? explosionPositionObject;

    /// <summary>The blast frees bodies that were held still, and takes them out of their parents.</summary>
    public bool explostionAlsoKinematics = true, explostionUnparentObjects = true;

    public List<Body> explosionThrowObjects = [];
    public List<Body2D> explosionThrowObjects2D = [];

    /// <summary>Parts that come off their vehicle before they are thrown.</summary>
    public List<CarPart> explosionThrowCarParts = [];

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
        foreach (var body in explosionThrowObjects2D)
            if (Alive(body))
                Throw(body);
        foreach (var body in explosionThrowObjects)
        {
            if (!Alive(body))
                continue;
            if (explostionAlsoKinematics)
                body.IsKinematic = false;
            LeaveParent(body);
            Blast(body);
        }
        foreach (var part in explosionThrowCarParts)
        {
            if (!Alive(part))
                continue;
            Blast(part.EnableAndGetRigid());
            LeaveParent(part);
        }
    }

    /// <summary>In the plane the blast is a kick, the harder the farther away.</summary>
    void Throw(Body2D body)
    {
        if (explostionAlsoKinematics)
            body.IsKinematic = false;
        LeaveParent(body);
        body.Enabled = true;
        var way = body.Transform.Position - explosionPositionObject!.Position;
        body.AddForce(new Vector2(way.X, way.Y) * explosionForce, ForceMode.Impulse);
    }

    void Blast(Body? body) => body?.AddExplosionForce(explosionForce, explosionPositionObject!.Position, explosionRadius);

    void LeaveParent(Component thrown)
    {
        if (explostionUnparentObjects)
            thrown.Object.SetParent(null);
    }
}
