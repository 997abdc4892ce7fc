using Hurtle.Audio;

namespace Hurtle;

/// <summary>A button's way to a screen.</summary>
public sealed class GameStateChanger : Component
{
    public bool playSound = true;
    public SfxManager.ClipType soundClip = SfxManager.ClipType.buttonDown;
    public BoardManager.Board boardToChange;

    public void ChangeState()
    {
        if (BoardManager.Instance is not { } manager || manager.CurrentBoardIs(boardToChange))
            return;
        if (playSound)
            SfxManager.Instance?.PlaySound(soundClip);
        manager.ShowBoard(boardToChange);
    }
}
