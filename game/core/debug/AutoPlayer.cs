using Tumble.Input;
using Tumble.UI;

namespace Hurtle;

/// <summary>
/// Plays without a player, by the pointer alone: buys upgrades, starts runs, drives, has its coins multiplied, and presses the green key of
/// every other screen. Its style says how well. Call it once before each frame.
/// </summary>
public sealed class AutoPlayer(PlayStyle style)
{
    /// <summary>Real seconds: the look at a new screen and at a result, a press, and the pause after it, as of a quick player.</summary>
    const float Look = 1.2f, LookAtResult = 3, Touch = 0.1f, Pause = 0.4f;

    /// <summary>Where a thumb holds the screen: no key is there.</summary>
    static readonly Vector2 thumb = new(760, 760);

    readonly List<UpgradeButton> offers = [];
    BoardManager? boards;
    BoardManager.Board board;
    float nextPress;
    bool wasInGameplay;

    public AutoPlayer() : this(new PlayStyle()) { }

    /// <summary>Runs that ended so far.</summary>
    public int Runs { get; private set; }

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
            nextPress = Clock.Real + (board == BoardManager.Board.resultPage ? LookAtResult : Look);
        }
        if (wasInGameplay)
            Drive();
        else if (Clock.Real < nextPress)
            return;
        else if (Controls.PointerHeld)
            LetGo();
        else if (Next() is { } point)
            Press(point);
    }

    void Drive()
    {
        // A run may begin with his thumb still on the last upgrade.
        bool holds = style.Holds() && (!Controls.PointerHeld || Controls.PointerPosition == thumb);
        if (holds == Controls.PointerHeld)
            return;
        Controls.MovePointer(thumb);
        Controls.SetPointer(holds);
    }

    /// <summary>Where he presses next, if anywhere yet.</summary>
    Vector2? Next()
    {
        if (board is BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu)
            return FindUpgrade() ?? (GameManager.Instance is { CanStartGameplay: true } && style.StartsRun() ? thumb : null);
        if (board != BoardManager.Board.resultPage || ResultScreenManager.Instance is not { multiplierIndicator: { } needle } page)
            return PlaceOf(static b => b.face is { role: KeyRole.Green });
        return style.StopsNeedleAt(needle.GetCurrentMultiplier()) ? PlaceOf(b => b.Object == page.videoButtonAnim?.Object) : null;
    }

    Vector2? FindUpgrade()
    {
        offers.Clear();
        foreach (var card in Find.All<UpgradeButton>())
            if (card.state is UpgradeButton.State.forCoins or UpgradeButton.State.customizeForCoins && PlaceOf(b => b.Object == card.Object) is not null)
                offers.Add(card);
        return offers.Count > 0 && style.Choose(offers) is { } chosen ? PlaceOf(b => b.Object == chosen.Object) : null;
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
