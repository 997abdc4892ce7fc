using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>Starts the run over the drawn ramp as it is pressed: the same press drives. Without a line it only shakes its head.</summary>
public sealed class RampStartKey : Component, IPointerDown
{
    public AnimatedObject? refusal;

    bool isWanted;

    public void OnPointerDown(PointerEvent e)
    {
        isWanted = LineCreator.Instance is { canStartGame: true };
        if (isWanted)
            return;
        Core.Audio?.Play("Button_Click_Inactive");
        refusal.OrNull()?.Enable();
    }

    protected override void OnFrame()
    {
        if (!isWanted)
            return;
        LineCreator.Instance?.StartGameplay();
        isWanted = Controls.PointerHeld && !GameManager.inGameplay;
    }

    protected override void OnDisabled() => isWanted = false;
}
