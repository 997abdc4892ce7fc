namespace Hurtle.Modes.OffRoad;

/// <summary>
/// What a run has come to, for the picture beside its result: the driver on or near his vehicle, and what belongs to it. It stands where the
/// vehicle does, its nose ahead, and is switched off until then.
/// </summary>
public sealed class RoadsideScene : Component
{
    public enum Cause { Dry, Hit, Won }

    /// <summary>After which runs it fits: with an empty tank, after a hard hit, or behind the goal.</summary>
    public Cause after;

    /// <summary>The middle of the picture, in metres from the vehicle's: best the driver's chest.</summary>
    public Vector3 middle = new(0, 1.6f, 2);

    /// <summary>From where it is seen: degrees to the right of the vehicle's nose, and metres from the middle and above it.</summary>
    public float side = 25, distance = 7, high = 0.7f;

    /// <summary>How the vehicle lies meanwhile: metres by which it has sunk, and degrees.</summary>
    public float sunk;
    public Vector3 lean;

    /// <summary>Called as it is shown: what the vehicle has lost.</summary>
    public AuthoredEvent OnShown = new();

    /// <summary>What of its driver is to be seen whole above a result: his face is larger than with his legs.</summary>
    public SceneObject? Bust => Object.Below("Figure/Pelvis/Chest");

    public Vector3 Middle => Transform.ToWorld(middle);
    public Vector3 Eye => Middle + ToEye(Transform.Rotation);

    /// <param name="turn">The vehicle's.</param>
    public Vector3 ToEye(Quaternion turn) => Vector3.Transform(new Vector3(0, high, distance), turn * Angles.ToTurn(0, side, 0));
}
