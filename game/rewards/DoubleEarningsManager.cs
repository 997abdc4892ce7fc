/*
 * Pays runs more for a limited time after a video. Only the start moment and a count of finished
 * boosts are stored; whether a boost runs, how long it still lasts and how much it pays are worked
 * out from these two and the clock whenever asked. GiveReward starts a boost, Init writes the
 * labels and starts the countdown, and the countdown clears the start and raises the count when
 * time is up. BoardShow decides on each board change whether the offer, the indicator or neither
 * is seen.
 */
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Rewards;

/// <summary>For a video, runs pay double for ten minutes of the player's own time; each second boost pays triple.</summary>
public sealed class DoubleEarningsManager : SceneSingleton<DoubleEarningsManager>, IVideoReward
{
    /// <summary>
    /// The values are the remainders of the boost count divided by 2, so they have to stay 0 and 1.
    /// </summary>
    public enum MultiplierValue { doubleUp = 0, triple = 1 }

    const string StartKey = "deet", CountKey = "DoubleEarningsCompletedCounter";

    /// <summary>Seconds that any video for an upgrade adds to a boost.</summary>
    const int PerVideo = 30;

    /// <summary>
    /// In seconds. The end of a boost is not stored but computed from this, so a change also moves
    /// the end of one already running.
    /// </summary>
    public int doubleEarningsDuration = 600;

    /// <summary>The offer on the menu, and how long it lasts.</summary>
    public GuiRectAnim? buttonRectAnim;
    public UiText? text, timesText;

    /// <summary>What shows on the menu that a boost runs.</summary>
    public GuiRectAnim? doubleEarningsCommonIndicator;

    List<DoubleEarningsTag> tags = [];
    /// <summary>
    /// True while CountDown runs. Init comes with each menu and result page, and would otherwise
    /// start another countdown each time.
    /// </summary>
    bool countdownTimerIsOn;

    /// <summary>Of the present boost, or the next one.</summary>
    public MultiplierValue multiplierValue => (MultiplierValue)(DoubleEarningsCompletedCounter % 2);

    /// <summary>
    /// When the boost began, in seconds since 1970; later for each time that was added. Other videos can bring it some way ahead of now.
    /// </summary>
    public int EnableTime
    {
        get => TimeUtils.ReadMoment(StartKey, doubleEarningsDuration);
        set => Prefs.SetInt(StartKey, value);
    }

    /// <summary>Boosts that a player has seen end.</summary>
    public int DoubleEarningsCompletedCounter
    {
        get => Prefs.GetInt(CountKey);
        set => Prefs.SetInt(CountKey, value);
    }

    /// <summary>
    /// Already false at exactly 0 seconds left, although CountDown still writes that 0.
    /// </summary>
    public bool DoubleEarningsIsOn => EnableTime != 0 && SecondsLeft > 0;

    /// <summary>How often a run is paid now.</summary>
    public int Factor => !DoubleEarningsIsOn ? 1 : multiplierValue == MultiplierValue.triple ? 3 : 2;

    /// <summary>
    /// After 0, 1, 4, 6 or 8 attempts there is no offer, nor without a GameManager, since null
    /// matches none of the numbers.
    /// </summary>
    public bool CanShowButton =>
        !PomkPluginsBinding.isInReview && GameManager.Instance?.AttemptsPerLevel is 2 or 3 or 5 or 7 or 9 or > 9;

    int SecondsLeft => doubleEarningsDuration + EnableTime - TimeUtils.GetNowSeconds();

    static bool IsBeforeLaunch => PreGameplayBoard.Instance is { isShown: true };

    protected override void OnCreated()
    {
        base.OnCreated();
        PomkPluginsBinding.OnVideoWatchedSuccessful += OnVideoWatched;
        BoardManager.Instance?.OnBoardShow.Add(BoardShow);
    }

    protected override void OnFirstFrame()
    {
        // Tags that show themselves are inactive while no boost runs, so the search has to include
        // inactive ones.
        tags = Find.All<DoubleEarningsTag>(inactiveToo: true);
        buttonRectAnim.OrNull()?.HideImmediately();
        doubleEarningsCommonIndicator.OrNull()?.HideImmediately();
        SetTags(isOn: false);
    }

    protected override void OnDestroyed()
    {
        PomkPluginsBinding.OnVideoWatchedSuccessful -= OnVideoWatched;
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
    }

