using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle;

/// <summary>Is there, and leaves a trail, while anything is held: the screen or a key.</summary>
public sealed class SwitchOnInput : Component
{
    public List<SceneObject> turnon = [];
    public Trail? trail;

    protected override void OnFrame()
    {
        bool isHeld = Controls.AnyHeld || Controls.PointerHeld;
        turnon.SetActive(isHeld);
        trail.OrNull()?.IsEmitting = isHeld;
    }
}
