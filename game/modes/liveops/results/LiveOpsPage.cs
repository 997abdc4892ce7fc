using System.Globalization;
using Hurtle.Results;
using Hurtle.Screens;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// What both result pages of live-ops mode have in common. A build has one of them. It comes a moment after its board; one key pays its
/// coins, the other one more of them; whichever is pressed first pays, and both lead on.
/// </summary>
public abstract class LiveOpsPage<T> : SceneSingleton<T>, IRunPage where T : LiveOpsPage<T>
{
    /// <summary>Seconds of it.</summary>
    protected const float Confetti = 6;

    /// <summary>The plain key, the one that multiplies, and the page itself.</summary>
    public GuiRectAnim? getButtonAnim, videoButtonAnim, boardAnim;

    /// <summary>The coins that the plain key pays, on the key itself.</summary>
    public List<UiText> getButtonTxt = [];

    /// <summary>Texts on the key that multiplies: its sum and its factor; and what it has paid.</summary>
    public UiText? videoRewardTxt, videoMultiplierTxt, earnedVideoRewardTxt;
    public string multiplierFormat = "x{0}";

    public Window_Confetti? confetti;

    Routine? coming;

    /// <summary>The coins of the run in two parts, and what each key pays.</summary>
    public int totalReward { get; protected set; }

    /// <inheritdoc cref="totalReward"/>
    public int totalBonus { get; protected set; }

    /// <inheritdoc cref="totalReward"/>
    public int totalGetReward { get; private set; }

    /// <inheritdoc cref="totalReward"/>
    public uint totalVideoReward { get; private set; }

    public int currentVideoMultiplier { get; protected set; } = 6;

    /// <summary>The page hasn't been shown yet since the scene was loaded.</summary>
    public bool showBoardAnimOnlyOnce { get; private set; } = true;

    /// <summary>The coins are still to be paid.</summary>
    public bool needToAddResultCoins { get; private set; }

    /// <summary>Real seconds from the board to its page, the first time.</summary>
    protected virtual float Pause => 0.25f;

    protected override void OnFirstFrame()
    {
        getButtonAnim.OrNull()?.HideImmediately();
        videoButtonAnim.OrNull()?.HideImmediately();
        boardAnim.OrNull()?.HideImmediately();
        if (BoardManager.Instance is not { } boards)
            return;
        boards.OnBoardShow.Add(OnBoardShow);
        boards.OnBoardHide.Add(OnBoardHide);
    }

    protected override void OnDestroyed()
    {
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
        BoardManager.Instance?.OnBoardHide.Remove(OnBoardHide);
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (board != BoardManager.Board.liveOps_resultPage)
            return;
        coming?.Stop();
        coming = Run(Come());
    }

    void OnBoardHide(BoardManager.Board board)
    {
        if (board != BoardManager.Board.liveOps_resultPage)
            return;
        coming?.Stop();
        boardAnim.OrNull()?.Hide();
        HideKeys();
    }

    IEnumerator Come()
    {
        yield return Wait.RealSeconds(showBoardAnimOnlyOnce ? Pause : 0.25f);
        boardAnim.OrNull()?.Show();
        if (showBoardAnimOnlyOnce)
        {
            showBoardAnimOnlyOnce = false;
            ShowResultPage();
        }
        Core.Audio?.Play("Panel_Show");
        ShowKeys();
    }

    protected virtual void ShowKeys()
    {
        getButtonAnim.OrNull()?.Show();
        videoButtonAnim.OrNull()?.Show();
    }

    protected virtual void HideKeys()
    {
        getButtonAnim.OrNull()?.Hide();
        videoButtonAnim.OrNull()?.Hide();
    }

    BoardManager.Board IRunPage.Board => BoardManager.Board.liveOps_resultPage;

    long IRunPage.Worth
    {
        get
        {
            if (showBoardAnimOnlyOnce)
                Count();
            return IsMultiplied ? totalVideoReward : Total;
        }
    }

    /// <summary>The needle has stopped, and its sum is about to be paid.</summary>
    protected virtual bool IsMultiplied => false;

    /// <summary>Counts the coins, and fills the page.</summary>
    public void ShowResultPage()
    {
        Core.Audio?.Play("Result_Panel_Show");
        Clock.Scale = 1;
        Count();
        totalGetReward = Total;
        needToAddResultCoins = true;
        ShowVideoReward(currentVideoMultiplier);
        foreach (var text in getButtonTxt)
            text.Text = Digits.Grouped(totalGetReward);
        Fill();
        Report.Write("Payout", ("reward", totalReward), ("bonus", totalBonus), ("won", IsCheered));
        if (IsCheered)
            confetti.OrNull()?.Show(Confetti);
    }

    /// <summary>Sets <see cref="totalReward"/> and <see cref="totalBonus"/> to what the run is worth now, and nothing else.</summary>
    protected abstract void Count();

    /// <summary>Writes what only this page has.</summary>
    protected abstract void Fill();

    protected abstract bool IsCheered { get; }

    protected void ShowVideoReward(int multiplier)
    {
        currentVideoMultiplier = multiplier;
        totalVideoReward = CoinsManager.Times(multiplier, totalGetReward);
        if (Alive(videoRewardTxt))
            videoRewardTxt.Text = Digits.Grouped(totalVideoReward);
        if (Alive(videoMultiplierTxt))
            videoMultiplierTxt.Text = string.Format(CultureInfo.InvariantCulture, multiplierFormat, multiplier);
        if (GameRules.Now.ShowsBareVideoReward)
            SetTextParameter.SetValueTxt(earnedVideoRewardTxt, totalVideoReward, "", "");
        else
            SetTextParameter.SetValueTxt(earnedVideoRewardTxt, totalVideoReward, "EARNED: ", "");
    }

    int Total => (int)Math.Min((long)totalReward + totalBonus, int.MaxValue);

    public virtual void ButtonGet()
    {
        Core.Audio?.Play("Button_Click");
        Pay((uint)totalGetReward, 1, getButtonAnim);
        Leave();
    }

    public virtual void ButtonVideoAd()
    {
        Core.Audio?.Play("Button_Click");
        PayMultiplied();
    }

    protected void PayMultiplied()
    {
        PayVideoReward();
        Leave();
    }

    protected void PayVideoReward() => Pay(totalVideoReward, currentVideoMultiplier, videoButtonAnim);

    void Pay(uint coins, int multiplier, GuiRectAnim? key)
    {
        if (!needToAddResultCoins)
            return;
        needToAddResultCoins = false;
        CoinsManager.Settle();
        CoinsManager.Instance?.AddCoins(coins, forceSave: true, withAnim: false);
        EventManager.LogGetCoinsEvent(EventManager.EventType.LIVE_OPS_RESULT_GET, coins, multiplier);
        if (Alive(key))
            CoinFlight.From(key.Transform);
    }

    void Leave()
    {
        GameManager.Instance?.PrepareRateMeOrInterstitial();
        GoOn();
    }

    /// <summary>Where the player is next.</summary>
    protected abstract void GoOn();

    protected static void Write(UiText? text, string words)
    {
        if (Alive(text))
            text.Text = words;
    }
}
