using Tumble.Drawing;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// Beside <see cref="RunViews"/>, which goes before it: however high the driver is thrown, his head stays in the picture. The eye rises with him, and steps back, so that his car stays there, too.
/// </summary>
public sealed class Headroom : Component
{
    /// <summary>How high his head may be: 0 is the picture's middle, 1 its upper edge.</summary>
    public float highest = 0.78f;

    /// <summary>The share of what is missing by which the eye rises; it steps back for the rest.</summary>
    public float rises = 0.5f;

    public Camera eye = null!;

    /// <summary>From his hips to the top of his head, however he turns.</summary>
    static readonly Vector3 toTop = new(0, 1.45f, 0);

    protected override void OnLateFrame()
    {
        if (CarController.Known is not { AfterJump: true, Chassis.Driver: { } driver } || !Alive(driver))
            return;
        var place = eye.Transform;
        var head = place.ToLocal(driver.Hips + toTop);
        float slope = MathF.Tan(eye.fieldOfView * MathF.PI / 360) * highest, missing = head.Y - head.Z * slope;
        if (missing > 0 && head.Z > 0)
            place.Position += place.Up * (missing * rises) - place.Forward * (missing * (1 - rises) / slope);
    }
}
