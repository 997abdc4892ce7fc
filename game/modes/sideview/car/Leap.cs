namespace Hurtle.Modes.Sideview;

/// <summary>A driver's way through the air that nothing stops: he turns over, and comes down as he is meant to.</summary>
/// <param name="turned">How he is turned as he lands.</param>
/// <param name="rise">Metres above the straight way.</param>
/// <param name="turns">How often he turns over.</param>
sealed class Leap(Transform who, Vector3 to, Quaternion turned, float seconds, float rise, int turns)
{
    readonly Vector3 from = who.Position;
    readonly Quaternion turnedFrom = who.Rotation;

    /// <summary>0 as he leaves the ground, 1 once he has landed.</summary>
    public float Share { get; private set; }

    public void GoOn()
    {
        Share = MathF.Min(Share + Clock.Delta / seconds, 1);
        var somersault = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Tau * turns * Share);
        who.Place(Vector3.Lerp(from, to, Share) + new Vector3(0, 4 * rise * Share * (1 - Share), 0), somersault * Quaternion.Slerp(turnedFrom, turned, Share));
    }
}
