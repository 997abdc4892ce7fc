using Tumble.UI;

namespace Hurtle.Cameras;

/// <summary>On a widget of the menu: who presses it doesn't turn the camera.</summary>
public sealed class CameraRotateInputIgnore : Component, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerEvent e) => CameraMove.BlockRotateInput = true;
    public void OnPointerUp(PointerEvent e) => CameraMove.BlockRotateInput = false;

    // Gone while pressed: nobody would tell it of the release.
    protected override void OnDisabled() => CameraMove.BlockRotateInput = false;

    /// <summary>Lets all on this object believe that it was pressed. For authored events.</summary>
    public void ForcePointerDown()
    {
        foreach (var component in Object.Components)
            if (Alive(component) && component is IPointerDown pressed)
                pressed.OnPointerDown(default);
    }

    /// <summary>Lets all on this object go, as if the finger had left it.</summary>
    public void ForcePointerUp()
    {
        foreach (var component in Object.Components)
            if (Alive(component) && component is IPointerUp released)
                released.OnPointerUp(default);
    }
}
