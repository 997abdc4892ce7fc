/*
 * Negates the X scale of the listed transforms while the view is mirrored, and otherwise restores
 * the scales remembered at creation.
 */
namespace Hurtle.Cameras;

/// <summary>Turns things over while the view is mirrored, so that they look as ever.</summary>
public sealed class CameraMirrorObjectScaler : Component
{
    public List<Transform> mirrorVerticallyObjects = [];

    Vector3[] scales = [];

    protected override void OnCreated()
    {
        // Must come before the first refresh, which may already negate them.
        scales = [.. mirrorVerticallyObjects.Select(static t => t.LocalScale)];
        RefreshObjects(CameraMirrorController.CameraMirrorVerticalEnabled);
        CameraMirrorController.CameraVerticallyMirrorEvent += RefreshObjects;
    }

    protected override void OnDestroyed() => CameraMirrorController.CameraVerticallyMirrorEvent -= RefreshObjects;

    public void RefreshObjects(bool mirrored)
    {
        // Starts from the remembered scale, so repeats don't add up: X 2 gives -2 each time. Pairs
        // go by index: the list mustn't be reordered or shortened after creation.
        for (int i = 0; i < scales.Length; i++)
            if (Alive(mirrorVerticallyObjects[i]))
                mirrorVerticallyObjects[i].LocalScale = mirrored ? scales[i] with { X = -scales[i].X } : scales[i];
    }
}
