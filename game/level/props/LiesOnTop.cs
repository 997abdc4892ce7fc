using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>On what looks solid and isn't, as a snowdrift: who comes to rest inside lies on top of it, where one sees him.</summary>
public sealed class LiesOnTop : Component
{
    /// <summary>The size of the box that counts as its inside, in metres; the box stands on the node.</summary>
    public Vector3 size = Vector3.One;

    /// <summary>The share of the way up that he makes in a second, the most m/s, and units below it from which he comes up too.</summary>
    const float Rate = 8, MostSpeed = 4, Below = 1;

    /// <summary>Metres from a limb's middle to its skin: that lies on top.</summary>
    const float Thick = 0.15f;

    /// <summary>Metres in a second along the ground below which he comes to rest, and what a step then leaves of a limb's speed.</summary>
    const float Slow = 4, Kept = 0.9f;

    /// <summary>Metres from a place up to its top; 0 if that is elsewhere.</summary>
    public float Over(Vector3 place)
    {
        var at = Transform.ToLocal(place);
        return Holds(at, below: 0.01f, size.Y) ? Transform.ToWorld(at.WithY(size.Y)).Y - place.Y : 0;
    }

    bool Holds(Vector3 at, float below, float top) => at.Y > -below && at.Y < top && MathF.Abs(at.X) < size.X / 2 && MathF.Abs(at.Z) < size.Z / 2;

    protected override void OnStep()
    {
        Lift(RagdollController.Ins?.Head ?? Played.Current?.Head);
        Lift(Played.Current?.FriendsHead);
    }

    /// <summary>Whose head that is, once his limbs are limp.</summary>
    void Lift(Transform? head)
    {
        if (head.OrNull()?.Object.InParents<Ragdoll>() is not { Limbs: [{ IsKinematic: false } hips, ..] limbs }
            || GameManager.inGameplay && !GameManager.win && hips.Velocity.WithY(0).LengthSquared() > Slow * Slow)
            return;
        float height = Transform.Scale.Y, top = size.Y + Thick / height;
        foreach (var limb in limbs)
        {
            var at = Transform.ToLocal(limb.Transform.Position);
            if (!Holds(at, Below, top) || limb.Velocity.Y > MostSpeed)
                continue;   // outside, or thrown up by something
            var speed = limb.Velocity * Kept;
            limb.Velocity = speed.WithY(MathF.Max(speed.Y, MathF.Min((top - at.Y) * height * Rate, MostSpeed)));
        }
    }
}
