namespace Hurtle.Ragdolls;

/// <summary>From where one sees the player's face.</summary>
static class Faces
{
    /// <summary>Degrees to either side at which it compares how well he is seen.</summary>
    const float Aside = 40;

    public static Transform HeadOf(Transform player)
    {
        foreach (var limb in player.Object.AllInChildren<InjuryScript>())
            if (limb.boneType == BoneTypes.Skull)
                return limb.Transform;
        return player;
    }

    /// <summary>Best from before him; who lies is seen better from the side than over his feet or his crown.</summary>
    public static float Shown(Transform head, float yaw) => Shown(head, Vector3.Transform(-Vector3.UnitZ, Angles.ToTurn(0, yaw, 0)));

    /// <param name="eye">The way from him to the eye, 1 m long.</param>
    public static float Shown(Transform head, Vector3 eye)
    {
        var (face, crown) = (Vector3.Transform(Vector3.UnitZ, head.Rotation), Vector3.Transform(Vector3.UnitY, head.Rotation));
        return Vector3.Dot(eye, face) - MathF.Abs(Vector3.Dot(eye, crown));
    }

    /// <summary>1 if a larger yaw shows more of his face, else -1.</summary>
    public static float WayTo(Transform player, float yaw)
    {
        var head = HeadOf(player);
        return Shown(head, yaw + Aside) < Shown(head, yaw - Aside) ? -1 : 1;
    }
}
