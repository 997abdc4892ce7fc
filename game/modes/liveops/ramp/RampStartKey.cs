using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>Starts the run over the drawn ramp as it is pressed: the same press drives. Without a line it is grey, and only shakes its head.</summary>
public sealed class RampStartKey : Component, IPointerDown
{
    public AnimatedObject? refusal;

    KeyFace? face;
    bool isWanted;

    protected override void OnCreated() => face = Get<KeyFace>();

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
        if (Alive(face))
            face.role = GameManager.inGameplay || LineCreator.Instance is { canStartGame: true } ? KeyRole.Green : KeyRole.Grey;
        if (!isWanted)
            return;
        LineCreator.Instance?.StartGameplay();
        isWanted = Controls.PointerHeld && !GameManager.inGameplay;
    }

    protected override void OnDisabled() => isWanted = false;
}
