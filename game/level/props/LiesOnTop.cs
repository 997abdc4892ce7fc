using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>On what looks solid and isn't, as a snowdrift: who has come to rest inside lies on top of it as the run ends, where one sees him.</summary>
public sealed class LiesOnTop : Component
{
    /// <summary>Metres of its box, which stands on its node.</summary>
    public Vector3 size = Vector3.One;

    /// <summary>The share of the way up that he makes in a second, the most m/s, and metres below it from which he comes up too.</summary>
    const float Rate = 8, MostSpeed = 4, Below = 1;

    /// <summary>That place is within it.</summary>
    public bool Holds(Vector3 place) => Holds(Transform.ToLocal(place), below: 0.01f);

    bool Holds(Vector3 at, float below) => at.Y > -below && at.Y < size.Y && MathF.Abs(at.X) < size.X / 2 && MathF.Abs(at.Z) < size.Z / 2;

    protected override void OnStep()
    {
        if (GameManager.inGameplay && !GameManager.win || RagdollController.Ins is not { physicRagdollEnabled: true, ragdollObject: { } figure })
            return;
        foreach (var limb in figure.Get<Ragdoll>()!.Limbs)
        {
            var at = Transform.ToLocal(limb.Transform.Position);
            if (Holds(at, Below))
                limb.Velocity = limb.Velocity.WithY(MathF.Max(limb.Velocity.Y, MathF.Min((size.Y - at.Y) * Rate, MostSpeed)));
        }
    }
}
