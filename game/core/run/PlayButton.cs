using Tumble.Input;
using Tumble.UI;

namespace Hurtle;

/// <summary>
/// Starts the run as it is pressed, not as it is let go: the same press is the throttle. If the vehicle or the level isn't there yet, the
/// run starts with it, as long as the player holds on.
/// </summary>
public sealed class PlayButton : Component, IPointerDown
{
    /// <summary>A tap was meant for the screen before as long as this is there: only who holds on until it has gone starts the run.</summary>
    public SceneObject? curtain;

    bool isWanted;

    public void OnPointerDown(PointerEvent e) => isWanted = true;

    protected override void OnFrame()
    {
        if (!isWanted)
            return;
        if (curtain is not { ActiveSelf: true })
            GameManager.Instance?.StartGameplay();
        isWanted = Controls.PointerHeld && !GameManager.inGameplay;
    }

    protected override void OnDisabled() => isWanted = false;
}
