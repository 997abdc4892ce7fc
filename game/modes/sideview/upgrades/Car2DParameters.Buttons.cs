/*
 * Turns presses and video rewards into upgrades, and keeps the cards in step with wallet and
 * levels. A press goes to Press, which either starts a video or takes coins and calls Buy; a
 * video's reward comes in through GiveForVideo and ends in Buy too. Buy raises the count, then has
 * UpdateBoard redraw the cards. Opening the play menu or gaining coins can also redraw them, so a
 * card's state and price date from the last redraw.
 */
using Hurtle.Audio;
using Hurtle.Screens;

namespace Hurtle.Modes.Sideview;

/// <summary>The three cards of the play menu: what they show, and what a press does.</summary>
public sealed partial class Car2DParameters : IVideoReward
{
    static readonly Upgrade[] all = [Upgrade.Engine, Upgrade.Tires, Upgrade.Earnings];

    public UpgradeButton? engineUpgradeButton, boostUpgradeButton, earningsUpgradeButton;

    /// <summary>The sign that pops up over a card whose level has risen.</summary>
    public HitPointAnim? levelUpAnim;

    /// <summary>The first run of every level goes without the cards.</summary>
    public bool hideUpgradesButtonsOnEveryNewLevel;

    UpgradeVideos videos = null!;
    BoardManager.Board lastBoard = BoardManager.Board.none;

    UpgradeButton? ButtonOf(Upgrade which) =>
        (which switch { Upgrade.Engine => engineUpgradeButton, Upgrade.Tires => boostUpgradeButton, _ => earningsUpgradeButton }).OrNull();

    int ShownLevel(Upgrade which) => levels.OnLevel(which);

    /// <summary>
    /// SetUp makes videos before it calls this, since the board and coin handlers can reach
    /// UpdateBoard, which needs it.
    /// </summary>
    void ConnectButtons()
    {
        engineUpgradeButton.OrNull()?.OnButtonAction.Add(PressEngine);
        boostUpgradeButton.OrNull()?.OnButtonAction.Add(PressBoost);
        earningsUpgradeButton.OrNull()?.OnButtonAction.Add(PressEarnings);
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
        CoinsManager.CoinsChangedEvent += OnCoinsChanged;
    }

    void DisconnectButtons()
    {
        engineUpgradeButton.OrNull()?.OnButtonAction.Remove(PressEngine);
        boostUpgradeButton.OrNull()?.OnButtonAction.Remove(PressBoost);
        earningsUpgradeButton.OrNull()?.OnButtonAction.Remove(PressEarnings);
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
        // A static event would otherwise keep this object reachable after its end.
        CoinsManager.CoinsChangedEvent -= OnCoinsChanged;
    }

    void PressEngine() => Press(Upgrade.Engine);
    void PressBoost() => Press(Upgrade.Tires);
    void PressEarnings() => Press(Upgrade.Earnings);

    void Press(Upgrade which)
    {
        // The cap of 199 is tested against ShownLevel, not against LevelOf, which sets the price.
        if (ButtonOf(which) is not { } button || ShownLevel(which) >= MaxUpgradesLevels)
            return;
        if (button.state == UpgradeButton.State.forVideo)
        {
            Core.Audio?.Play("Button_Click");
            PomkPluginsBinding.Instance?.ShowVideo(UpgradeVideos.PlacementOf(which));
            return;
        }
        if (button.state != UpgradeButton.State.forCoins || CoinsManager.Instance is not { } wallet || !wallet.HasCoins(button.price, showAnimIfFalse: true, openShopStore: true))
        {
            Core.Audio?.Play("Button_Click_Inactive");
            if (button.state == UpgradeButton.State.forCoins)
                button.PlayDontEnoughCoinsAnim(withCoinsManager: false);
            return;
        }
        Core.Audio?.Play("Button_Click");
        // Paid before Buy, whose redraw puts the next price on the button: a later read of
        // button.price would take the wrong sum.
        wallet.SpendCoins(button.price);
        int count = Buy(which);
        EventManager.LogEventUpgrade(which, forVideo: false, count + 1);
    }

