namespace Hurtle.Ragdolls;

/// <summary>Puts a limp figure into the pose of its animated twin.</summary>
public sealed class RagdollHelper : Component
{
    /// <summary>The twin, and the limp one. Both have the same limbs in the same order.</summary>
    public Transform? animTransform, rigidTransform;

    public void SetRigidRagdoll()
    {
        if (!Alive(animTransform) || !Alive(rigidTransform))
            return;
        List<Transform> posed = [], limp = [];
        CollectChildren(posed, animTransform);
        CollectChildren(limp, rigidTransform);
        for (int i = 0; i < Math.Min(posed.Count, limp.Count); i++)
            limp[i].Place(posed[i].Position, posed[i].Rotation);
    }

    /// <summary>Each child before its own children. Effects, whose names hold "CFXM", and what is switched off don't count.</summary>
    public static void CollectChildren(List<Transform> list, Transform parent)
    {
        foreach (var child in parent.Object.Children)
        {
            if (!child.ActiveSelf || child.Name.Contains("CFXM", StringComparison.Ordinal))
                continue;
            list.Add(child.Transform);
            CollectChildren(list, child.Transform);
        }
    }
}
