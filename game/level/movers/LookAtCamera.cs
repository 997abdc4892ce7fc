/*
 * Turns its object towards the main camera each frame; without one it stays as it was.
 */
using Tumble.Drawing;

namespace Hurtle;

/// <summary>Faces the camera.</summary>
public sealed class LookAtCamera : Component
{
    protected override void OnFrame()
    {
        if (Camera.Main is { } camera)
            Transform.LookAt(camera.Transform.Position);
    }
}