    int Buy(Upgrade which)
    {
        int count = Count(which);
        UpdateBoard();
        if (ButtonOf(which) is { } button)
            levelUpAnim.OrNull()?.Show(button.notificationPos);
        Vibration.PlayMediumVibe();
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.upgrade);
        Report.Write("Upgrade", ("which", which), ("level", count), ("coins", CoinsManager.Instance?.Coins ?? 0));
        Upgrades.Tell(which, count);
        return count;
    }

    public void AddVideoEngineReward() => GiveForVideo(Upgrade.Engine);
    public void AddVideoBoostReward() => GiveForVideo(Upgrade.Tires);
    public void AddVideoBonusReward() => GiveForVideo(Upgrade.Earnings);

    /// <summary>
    /// Buy runs first, as an argument of the call. When it returns 5, the event carries 6, just as
    /// for an upgrade paid with coins.
    /// </summary>
    void GiveForVideo(Upgrade which) => EventManager.LogEventUpgrade(which, forVideo: true, Buy(which) + 1);

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => UpgradeVideos.UpgradeOf(bonus) is not null;
    /// <summary>
    /// Rewards must have said yes to this bonus: with no upgrade behind it, Value throws.
    /// </summary>
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => GiveForVideo(UpgradeVideos.UpgradeOf(bonus)!.Value);

    /// <param name="keepsVideos">The same films stay offered.</param>
    public void UpdateBoard(bool keepsVideos = false)
    {
        if (!keepsVideos)
            videos.Draw(pressed: -1);
        foreach (var which in all)
        {
            if (ButtonOf(which) is not { } button)
                continue;
            button.SetLevel(ShownLevel(which), afterButtonDown: false);
            // Coins come first, and a video shows only where they fall short. At a price of 50
            // with 30 coins, a card with a video on offer turns to video and isn't grey; one
            // without stays on coins and goes grey.
            bool forVideo = !CanPay(which) && videos.IsOffered(which);
            button.SetState(forVideo ? UpgradeButton.State.forVideo : UpgradeButton.State.forCoins);
            button.SetGray(!forVideo && !CanPay(which));
            button.SetPrice(PriceOf(which));
        }
    }

    bool CanPay(Upgrade which) => CoinsManager.Instance is { } wallet && wallet.HasCoins(PriceOf(which));

    void OnBoardShow(BoardManager.Board board)
    {
        // From here on, coins won in a run don't redraw the cards. DisconnectButtons may remove
        // the handler again, as removing an absent one does nothing.
        if (board is BoardManager.Board.gamePlay or BoardManager.Board.gamePlayLO)
            CoinsManager.CoinsChangedEvent -= OnCoinsChanged;
        else if (board == BoardManager.Board.playMenu && GameManager.Instance is { } game)
        {
            // In the tutorial, fewer than two ended attempts count as new; elsewhere, only the
            // time before the first attempt does.
            bool isNew = GameTutorial.IsTutorialOnScene ? game.AttemptsEndCounter < 2 : game.AttemptsCounter == 0;
            if (isNew || hideUpgradesButtonsOnEveryNewLevel && game.AttemptsPerLevel == 0)
                HideControls();
            else
                UpdateBoard(keepsVideos: UpgradeVideos.StayAfter(lastBoard));
        }
        // Set last, as StayAfter above has to see the board that came before this one.
        lastBoard = board;
    }

    static void HideControls()
    {
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu } boards)
            boards.HideControlls();
    }

    void OnCoinsChanged(uint oldValue, uint newValue)
    {
        bool isBusy = all.Any(which => ButtonOf(which) is { IsUpgradeAnimationCor: true });
        // Spending lowers the sum and is passed over here, as Buy redraws the cards by itself.
        if (!isBusy && newValue > oldValue && BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu })
            UpdateBoard();
    }
}
