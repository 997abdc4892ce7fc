using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>How a limp body is held while one looks at its bones: straight, with all limbs spread. In a heap nobody could tell one from another.</summary>
sealed class StarPose
{
    /// <summary>The share of the way there that a limb goes in a real second.</summary>
    const float Rate = 8;

    /// <summary>How far he leans as he lay, 0 being upright; metres from his hips to his soles so, and down to where ground is looked for.</summary>
    const float Slant = 0.7f, Legs = 0.5f, Reach = 1.5f;

    readonly List<(Transform Limb, Quaternion Turn)> limbs = [];
    Transform hips = null!;
    Vector3 up;

    /// <param name="broken">Stays as the blow has bent it.</param>
    public void Begin(Transform figure, Transform broken)
    {
        limbs.Clear();
        hips = figure;
        up = Vectors.Unit(Vector3.UnitY + Slant * Vector3.Transform(Vector3.UnitY, figure.Rotation));
        foreach (var limb in figure.Object.AllInChildren<InjuryScript>())
            if (limb.Transform != broken && TurnOf(limb.boneType) is { } turn)
                limbs.Add((limb.Transform, Angles.ToTurn(turn)));
    }

    /// <summary>The turn that his trunk will have: his chest comes in line with his hips, unless it is what has broken.</summary>
    public static Quaternion TrunkOf(Transform head, Transform broken) =>
        head.Object.Parent is not { } chest ? head.Rotation : chest.Transform == broken || chest.Parent?.Get<InjuryScript>() is not { } hips ? chest.Transform.Rotation : hips.Transform.Rotation;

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

    /// <summary>Turns all of him to the eye, his head up: who lies flat would show it no more than his soles. His feet stay over the ground.</summary>
    public void Face(Vector3 eye)
    {
        float share = MathF.Min(Rate * Clock.UnscaledDelta, 1);
        hips.Rotation = Ease.Slerp(hips.Rotation, Angles.Look(Vectors.Unit(eye - hips.Position), up), share);
        if (PhysicsWorld.Raycast(hips.Position, -Vector3.UnitY, out var ground, Reach, ~Layers.Mask("Ragdoll0", "Ragdoll1"), triggersToo: false) && ground.Distance < Legs)
            hips.Position += share * (Legs - ground.Distance) * Vector3.UnitY;
    }
}
