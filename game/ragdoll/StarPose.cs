using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>How a limp body is held while one looks at its bones: with all limbs spread, each time in another way. In a heap nobody could tell one from another.</summary>
sealed class StarPose
{
    /// <summary>The share of the way there that a limb goes in a real second.</summary>
    const float Rate = 8;

    /// <summary>Degrees by which they swing then, radians a real second in which they do, and by which each is behind the last.</summary>
    const float Swing = 16, Beat = 4, Behindhand = 2.4f;

    /// <summary>How far he leans as he lay, 0 being upright; metres from his hips to his soles so, and down to where ground is looked for.</summary>
    const float Slant = 0.4f, Legs = 0.5f, Reach = 1.5f;

    /// <summary>Arms and legs in degrees aside from hanging down, forearms and shins in degrees further: first his left, then his right.</summary>
    /// <param name="Lean">Degrees by which he leans to his left as a whole.</param>
    sealed record Spread(string Name, float Lean, Vector2 Arms, Vector2 ForeArms, Vector2 Thighs, Vector2 Shins);

    static readonly Spread[] spreads =
    [
        new("star", 0, new(115), default, new(30), default),
        new("cheer", -12, new(145), new(15), new(12, 40), default),
        new("split", 8, new(95), new(15), new(82), default),
        new("cactus", 0, new(85), new(80), new(62), new(-60)),
        new("kick", 22, new(70, 130), default, new(8, 100), default),
        new("dancer", -15, new(150, 55), new(0, -75), new(15, 65), new(0, -95)),
        new("leap", 18, new(60, 140), new(70, 0), new(88, 30), new(-70, 0)),
        new("windmill", -25, new(135, 60), default, new(65, 15), default),
    ];

    readonly List<(Transform Limb, Quaternion Turn)> limbs = [];
    Spread spread = spreads[0];
    Transform hips = null!;
    Vector3 up;

    /// <param name="broken">Stays as the blow has bent it if it is a leg: an arm could lie over his face, and on a bent chest his head lies sideways.</param>
    public void Begin(Transform figure, Transform broken)
    {
        limbs.Clear();
        spread = Rota.Next(spreads, static spread => spread.Name)!;
        hips = figure;
        up = Vectors.Unit(Vector3.UnitY + Slant * Vector3.Transform(Vector3.UnitY, figure.Rotation));
        foreach (var limb in figure.Object.AllInChildren<InjuryScript>())
            if ((limb.Transform != broken || limb.boneType < BoneTypes.LeftLeg) && TurnOf(limb.boneType) is { } turn)
                limbs.Add((limb.Transform, Angles.ToTurn(turn)));
    }

    Vector3? TurnOf(BoneTypes bone) => bone switch
    {
        BoneTypes.Chest => default(Vector3),
        BoneTypes.LeftUpperArm => new(-10, 0, -spread.Arms.X),
        BoneTypes.RightUpperArm => new(-10, 0, spread.Arms.Y),
        BoneTypes.LeftForeArm => new(-10, 0, -spread.ForeArms.X),
        BoneTypes.RightForeArm => new(-10, 0, spread.ForeArms.Y),
        BoneTypes.LeftLeg => new(-8, 0, -spread.Thighs.X),
        BoneTypes.RightLeg => new(-8, 0, spread.Thighs.Y),
        BoneTypes.LeftTibia => new(10, 0, -spread.Shins.X),
        BoneTypes.RightTibia => new(10, 0, spread.Shins.Y),
        _ => null,   // the head looks at us, and the pelvis carries all
    };

    /// <summary>Each frame, as long as the game nearly stands still.</summary>
    public void Hold()
    {
        float share = MathF.Min(Rate * Clock.UnscaledDelta, 1);
        for (int i = 0; i < limbs.Count; i++)
        {
            var (limb, turn) = limbs[i];
            limb.LocalRotation = Ease.Slerp(limb.LocalRotation, turn * Angles.ToTurn(0, 0, Swing * MathF.Sin(Beat * Clock.Real + Behindhand * i)), share);
        }
    }

    /// <summary>Turns all of him to the eye, his head up: who lies flat would show it no more than his soles. His feet stay over the ground.</summary>
    public void Face(Vector3 eye)
    {
        float share = MathF.Min(Rate * Clock.UnscaledDelta, 1);
        hips.Rotation = Ease.Slerp(hips.Rotation, Angles.Look(Vectors.Unit(eye - hips.Position), up) * Angles.ToTurn(0, 0, spread.Lean), share);
        if (PhysicsWorld.Raycast(hips.Position, -Vector3.UnitY, out var ground, Reach, ~Layers.Mask("Ragdoll0", "Ragdoll1"), triggersToo: false) && ground.Distance < Legs)
            hips.Position += share * (Legs - ground.Distance) * Vector3.UnitY;
    }
}
