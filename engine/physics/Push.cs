using System.Numerics;

namespace Tumble.Physics;

/// <summary>
/// What force calls have asked of a body since the last step, along or about the world's axes. Impulses act at once; forces are spread
/// over the step, so that a strong steady one doesn't shake the body.
/// </summary>
struct Push
{
    /// <summary>Newton seconds, and metres a second whatever the mass.</summary>
    public Vector3 Impulse, Change;

    /// <summary>As <see cref="Impulse"/> and <see cref="Change"/>, but spread over the whole length of a step.</summary>
    public Vector3 SpreadImpulse, SpreadChange;

    public readonly bool IsNone => Impulse == default && Change == default && SpreadImpulse == default && SpreadChange == default;

    public void Add(Vector3 value, ForceMode mode, float stepLength)
    {
        switch (mode)
        {
            case ForceMode.Impulse: Impulse += value; break;
            case ForceMode.VelocityChange: Change += value; break;
            case ForceMode.Acceleration: SpreadChange += value * stepLength; break;
            default: SpreadImpulse += value * stepLength; break;
        }
    }

    /// <summary>Forgets what has acted: all that was at once, and of the rest the given share.</summary>
    public void Spend(float share)
    {
        Impulse = Change = default;
        SpreadImpulse *= 1 - share;
        SpreadChange *= 1 - share;
    }
}
