namespace Hurtle.Cameras;

/// <summary>How far the rig has swung round the player since the jump, and how fast it still does.</summary>
sealed class Orbit
{
    /// <summary>Degrees a second at which it begins.</summary>
    const float FirstRate = 20;

    float rate;

    /// <summary>What the rig's yaw gets on top.</summary>
    public float Degrees { get; private set; }

    public void Begin() => rate = FirstRate;

    /// <summary>On round the player, slower and slower.</summary>
    public void Wane()
    {
        Swing(1);
        if (rate > 0)
            rate = MathF.Max(rate - Clock.Delta, 0);
    }

    /// <summary>On round the player, faster and faster, up to so many degrees a second.</summary>
    public void Circle(float fastest)
    {
        Swing(1);
        rate = rate < fastest ? rate + Clock.Delta : fastest;
    }

    /// <param name="pace">Factor on its speed, which stays as it is.</param>
    public void Swing(float pace) => Degrees -= pace * rate * Clock.Delta;

    public void Turn(float degrees) => Degrees += degrees;

    public void Return(float to, float degreesPerSecond) => Degrees = Ease.Towards(Degrees, to, degreesPerSecond * Clock.Delta);
}
