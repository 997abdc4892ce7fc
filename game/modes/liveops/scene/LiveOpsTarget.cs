using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Modes.LiveOps;

/// <summary>The target of a mission: it bursts when the vehicle comes, and the mission is won. Whoever was thrown out of it doesn't count.</summary>
public sealed class LiveOpsTarget : Component, IGoal, ITriggerEntered
{
    const float BlastRadius = 10, BlastForce = 3000;

    /// <summary>The object whose children are the pieces: they are there from the start, or hidden until the hit.</summary>
    public Transform? shatterParent;

    /// <summary>Shown until the hit, and shown from then on.</summary>
    public SceneObject? whole, cheers;

    Pieces? pieces;

    public Vector3 EndPos => Transform.Position;

    protected override void OnFirstFrame()
    {
        if (!Alive(shatterParent))
            return;
        pieces = new Pieces(shatterParent);
        pieces.Hold();
    }

    public void OnTriggerEntered(Collider other)
    {
        var body = Player.VehicleOf(other)?.Body ?? other.Object.InParents<AffectOnKinematicRigids>()?.rigid;
        if (Alive(body))
            Burst(body);
    }

    void Burst(Body by)
    {
        Get<Collider>()!.Enabled = false;
        whole.OrNull()?.SetActive(false);
        shatterParent.OrNull()?.Object.SetActive(true);
        pieces?.Free();
        cheers.OrNull()?.SetActive(true);
        Core.Audio?.Play("Win");
        LiveOpsManager.Instance?.LiveOpsSuccess();
        Blast(by);
    }

    /// <summary>Whatever lies on the vehicle's way flies off.</summary>
    static void Blast(Body by)
    {
        var hits = new List<RayHit>();
        PhysicsWorld.SphereCastAll(by.Transform.Position, BlastRadius, Vectors.Unit(by.Velocity), hits);
        foreach (var body in hits.Select(static hit => hit.Body).Distinct())
            if (Alive(body) && body != by)
                body.AddExplosionForce(BlastForce, by.Transform.Position, BlastRadius);
    }
}
