using Hurtle.Audio;

namespace Hurtle;

/// <summary>A button's way to a screen.</summary>
public sealed class GameStateChanger : Component
{
    public bool playSound = true;
    public SfxManager.ClipType soundClip = SfxManager.ClipType.buttonDown;
    public BoardManager.Board boardToChange;

    /// <summary>The screen to go to, in place of <c>boardToChange</c>: no code has to know it.</summary>
    public BoardAnim? screen;

    public void ChangeState()
    {
        if (BoardManager.Instance is not { } manager || (Alive(screen) ? screen.isShown : manager.CurrentBoardIs(boardToChange)))
            return;
        if (playSound)
            SfxManager.Instance?.PlaySound(soundClip);
        if (Alive(screen))
            manager.ShowBoard(screen);
        else
            manager.ShowBoard(boardToChange);
    }
}
