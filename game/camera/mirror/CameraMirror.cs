using Tumble.Drawing;

namespace Hurtle.Cameras;

/// <summary>Mirrors what its camera shows, as long as the player likes it so.</summary>
public sealed class CameraMirror : Component
{
    Camera? cam;

    protected override void OnCreated()
    {
        cam = Get<Camera>();
        RefreshCameraView(CameraMirrorController.CameraMirrorVerticalEnabled);
        CameraMirrorController.CameraVerticallyMirrorEvent += RefreshCameraView;
    }

    protected override void OnDestroyed() => CameraMirrorController.CameraVerticallyMirrorEvent -= RefreshCameraView;

    public void RefreshCameraView(bool mirrored) => cam.OrNull()?.Lens = mirrored ? CameraMirrorController.VerticalScaleMatrix : null;
}
