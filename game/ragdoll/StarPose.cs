namespace Hurtle.Ragdolls;

/// <summary>How a limp body is held while one looks at its bones: straight, with all limbs spread. In a heap nobody could tell one from another.</summary>
sealed class StarPose
{
    /// <summary>The share of the way there that a limb goes in a real second.</summary>
    const float Rate = 8;

    readonly List<(Transform Limb, Quaternion Turn)> limbs = [];

    /// <param name="broken">Stays as the blow has bent it.</param>
    public void Begin(Transform figure, Transform broken)
    {
        limbs.Clear();
        foreach (var limb in figure.Object.AllInChildren<InjuryScript>())
            if (limb.Transform != broken && TurnOf(limb.boneType) is { } turn)
                limbs.Add((limb.Transform, Angles.ToTurn(turn)));
    }

    static Vector3? TurnOf(BoneTypes bone) => bone switch
    {
        BoneTypes.Chest => default(Vector3),
        BoneTypes.LeftUpperArm => new(-10, 0, -115),
        BoneTypes.RightUpperArm => new(-10, 0, 115),
        BoneTypes.LeftForeArm or BoneTypes.RightForeArm => new(-20, 0, 0),
        BoneTypes.LeftLeg => new(-8, 0, -30),
        BoneTypes.RightLeg => new(-8, 0, 30),
        BoneTypes.LeftTibia or BoneTypes.RightTibia => new(15, 0, 0),
        _ => null,   // the head looks at us, and the pelvis carries all
    };

    /// <summary>Each frame, as long as the game nearly stands still.</summary>
    public void Hold()
    {
        float share = MathF.Min(Rate * Clock.UnscaledDelta, 1);
        foreach (var (limb, turn) in limbs)
            limb.LocalRotation = Ease.Slerp(limb.LocalRotation, turn, share);
    }
}
