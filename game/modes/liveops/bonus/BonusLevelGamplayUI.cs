using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>The clock of the bonus level: when it has run out, the flight ends.</summary>
public sealed class BonusLevelGamplayUI : Component
{
    public UiText? timeLeftTxt;

    /// <summary>What holds the clock: shown only during the flight.</summary>
    public SceneObject? container;

    /// <summary>Objects that are switched on, and off, as the player comes to the bonus level.</summary>
    public List<SceneObject> enableOnBonusLevel = [], disableOnBonusLevel = [];

    /// <summary>Seconds of the wall clock: slow motion doesn't stretch them.</summary>
    public int bonusLevelDuration = 120;

    /// <summary>An animation that plays over and over in the last seconds.</summary>
    public AnimatedObject? hurry;
    public int hurryFrom = 10;

    int startBonusLevelTime, shown = -1;
    bool end;

    public int CalculateTimeLeft() => Math.Max(bonusLevelDuration + startBonusLevelTime - GameManager.GetNowSeconds(), 0);

    protected override void OnCreated()
    {
        container.OrNull()?.SetActive(false);
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);

    void OnBoardShow(BoardManager.Board board)
    {
        container.OrNull()?.SetActive(GameManager.liveOps && board == BoardManager.Board.gamePlay);
        if (board == BoardManager.Board.gamePlay && GameManager.liveOps)
            startBonusLevelTime = GameManager.GetNowSeconds();
        else if (board == BoardManager.Board.liveOps_playMenu)
        {
            disableOnBonusLevel.SetActive(false);
            enableOnBonusLevel.SetActive(true);
        }
    }

    protected override void OnFrame()
    {
        if (end || !GameManager.liveOps || !GameManager.inGameplay)
            return;
        int left = CalculateTimeLeft();
        if (left != shown && Alive(timeLeftTxt))
            timeLeftTxt.Text = GameManager.GetTimeString(left);
        if (left != shown && left <= hurryFrom)
            hurry.OrNull()?.Enable();
        shown = left;
        if (left > 0)
            return;
        end = true;
        GameManager.Instance?.ButtonSoftResetGameplay();
    }
}
