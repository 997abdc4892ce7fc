using Tumble.Input;

namespace Hurtle;

/// <summary>
/// Plays without a player, by the pointer alone: closes popups, buys upgrades, starts runs, plays them, has its coins multiplied, and presses
/// the green key of every other screen. Its style says how well. Call it once before each frame.
/// </summary>
public sealed class AutoPlayer(PlayStyle style)
{
    /// <summary>Real seconds: the look at a new screen and at a result, a press, and the pause after it, as of a quick player.</summary>
    const float Look = 1.2f, LookAtResult = 3, Touch = 0.1f, Pause = 0.4f;

    /// <summary>Where a thumb holds the screen: no key is there.</summary>
    public static readonly Vector2 Thumb = new(760, 760);

    readonly MenuReader menu = new(style);
    List<IFinger> fingers = [];
    BoardManager? boards;
    BoardManager.Board board;
    float nextPress;
    bool wasInGameplay, isLed;

    public AutoPlayer() : this(new PlayStyle()) { }

    /// <summary>Runs that ended so far.</summary>
    public int Runs { get; private set; }

    public void BeforeFrame()
    {
        if (wasInGameplay != GameManager.inGameplay)
            NoteRun();
        if (boards != BoardManager.Instance || boards is { } known && known.CurrentBoard != board)
        {
            boards = BoardManager.Instance;
            board = boards?.CurrentBoard ?? BoardManager.Board.none;
            nextPress = Clock.Real + (MenuReader.IsResult(board) ? LookAtResult : Look);
        }
        if ((wasInGameplay || isLed) && LetLead())
            return;
        if (wasInGameplay)
            Drive();
        else if (Clock.Real < nextPress)
            return;
        else if (Controls.PointerHeld)
            LetGo();
        else if (menu.NextPress(board) is { } point)
            Press(point);
        else if (!MenuReader.IsCovered(board))
            FollowMenu();
    }

    void NoteRun()
    {
        wasInGameplay = GameManager.inGameplay;
        if (wasInGameplay)
            fingers = Find.All<IFinger>();
        else
        {
            Runs++;
            LetGo();
        }
    }

    /// <summary>Nothing is left to press here: what is to be drawn or pulled comes, and else the start.</summary>
    void FollowMenu()
    {
        fingers = Find.All<IFinger>();
        if (!LetLead() && menu.MayStart(board))
            Press(Thumb);
    }

    /// <summary>Whether something leads the finger in this frame.</summary>
    bool LetLead()
    {
        foreach (var finger in fingers)
        {
            if (finger is EngineObject gone && !EngineObject.Alive(gone) || !finger.Leads(style, out var point))
                continue;
            isLed = true;
            if (point is { } there)
                Controls.MovePointer(there);
            if (point.HasValue != Controls.PointerHeld)
                Controls.SetPointer(point.HasValue);
            return true;
        }
        isLed = false;
        return false;
    }

    void Drive()
    {
        // A run may begin with his thumb still on the last upgrade.
        bool holds = style.Holds() && (!Controls.PointerHeld || Controls.PointerPosition == Thumb);
        if (holds == Controls.PointerHeld)
            return;
        Controls.MovePointer(Thumb);
        Controls.SetPointer(holds);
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
