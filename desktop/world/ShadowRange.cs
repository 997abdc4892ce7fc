using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>How far shadows reach. Where somebody fills the picture they reach less far, and their edges are as much finer.</summary>
sealed class ShadowRange
{
    /// <summary>Metres from the middle of the shadows to their edge, seen from near.</summary>
    const float Close = 24;

    /// <summary>The same for the finest shadows, which lie round whom the picture is about: seen from near, and from far.</summary>
    const float Finest = 5, Fine = 8;

    /// <summary>Metres that half the picture's height shows of whom it is about: below the first he is near, above the second far again.</summary>
    const float Comes = 2.6f, Goes = 3.6f;

    /// <summary>Metres before the camera at which the finest ones lie where it shows nobody, or somebody far away.</summary>
    const float Farthest = 12;

    bool isNear;

    public float Far { get; private set; }
    public float Near => isNear ? Finest : Fine;

    /// <summary>Metres by which the finest ones move at a time. Who is seen from far is fast, and would have them drawn anew too often.</summary>
    public float NearStep => isNear ? Finest / 4 : Fine * 3 / 4;

    /// <summary>Metres from the camera to the middle of the finest ones.</summary>
    public float Subject { get; private set; }

    public void Follow(Camera camera, float usual)
    {
        float seen = camera.subjectDistance * MathF.Tan(float.DegreesToRadians(camera.fieldOfView) / 2);
        isNear = seen < (isNear ? Goes : Comes);
        Far = isNear ? MathF.Min(Close, usual) : usual;
        Subject = MathF.Min(camera.subjectDistance, Farthest);
    }
}
