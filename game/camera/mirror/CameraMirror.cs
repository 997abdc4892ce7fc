using Tumble.Drawing;

namespace Hurtle;

/// <summary>Mirrors what its camera shows, as long as the player likes it so.</summary>
public sealed class CameraMirror : Component
{
    Camera? cam;
    bool isMirrored;

    protected override void OnCreated()
    {
        cam = Get<Camera>();
        RefreshCameraView(CameraMirrorController.CameraMirrorVerticalEnabled);
        CameraMirrorController.CameraVerticallyMirrorEvent += RefreshCameraView;
    }

    protected override void OnDestroyed() => CameraMirrorController.CameraVerticallyMirrorEvent -= RefreshCameraView;

    public void RefreshCameraView(bool mirrored)
    {
        isMirrored = mirrored;
        cam?.ResetProjection();
    }

    /// <summary>In each frame anew: a projection that is set no longer follows the camera's zoom.</summary>
    protected override void OnLateFrame()
    {
        if (!isMirrored || !Alive(cam))
            return;
        cam.ResetProjection();
        cam.Projection = CameraMirrorController.VerticalScaleMatrix * cam.Projection;
    }
}
