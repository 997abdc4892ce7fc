using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>How far shadows reach. Where somebody fills the picture they reach less far, and their edges are as much finer.</summary>
sealed class ShadowRange
{
    /// <summary>Metres from the middle of the shadows to their edge, seen from near.</summary>
    const float Near = 24;

    /// <summary>Metres that half the picture's height shows of whom it is about: below the first he is near, above the second far again.</summary>
    const float Comes = 2.6f, Goes = 3.6f;

    bool isNear;

    public float For(Camera camera, float usual)
    {
        float seen = camera.subjectDistance * MathF.Tan(float.DegreesToRadians(camera.fieldOfView) / 2);
        isNear = seen < (isNear ? Goes : Comes);
        return isNear ? MathF.Min(Near, usual) : usual;
    }
}
