using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>While it is on, a vehicle that lies on its side gets back on its wheels.</summary>
public sealed class FlipOver : Component
{
    /// <summary>Degrees that are too many, m/s, seconds that it lies there, and metres by which it is lifted.</summary>
    const float TooMuch = 70, Still = 1, Patience = 2, Lift = 1;

    float lainFor;

    protected override void OnFrame()
    {
        if (Get<Body>() is not { } body)
            return;
        bool lies = Angles.Between(Transform.Up, Vector3.UnitY) > TooMuch && body.Velocity.Length() < Still;
        lainFor = lies ? lainFor + Clock.Delta : 0;
        if (lainFor < Patience)
            return;
        lainFor = 0;
        Transform.Place(Transform.Position + new Vector3(0, Lift, 0), Angles.ToTurn(0, Transform.Euler.Y, 0));
    }
}
