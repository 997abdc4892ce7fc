namespace Hurtle.Rewards;

/// <summary>The countdown to the next free spin: short at first, a day in the end. It runs from each claim on.</summary>
public sealed partial class FortuneWheelPopup
{
    const string SpinCountDataName = "WheelFortuneSpinCount", TimeStartDataName = "WheelFortuneTimeStart";

    /// <summary>Seconds, by the spins so far.</summary>
    static readonly int[] _timeIntervalSeconds = [30, 180, 21600, 43200, 86400];

    /// <summary>The countdown has begun, goes on, is over: each with the seconds that are left.</summary>
    public static event Action<int>? UnlockTimerStartEvent, UnlockTimerUpdateTimeEvent, UnlockTimerEndEvent;

    /// <summary>Spins ever, free or not.</summary>
    public int SpinCounter
    {
        get => Prefs.GetInt(SpinCountDataName);
        set => Prefs.SetInt(SpinCountDataName, value);
    }

    /// <summary>When the time until the free spin began, in seconds since 1970: first as the player meets the wheel.</summary>
    public int PopupTimeStart
    {
        get
        {
            if (!Prefs.Has(TimeStartDataName))
                PopupTimeStart = TimeUtils.GetNowSeconds();
            return TimeUtils.ReadMoment(TimeStartDataName);
        }
        set => Prefs.SetInt(TimeStartDataName, value);
    }

    public int TimeIntervalForShow => _timeIntervalSeconds[Math.Clamp(SpinCounter, 0, _timeIntervalSeconds.Length - 1)];

    /// <summary>0 or less: the free spin is due.</summary>
    public int TimeToUnlock => TimeIntervalForShow + PopupTimeStart - TimeUtils.GetNowSeconds();

    public bool PopupWasUnlockedWhenOffline => TimeToUnlock <= 0;

    public void StartTimer()
    {
        StopTimer();
        Run(TimerCor());
    }

    public void StopTimer() => Stop(nameof(TimerCor));

    IEnumerator TimerCor()
    {
        Events.Raise(UnlockTimerStartEvent, TimeToUnlock);
        for (int left; (left = TimeToUnlock) > 0 && !IsBoard(BoardManager.Board.gamePlay);)
        {
            Events.Raise(UnlockTimerUpdateTimeEvent, left);
            yield return Wait.RealSeconds(1);
        }
        if (!IsBoard(BoardManager.Board.gamePlay) && !IsBoard(BoardManager.Board.resultPage))
            Events.Raise(UnlockTimerEndEvent, 0);
    }

    static bool IsBoard(BoardManager.Board board) => BoardManager.Instance?.CurrentBoardIs(board) == true;
}
