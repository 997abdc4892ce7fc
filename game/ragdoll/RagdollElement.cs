using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>What the driver wears or carries: it comes off when a bone is hit for the first time.</summary>
public sealed class RagdollElement : Component
{
    /// <summary>The body whose speed the things take along.</summary>
    public Body? mainRigid;

    /// <summary>The things that come off.</summary>
    public List<Body> detachElements = [];

    protected override void OnFirstFrame() => InjuryScript.OnBoneHit += Detach;
    protected override void OnDestroyed() => InjuryScript.OnBoneHit -= Detach;

    void Detach()
    {
        foreach (var element in detachElements)
        {
            if (!Alive(element))
                continue;
            element.IsKinematic = false;
            element.Object.SetParent(null);
            element.Interpolation = Interpolation.Interpolate;
            if (!Alive(mainRigid))
                continue;
            element.Velocity = mainRigid.Velocity * Dice.Real(0.7f, 1);
            element.AngularVelocity = mainRigid.AngularVelocity;
        }
        detachElements.Clear();
    }
}
