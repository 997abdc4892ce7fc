/*
 * A click only asks CameraMirrorController to flip; the lists are switched in Show, at creation
 * and whenever the controller's event calls it.
 */
namespace Hurtle.Cameras;

/// <summary>The settings' key for the mirrored view, and what shows whether it is on.</summary>
public sealed class CameraMirrorButton : Component
{
    public List<SceneObject> shownWhileOn = [], shownWhileOff = [];

    protected override void OnCreated()
    {
        // Subscribing alone would leave both lists as they were until the event next came.
        Show(CameraMirrorController.CameraMirrorVerticalEnabled);
        CameraMirrorController.CameraVerticallyMirrorEvent += Show;
    }

    protected override void OnDestroyed() => CameraMirrorController.CameraVerticallyMirrorEvent -= Show;

    public void VerticalCameraMirrorClicked()
    {
        Core.Audio?.Play("Button_Click");
        CameraMirrorController.FlipMirrorCameraInVertically();
    }

    void Show(bool mirrored)
    {
        shownWhileOn.SetActive(mirrored);
        shownWhileOff.SetActive(!mirrored);
    }
}
