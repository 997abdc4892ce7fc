using System.Globalization;
using Hurtle.Results;
using Hurtle.Screens;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.MatchRace;

/// <summary>After a race: what it earned, times the perfect switches in a row, and for who likes times the needle.</summary>
public sealed partial class MatchRaceResultScreen : SceneSingleton<MatchRaceResultScreen>, IRunPage
{
    public MultiplierIndicator multiplierIndicator = null!;
    public List<GuiRectAnim> panelAnims = [];

    /// <summary>Shown after a won race, and shown after a lost one.</summary>
    public List<SceneObject> victoryObjects = [], gameOverObject = [];

    /// <summary>The coins of the race, and by how much they are multiplied.</summary>
    public List<UiText> rewardTxts = [];
    public UiText? rewardMultiplierTxt;
    public string multiplierFormat = "X{0}";

    /// <summary>What is shown for each factor from 1; the last one for all above too.</summary>
    public List<SceneObject> rewardMultiplierObjects = [];
    public GuiRectAnim? rewardAnim, totalRewardAnim;

    /// <summary>The key that pays the product, and the one that pays it times the needle's factor.</summary>
    public GuiRectAnim getButtonAnim = null!, coinsVideoButtonAnim = null!;
    public List<UiText> getButtonTxts = [];
    public UiText? coinsVideoRewardTxt, coinsVideoMultiplierTxt, coinsEarnedVideoRewardTxt;

    int coinsTotal, rewardMultiplier = -1, coinsCurrentVideoMultiplier = -1;
    uint coinsTotalVideoReward;
    bool showBoardAnimOnlyOnce = true, itsVictory;

    BoardManager.Board IRunPage.Board => BoardManager.Board.resultPage;

    /// <summary>The page counts the race in the frame in which that ends.</summary>
    long IRunPage.Worth => isMultiplying ? coinsTotalVideoReward : coinsTotal;

    /// <summary>The level of the race that it shows.</summary>
    public int CurrentLevel { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var anim in panelAnims)
            anim.disableObjectOnHide = true;
        panelAnims.HideImmediately();
    }

    protected override void OnFirstFrame()
    {
        if (BoardManager.Instance is not { } boards)
            return;
        boards.OnBoardShow.Add(HandleBoardShow);
        boards.OnBoardHide.Add(HandleBoardHide);
        GameManager.Instance?.OnGameplayStop.Add(AdvanceAfterWin);
        HideKeys(immediately: true);
        rewardAnim.OrNull()?.HideImmediately();
        totalRewardAnim.OrNull()?.HideImmediately();
        unlockImageAnim.OrNull()?.HideImmediately();
    }

    protected override void OnDestroyed()
    {
        BoardManager.Instance?.OnBoardShow.Remove(HandleBoardShow);
        BoardManager.Instance?.OnBoardHide.Remove(HandleBoardHide);
        GameManager.Instance?.OnGameplayStop.Remove(AdvanceAfterWin);
    }

    /// <summary>Adds coins that were earned during the race.</summary>
    public void AddEarnedCoins(int value) => coinsTotal = Saturated(coinsTotal + Math.Abs((long)value));

    public void HandleBoardShow(BoardManager.Board board)
    {
        if (board != BoardManager.Board.resultPage)
            return;
        if (showBoardAnimOnlyOnce)
        {
            showBoardAnimOnlyOnce = false;
            ShowResultPage();
            return;
        }
        rewardAnim.OrNull()?.Show();
        totalRewardAnim.OrNull()?.Show();
        unlockImageAnim.OrNull()?.Show();
        getButtonAnim.Show();
        coinsVideoButtonAnim.Show();
        Core.Audio?.Play("Panel_Show");
    }

    public void HandleBoardHide(BoardManager.Board board)
    {
        if (board != BoardManager.Board.resultPage)
            return;
        HideKeys(immediately: false);
        videoButtonAnim.OrNull()?.Hide();
    }

    void HideKeys(bool immediately)
    {
        foreach (var key in (GuiRectAnim[])[getButtonAnim, coinsVideoButtonAnim])
            if (immediately)
                key.HideImmediately();
            else
                key.Hide();
    }

    void ShowResultPage()
    {
        var race = CarTypeController.Instance!;
        (itsVictory, CurrentLevel) = (race.ItsVictory, race.CurrentLevel);
        victoryObjects.SetActive(itsVictory);
        gameOverObject.SetActive(!itsVictory);
        ShowProgress(race.CurrentProgress_0_1);

        Write(rewardTxts, coinsTotal);
        rewardMultiplier = Math.Max(race.CurrentPerfects, 1);
        coinsTotal = Saturated((long)coinsTotal * rewardMultiplier);
        if (Alive(rewardMultiplierTxt))
            rewardMultiplierTxt.Text = Factor(rewardMultiplier);
        int shown = Math.Min(rewardMultiplier, rewardMultiplierObjects.Count) - 1;
        for (int i = 0; i < rewardMultiplierObjects.Count; i++)
            rewardMultiplierObjects[i].SetActive(i == shown);
        Write(getButtonTxts, coinsTotal);
        SetCoinsVideoMultiplier(Math.Max(race.CurrentPerfects, 2));
        needToAddResultCoins = true;
        Report.Write("Payout", ("coins", coinsTotal), ("multiplier", rewardMultiplier), ("win", itsVictory), ("level", CurrentLevel));
        boardAnimation?.Stop();
        boardAnimation = Run(BoardAnimation());
    }

    /// <summary>In the frame in which the coins are his, while the winner is still on his way: whoever closes the window now has both.</summary>
    void AdvanceAfterWin()
    {
        if (!itsVictory)
            return;
        CarTypeController.Instance!.CurrentLevel++;
        RateMeController.Instance?.TryForceRateMeOnNextAttempt();
    }

    void SetCoinsVideoMultiplier(int multiplier)
    {
        if (multiplier == coinsCurrentVideoMultiplier)
            return;
        coinsCurrentVideoMultiplier = multiplier;
        coinsTotalVideoReward = CoinsManager.Times(multiplier, coinsTotal);
        if (Alive(coinsVideoRewardTxt))
            coinsVideoRewardTxt.Text = Digits.Grouped(coinsTotalVideoReward);
        if (Alive(coinsVideoMultiplierTxt))
            coinsVideoMultiplierTxt.Text = Factor(multiplier);
        SetTextParameter.SetValueTxt(coinsEarnedVideoRewardTxt, coinsTotalVideoReward, "EARNED: ", "");
    }

    string Factor(int value) => string.Format(CultureInfo.InvariantCulture, multiplierFormat, value);
    static int Saturated(long value) => (int)Math.Min(value, int.MaxValue);

    static void Write(List<UiText> texts, int value)
    {
        foreach (var text in texts)
            text.Text = Digits.Grouped(value);
    }
}
