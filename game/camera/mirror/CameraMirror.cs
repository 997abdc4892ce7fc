using Tumble.Drawing;

namespace Hurtle;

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

/// <summary>Gives each camera that comes to fill the window its <see cref="CameraMirror"/>: no level and no way to play has to think of it.</summary>
public sealed class MirroredViews : Component
{
    Camera? last;

    protected override void OnLateFrame()
    {
        if (Camera.Shown is not { } shown || shown == last)
            return;
        last = shown;
        if (shown.Get<CameraMirror>() is null)
            shown.Object.Add<CameraMirror>();
    }
}
