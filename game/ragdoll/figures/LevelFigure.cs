using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Somebody in a level who stands until something happens to him, and is a limp figure from then on.</summary>
public abstract class LevelFigure : Component
{
    /// <summary>Called when he falls.</summary>
    public AuthoredEvent OnRagdollActivated = new();

    /// <summary>The object that holds the bodies of his limbs.</summary>
    public SceneObject? ragdollContainer;

    List<Body> ragdollRigids = [];
    List<Collider> ragdollColliders = [];

    /// <summary>He has fallen.</summary>
    public bool ragdollActivated { get; private set; }

    protected override void OnCreated()
    {
        ragdollRigids = ragdollContainer.OrNull()?.AllInChildren<Body>(inactiveToo: true) ?? [];
        ragdollColliders = ragdollContainer.OrNull()?.AllInChildren<Collider>(inactiveToo: true) ?? [];
    }

    protected void SetLimp(bool limp)
    {
        ragdollActivated = limp;
        foreach (var collider in ragdollColliders)
            collider.Enabled = limp;
        foreach (var body in ragdollRigids)
            body.IsKinematic = !limp;
        if (limp)
            ragdollContainer.OrNull()?.Get<Ragdoll>()?.LetGo();   // out of the ground and of whoever ran into him
    }
}
