namespace Hurtle.Cameras;

/// <summary>Things that can't be mirrored, such as words, come in two forms: one for each view.</summary>
public sealed class CameraMirrorObjectEnabler : Component
{
    public List<SceneObject> normalMirrorVerticallyObjects = [], flippedMirrorVerticallyObjects = [];

    protected override void OnCreated()
    {
        RefreshObjects(CameraMirrorController.CameraMirrorVerticalEnabled);
        CameraMirrorController.CameraVerticallyMirrorEvent += RefreshObjects;
    }

    protected override void OnDestroyed() => CameraMirrorController.CameraVerticallyMirrorEvent -= RefreshObjects;

    public void RefreshObjects(bool mirrored)
    {
        normalMirrorVerticallyObjects.SetActive(!mirrored);
        flippedMirrorVerticallyObjects.SetActive(mirrored);
    }
}
