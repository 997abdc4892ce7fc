using Hurtle.Levels;

namespace Hurtle;

/// <summary>Plays a set of animators on some screens, and ends them on the others.</summary>
public sealed class AnimatedObjectStateEnabler : Component
{
    /// <summary>Plays at once, and doesn't wait for the next screen.</summary>
    public bool runOnCreated;

    /// <summary>Plays once, and then forgets the screens.</summary>
    public bool playOnlyOnce;

    /// <summary>Plays on the screens that aren't listed, and ends on those that are.</summary>
    public bool reverseEnableListBoardAction;
    public List<BoardManager.Board> enableOnBoards = [];

    /// <summary>The animations; if none is named, all active ones below this object.</summary>
    public List<AnimatedObject> anims = [];

    /// <summary>How they end: after so many seconds of game time, each in these ways.</summary>
    public float disableDelay;
    public bool disableLoop;
    public float endAnimSpeedValue = -1, endAnimSpeedMultiplier = -1;
    public bool useReverseAnimations, disableAnim, setToStartPos, setToEndPos;

    /// <summary>When the animations end, all things below this object go that the player has passed.</summary>
    public bool disableObjectsBehindPlayer;

    List<DisableObjectBehindPlayer> passed = [];
    int state = -1;

    protected override void OnCreated()
    {
        if (anims.Count == 0)
            anims = Object.AllInChildren<AnimatedObject>();
        if (disableObjectsBehindPlayer)
            passed = Object.AllInChildren<DisableObjectBehindPlayer>(inactiveToo: true);
        if (BoardManager.Instance is not { } boards)
            return;
        boards.OnBoardShow.Add(OnBoardShow);
        if (runOnCreated)
            OnBoardShow(boards.CurrentBoard);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);

    public void OnBoardShow(BoardManager.Board board)
    {
        if (enableOnBoards.Contains(board) != reverseEnableListBoardAction)
            DoEnable();
        else
            DoDisable(disableDelay);
    }

    public void DoEnable()
    {
        CancelLater(nameof(DoDisable));
        if (state == 1)
            return;
        state = 1;
        foreach (var anim in anims)
        {
            anim.Enable();
            anim.Object.SetActive(true);
        }
    }

    public void DoDisable(float delay)
    {
        if (playOnlyOnce)
            BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
        CancelLater(nameof(DoDisable));
        if (delay >= 0.0001f)
            Later(DoDisable, delay);
        else
            DoDisable();
    }

    public void DoDisable()
    {
        if (state == 0)
            return;
        state = 0;
        foreach (var anim in anims)
            End(anim);
        foreach (var thing in passed)
            thing.OrNull()?.CheckObject();
    }

    void End(AnimatedObject anim)
    {
        if (disableLoop)
            anim.DisableLoop();
        if (endAnimSpeedValue >= 0.0001f)
            anim.speed = endAnimSpeedValue;
        if (endAnimSpeedMultiplier >= 0.0001f)
            anim.speed *= endAnimSpeedMultiplier;
        if (useReverseAnimations)
            anim.EnableRewers();
        if (disableAnim)
            anim.Disable();
        if (setToStartPos)
            anim.SetStartPosition();
        if (setToEndPos)
            anim.SetEndPosition();
    }
}
