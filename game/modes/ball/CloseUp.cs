namespace Hurtle.Modes.Ball;

/// <summary>The eye looks at somebody from elsewhere for a moment, and then goes on where it would be without that.</summary>
sealed class CloseUp
{
    Transform? who;
    Vector3 from, position;
    Quaternion rotation;
    float high;
    bool isThere;

    /// <param name="from">The eye's place.</param>
    /// <param name="high">Metres from his soles to what it looks at.</param>
    public void Begin(Vector3 from, Transform who, float high) => (this.from, this.who, this.high) = (from, who, high);

    public void End() => who = null;

    /// <summary>Puts the eye back.</summary>
    public void Before(Transform eye)
    {
        if (isThere)
            (eye.Position, eye.Rotation) = (position, rotation);
        isThere = false;
    }

    public void Show(Transform eye)
    {
        if (who.OrNull() is not { } seen)
            return;
        (position, rotation, isThere) = (eye.Position, eye.Rotation, true);
        eye.Place(from, Angles.Look(seen.Position + high * Vector3.UnitY - from));
    }
}
