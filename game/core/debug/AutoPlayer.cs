using Tumble.Input;
using Tumble.UI;

namespace Hurtle;

/// <summary>
/// Plays without a player, by the pointer alone: buys upgrades, starts runs, holds the screen until they are over, and presses the green
/// key of every other screen. Call it once before each frame.
/// </summary>
public sealed class AutoPlayer
{
    /// <summary>Real seconds: the look at a new screen, a press, and the pause after it, as of a quick player.</summary>
    const float Look = 1.2f, Touch = 0.1f, Pause = 0.4f;

    /// <summary>Where a thumb holds the screen: no key is there.</summary>
    static readonly Vector2 thumb = new(760, 760);

    BoardManager? boards;
    BoardManager.Board board;
    float nextPress;
    bool wasInGameplay;

    /// <summary>Runs that ended so far.</summary>
    public int Runs { get; private set; }

    /// <summary>Whether it spends coins.</summary>
    public bool BuysUpgrades { get; set; } = true;

    public void BeforeFrame()
    {
        if (wasInGameplay && !GameManager.inGameplay)
        {
            Runs++;
            LetGo();
        }
        wasInGameplay = GameManager.inGameplay;
        if (boards != BoardManager.Instance || boards is { } known && known.CurrentBoard != board)
        {
            boards = BoardManager.Instance;
            board = boards?.CurrentBoard ?? BoardManager.Board.none;
            nextPress = Clock.Real + Look;
        }
        if (Clock.Real < nextPress)
            return;
        if (Controls.PointerHeld)
        {
            if (!wasInGameplay || Controls.PointerPosition != thumb)
                LetGo();
        }
        else if ((wasInGameplay ? thumb : Next()) is { } point)
            Press(point);
    }

    Vector2? Next()
    {
        if (board is not (BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu))
            return PlaceOf(static b => b.face is { role: KeyRole.Green });
        return (BuysUpgrades ? PlaceOf(static b => b.Get<UpgradeButton>() is { state: UpgradeButton.State.forCoins }) : null)
            ?? (GameManager.Instance is { CanStartGameplay: true } ? thumb : null);
    }

    /// <summary>The middle of a button of that kind that a press would reach there.</summary>
    static Vector2? PlaceOf(Predicate<Button> isWanted)
    {
        foreach (var button in Find.All<Button>())
        {
            if (!isWanted(button) || !button.IsInteractable)
                continue;
            var rect = (RectTransform)button.Transform;
            var middle = rect.ToWorld(new Vector3(rect.Rect.Centre, 0));
            var point = new Vector2(middle.X, middle.Y);
            if (EventSystem.UiAt(point)?.IsBelow(button.Object) == true)
                return point;
        }
        return null;
    }

    void Press(Vector2 point)
    {
        Controls.MovePointer(point);
        Controls.SetPointer(true);
        nextPress = Clock.Real + Touch;
    }

    void LetGo()
    {
        Controls.SetPointer(false);
        nextPress = Clock.Real + Pause;
    }
}
