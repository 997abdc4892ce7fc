using Tumble.UI;

namespace Hurtle.Rewards;

/// <summary>What shows how fast a wheel is: its pegs flick the pointer, and white lines run round it.</summary>
public sealed class WheelInMotion : Component
{
    /// <summary>Degrees by which the pointer is flicked, and the seconds until it is back.</summary>
    const float Flick = 26, Back = 0.12f;

    public Transform wheel = null!, pointer = null!;
    public Image lines = null!;
    public int pegs = 6;

    /// <summary>Degrees a second from which on there are lines, and where they are white.</summary>
    public float slow = 170, fast = 480;

    float angle, flicked;

    protected override void OnEnabled() => angle = wheel.LocalEuler.Z;

    protected override void OnFrame()
    {
        float now = wheel.LocalEuler.Z, moved = Ease.Repeat(now - angle, 360);
        if (PegAt(now) != PegAt(angle))
            flicked = 1;
        angle = now;
        flicked = MathF.Max(flicked - Clock.UnscaledDelta / Back, 0);
        pointer.LocalEuler = new Vector3(0, 0, -Flick * flicked);
        float share = Clock.Delta > 0 ? Ease.Where(slow, fast, moved / Clock.Delta) : 0;
        lines.Object.SetActive(share > 0);
        lines.colour = Colour.White.WithAlpha(share);
    }

    /// <summary>They stand between the fields.</summary>
    int PegAt(float turned) => (int)(Ease.Repeat(turned, 360) * pegs / 360 + 0.5f) % pegs;
}
