namespace Hurtle.Modes.Ball;

/// <summary>The eye looks at somebody from elsewhere for a moment, and then goes on where it would be without that.</summary>
sealed class CloseUp
{
    /// <summary>The share of the way to his face by which it looks past his soles' place, and of a change of that which it follows in a second.</summary>
    const float ToFace = 0.7f, Follows = 8;

    Transform? who, face;
    Vector3 from, past, position;
    Quaternion rotation;
    float high;
    bool isThere;

    /// <param name="from">The eye's place.</param>
    /// <param name="high">Metres from his soles to what it looks at.</param>
    public void Begin(Vector3 from, Transform who, float high) =>
        (this.from, this.who, this.high, face, past) = (from, who, high, who.Object.Below("Pelvis/Chest/Skull")?.Transform, default);

    public void End() => who = null;

    public bool IsOn => who is not null;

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
        if (face is not null)
            past = Ease.Mix(past, ToFace * (face.Position - seen.Position).WithY(0), Follows * Clock.Delta);
        eye.Place(from, Angles.Look(seen.Position + past + high * Vector3.UnitY - from));
    }
}
