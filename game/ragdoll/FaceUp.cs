using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Turns over who lies on his face.</summary>
static class FaceUp
{
    /// <summary>m/s with which he hops to roll over, and radians a second of the roll: half a turn until he is down again.</summary>
    const float Hop = 2.4f, Speed = 6.5f;

    /// <summary>How far down his chest looks from which on he lies on his face: 1 is straight down.</summary>
    const float OnFace = 0.25f;

    /// <summary>He rolls over by a hop, as one sees.</summary>
    /// <param name="limbs">All of his, those above before what hangs on them.</param>
    /// <param name="hips">One of them.</param>
    /// <returns>False if he doesn't lie on his face.</returns>
    public static bool Roll(List<Body> limbs, Body hips)
    {
        if (!IsDown(hips, out var along))
            return false;
        foreach (var limb in limbs)
        {
            limb.Velocity = Hop * Vector3.UnitY + Vector3.Cross(along * Speed, limb.Transform.Position - hips.Transform.Position);
            limb.AngularVelocity = along * Speed;
        }
        return true;
    }

    /// <summary>He lies on his back at once, in the same pose: what of him was lowest is highest now.</summary>
    /// <returns>False if he doesn't lie on his face, or something else is there.</returns>
    /// <inheritdoc cref="Roll"/>
    public static bool Lay(List<Body> limbs, Body hips)
    {
        if (!IsDown(hips, out var along))
            return false;
        var middle = hips.Transform.Position.WithY(MiddleHeight(limbs));
        var half = Quaternion.CreateFromAxisAngle(along, MathF.PI);
        var poses = limbs.ConvertAll(limb => (Place: middle + Vector3.Transform(limb.Transform.Position - middle, half), Turn: half * limb.Transform.Rotation));
        int others = ~Layers.Mask("Ragdoll0", "Ragdoll1");
        foreach (var (place, _) in poses)
            if (PhysicsWorld.Raycast(middle, place - middle, out _, Vector3.Distance(middle, place), others, triggersToo: false))
                return false;
        for (int i = 0; i < limbs.Count; i++)
        {
            limbs[i].Transform.Place(poses[i].Place, poses[i].Turn);
            (limbs[i].Velocity, limbs[i].AngularVelocity) = (hips.Velocity, default);
        }
        return true;
    }

    /// <param name="along">From his hips to his head.</param>
    static bool IsDown(Body hips, out Vector3 along)
    {
        var head = Faces.HeadOf(hips.Transform);
        along = Vectors.Unit((head.Position - hips.Transform.Position).WithY(0));
        return Vector3.Transform(Vector3.UnitZ, head.Object.Parent!.Transform.Rotation).Y <= -OnFace;   // his head may have turned to us already
    }

    /// <summary>Between the lowest point of him and the highest.</summary>
    static float MiddleHeight(List<Body> limbs)
    {
        float lowest = float.PositiveInfinity, highest = float.NegativeInfinity;
        foreach (var limb in limbs)
        {
            if (limb.Get<Collider>() is not { } shape)
                continue;
            var at = limb.WorldCentreOfMass;
            lowest = MathF.Min(lowest, shape.ClosestPoint(at - Vector3.UnitY).Y);
            highest = MathF.Max(highest, shape.ClosestPoint(at + Vector3.UnitY).Y);
        }
        return (lowest + highest) / 2;
    }
}
