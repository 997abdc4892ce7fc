using Tumble.UI;

namespace Hurtle;

/// <summary>Gives a control another place, size or look while it is pressed.</summary>
public sealed class ButtonState : Component, IPointerDown, IPointerUp
{
    /// <summary>What moves; its own object if none is named.</summary>
    public Transform? trans;

    public bool usePosition;
    public Vector3 upPosition, downPosition;

    public bool useScale;
    public Vector3 upScale = Vector3.One, downScale = Vector3.One;

    /// <summary>Shown while the button rests, and shown while it is pressed.</summary>
    public List<SceneObject> upObjects = [], downObjects = [];

    protected override void OnEnabled() => Show(isDown: false);
    public void OnPointerDown(PointerEvent e) => Show(isDown: true);
    public void OnPointerUp(PointerEvent e) => Show(isDown: false);

    void Show(bool isDown)
    {
        var moved = trans.OrNull() ?? Transform;
        if (usePosition)
            moved.LocalPosition = isDown ? downPosition : upPosition;
        if (useScale)
            moved.LocalScale = isDown ? downScale : upScale;
        upObjects.SetActive(!isDown);
        downObjects.SetActive(isDown);
    }
}
