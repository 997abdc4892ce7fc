using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Strength in a limp body: holds a limb in a pose and swings it there. Disabled until somebody lets it wave.</summary>
public sealed class WavingLimb : Component
{
    /// <summary>How eagerly it goes where it should: the share of the way in a second.</summary>
    const float Eagerness = 14;

    /// <summary>The limb's turn from what it hangs on, in degrees, and by how much it swings to both sides.</summary>
    public Vector3 turn, swing;

    /// <summary>From one side to the other and back.</summary>
    public float seconds = 0.7f;

    /// <summary>Somebody else turns the limb, and adds the swing: of two who turn it only the last would be seen.</summary>
    internal bool IsLed { get; set; }

    float time;

    /// <summary>By how much it has swung to a side now, in degrees.</summary>
    public Vector3 Swung => swing * MathF.Sin(time / seconds * MathF.Tau);

    protected override void OnStep()
    {
        if (Get<Body>() is not { IsKinematic: false } body || Object.Parent is not { } above)
            return;
        time += Clock.Delta;
        if (!IsLed)
            Turn(body, above.Transform.Rotation * Angles.ToTurn(turn + Swung));
    }

    /// <summary>Lets a limb turn there by its own strength, in this step.</summary>
    public static void Turn(Body limb, Quaternion goal)
    {
        var way = goal * Quaternion.Inverse(limb.Transform.Rotation);
        if (way.W < 0)
            way = -way;
        var axis = new Vector3(way.X, way.Y, way.Z);
        float sine = axis.Length();
        limb.AngularVelocity = sine < 1e-4f ? default : axis / sine * (2 * MathF.Atan2(sine, way.W) * Eagerness);
    }
}
