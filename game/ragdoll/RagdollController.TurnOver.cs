namespace Hurtle.Ragdolls;

/// <summary>Who has lost and lies on his face rolls over, so that one sees it beside the result.</summary>
public sealed partial class RagdollController
{
    /// <summary>m/s with which he hops for it, and radians a second of the roll: half a turn until he is down again.</summary>
    const float Hop = 2.4f, Roll = 6.5f;

    /// <summary>How far down the face looks from which on he does: 1 is straight down.</summary>
    const float OnFace = 0.25f;

    void TurnOver()
    {
        if (GameManager.win || !physicRagdollEnabled || ragdollMainRigid is not { } middle)
            return;
        var head = Faces.HeadOf(middle.Transform);
        if (Vector3.Transform(Vector3.UnitZ, head.Rotation).Y > -OnFace)
            return;
        var axis = Vectors.Unit((head.Position - middle.Transform.Position).WithY(0)) * Roll;
        foreach (var limb in ragdollChildsRigids)
        {
            limb.Velocity = Hop * Vector3.UnitY + Vector3.Cross(axis, limb.Transform.Position - middle.Transform.Position);
            limb.AngularVelocity = axis;
        }
    }
}