    void Init()
    {
        if (Alive(text))
            text.Text = $"{Rounding.ToInt(doubleEarningsDuration / 60.0)} {LocalizeString.Unit("min", "min")}";
        string times = multiplierValue == MultiplierValue.triple ? "×3" : "×2";
        if (Alive(timesText))
            timesText.Text = times;
        foreach (var tag in tags)
            tag.times.Text = times;
        bool isOn = DoubleEarningsIsOn;
        SetTags(isOn);
        if (!isOn || countdownTimerIsOn)
            return;
        countdownTimerIsOn = true;
        Run(CountDown());
    }

    void SetTags(bool isOn)
    {
        foreach (var tag in tags)
            tag.SetOn(isOn);
    }

    void BoardShow(BoardManager.Board board)
    {
        bool isMenu = board == BoardManager.Board.playMenu;
        if (isMenu || board == BoardManager.Board.resultPage)
            Init();
        if (isMenu && DoubleEarningsIsOn)
            doubleEarningsCommonIndicator.OrNull()?.Show();
        else
            doubleEarningsCommonIndicator.OrNull()?.Hide();
        if (isMenu && !DoubleEarningsIsOn && !IsBeforeLaunch && CanShowButton && DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
        {
            ShowButton();
            if (Alive(PreGameplayBoard.Instance))
                Run(HideBeforeLaunch());
        }
        else
            HideButton();
    }

    /// <summary>
    /// Looks each frame whether the launch board has come up over the menu, and ends with that or
    /// when the menu is left.
    /// </summary>
    IEnumerator HideBeforeLaunch()
    {
        while (BoardManager.Instance?.CurrentBoardIs(BoardManager.Board.playMenu) == true)
        {
            if (IsBeforeLaunch)
            {
                HideButton();
                yield break;
            }
            yield return null;
        }
    }

    public void ShowButton() => buttonRectAnim.OrNull()?.Show();
    public void HideButton() => buttonRectAnim.OrNull()?.Hide();

    public void ButtonAction()
    {
        Core.Audio?.Play("Button_Click");
        PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.more_income);
    }

    public void EnableDoubleEarnings()
    {
        EventManager.SendEvent("ENABLE_DOUBLE_EARNINGS");
        // Set before Init, which starts the countdown only if a boost is on. The new boost counts
        // in full from now; time left of an earlier one is not added.
        EnableTime = TimeUtils.GetNowSeconds();
        Init();
        HideButton();
        if (BoardManager.Instance?.CurrentBoardIs(BoardManager.Board.playMenu) == true)
            doubleEarningsCommonIndicator.OrNull()?.Show();
    }

    /// <summary>Makes a boost that runs last longer. Without one nothing happens.</summary>
    public void AddTime(int sec)
    {
        // Moving the start moves the end: begun at 1000 with 600 seconds, a boost has 500 left at
        // 1100; 30 more make the start 1030 and leave 530.
        if (DoubleEarningsIsOn)
            EnableTime += sec;
    }

    void OnVideoWatched(PomkPluginsBinding.BonusType bonus)
    {
        if (bonus is PomkPluginsBinding.BonusType.upgrade_engine or PomkPluginsBinding.BonusType.upgrade_boost
            or PomkPluginsBinding.BonusType.upgrade_bonus or PomkPluginsBinding.BonusType.specialHit)
            AddTime(PerVideo);
    }

    IEnumerator CountDown()
    {
        // Reads the clock anew on each pass, so added time appears by itself and an inexact wait
        // does not add up.
        for (int left; (left = SecondsLeft) >= 0;)
        {
            Write(TimeUtils.GetTimeString(left));
            yield return Wait.RealSeconds(1);
        }
        Write(";(");
        yield return Wait.RealSeconds(0.75f);
        doubleEarningsCommonIndicator.OrNull()?.Hide();
        SetTags(isOn: false);
        EnableTime = 0;
        countdownTimerIsOn = false;
        // Raised only now, so the factor holds for the whole boost: count 0 pays double, 1 triple,
        // 2 double again. A boost that runs out while the game is closed is not counted, and the
        // next pays the same.
        DoubleEarningsCompletedCounter++;
    }

    void Write(string time)
    {
        foreach (var tag in tags)
            tag.time.Text = time;
    }

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.more_income;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => EnableDoubleEarnings();
}
