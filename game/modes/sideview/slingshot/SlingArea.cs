using Tumble.UI;

namespace Hurtle.Modes.Sideview;

/// <summary>All of the screen that no key needs: here the finger pulls the sling.</summary>
public sealed class SlingArea : Component, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerEvent e) => SlingshotController.Instance?.OnSlingshotDown();
    public void OnPointerUp(PointerEvent e) => SlingshotController.Instance?.OnSlingshotUp();
}
