namespace Hurtle.Modes.Sideview;

/// <summary>A wheel that has come loose: it tips over, away from the car, and lies there.</summary>
public sealed class FallsFlat : Component
{
    const float Seconds = 0.6f;

    /// <summary>Metres that it moves across the way, away from the eye, and from its middle to the ground as it lies.</summary>
    public float aside = 0.8f, thickness = 0.13f;

    /// <summary>Metres from its middle to the ground as it stands.</summary>
    public float radius = 0.37f;

    Vector3 start;
    Quaternion turned;
    float share;

    protected override void OnCreated() => Enabled = false;

    internal void Begin()
    {
        (start, turned) = (Transform.Position, Transform.Rotation);
        Object.SetParent(null);
        Enabled = true;
    }

    protected override void OnFrame()
    {
        share = MathF.Min(share + Clock.Delta / Seconds, 1);
        float fallen = share * share;
        Transform.Place(start + new Vector3(0, (thickness - radius) * fallen, aside * share),
            Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Sign(aside) * MathF.PI / 2 * fallen) * turned);
        Enabled = share < 1;
    }
}
