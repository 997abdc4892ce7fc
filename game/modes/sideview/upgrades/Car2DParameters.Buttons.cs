namespace Hurtle.Modes.Sideview;

/// <summary>The three cards of the play menu: what they show, and what a press does.</summary>
public sealed partial class Car2DParameters
{
    enum Track { Engine, Boost, Earnings }

    static readonly Track[] tracks = [Track.Engine, Track.Boost, Track.Earnings];

    /// <summary>Who comes back from one of these finds the cards as he left them.</summary>
    static readonly BoardManager.Board[] ignoreUpdateBoardList = [BoardManager.Board.offlineEarnings, BoardManager.Board.rateMe, BoardManager.Board.waitForPM];

    public UpgradeButton? engineUpgradeButton, boostUpgradeButton, earningsUpgradeButton;

    /// <summary>Pops up over a card whose level has risen.</summary>
    public HitPointAnim? levelUpAnim;

    /// <summary>The first run of every level goes without the cards.</summary>
    public bool hideUpgradesButtonsOnEveryNewLevel;

    /// <summary>Which cards offer their next level for a video.</summary>
    readonly bool[] videoAdMask = new bool[3];

    BoardManager.Board lastBoard = BoardManager.Board.none;

    UpgradeButton? ButtonOf(Track track) =>
        (track switch { Track.Engine => engineUpgradeButton, Track.Boost => boostUpgradeButton, _ => earningsUpgradeButton }).OrNull();

    int ShownLevel(Track track) =>
        track switch { Track.Engine => engineUpgradeIndexPerLevel, Track.Boost => boostUpgradeIndexPerLevel, _ => offlineEarningUpgradeIndex };

    int PriceOf(Track track) =>
        track switch { Track.Engine => GetEngineUpgradePrice(), Track.Boost => GetBoostUpgradePrice(), _ => GetCoinsUpgradePrice() };

    static PomkPluginsBinding.BonusType VideoOf(Track track) => track switch
    {
        Track.Engine => PomkPluginsBinding.BonusType.upgrade_engine,
        Track.Boost => PomkPluginsBinding.BonusType.upgrade_boost,
        _ => PomkPluginsBinding.BonusType.upgrade_bonus,
    };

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
        CoinsManager.CoinsChangedEvent -= OnCoinsChanged;
    }

    void PressEngine() => Press(Track.Engine);
    void PressBoost() => Press(Track.Boost);
    void PressEarnings() => Press(Track.Earnings);

    void Press(Track track)
    {
        if (ButtonOf(track) is not { } button || ShownLevel(track) >= MaxUpgradesLevels)
            return;
        if (button.state == UpgradeButton.State.forVideo)
        {
            Core.Audio?.Play("Button_Click");
            PomkPluginsBinding.Instance?.ShowVideo(VideoOf(track));
            return;
        }
        if (button.state != UpgradeButton.State.forCoins || CoinsManager.Instance is not { } wallet || !wallet.HasCoins(button.price, showAnimIfFalse: true))
        {
            Core.Audio?.Play("Button_Click_Inactive");
            if (button.state == UpgradeButton.State.forCoins)
                button.PlayDontEnoughCoinsAnim(withCoinsManager: false);
            return;
        }
        Core.Audio?.Play("Button_Click");
        wallet.SpendCoins(button.price);
        int count = Upgrade(track);
        EventManager.LogEventUpgrade(track switch
        {
            Track.Engine => EventManager.EventType.UPGRADE_ENGINE_FOR_COINS,
            Track.Boost => EventManager.EventType.UPGRADE_BOOST_FOR_COINS,
            _ => EventManager.EventType.UPGRADE_BONUS_FOR_COINS,
        }, count + 1);
    }

    int Upgrade(Track track)
    {
        int count = Raise(track);
        UpdateBoard();
        if (ButtonOf(track) is { } button)
            levelUpAnim.OrNull()?.Show(button.notificationPos);
        Vibration.PlayMediumVibe();
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.upgrade);
        Prefs.Save();
        Report.Write("Upgrade", ("which", track), ("level", count), ("coins", CoinsManager.Instance?.Coins ?? 0));
        Events.Raise(track switch { Track.Engine => EngineUpgradeEvent, Track.Boost => BoostUpgradeEvent, _ => CoinsBonusUpgradeEvent }, count);
        return count;
    }

    public void AddVideoEngineReward() => EventManager.LogEventUpgrade(EventManager.EventType.UPGRADE_ENGINE_FOR_VIDEO, Upgrade(Track.Engine) + 1);
    public void AddVideoBoostReward() => EventManager.LogEventUpgrade(EventManager.EventType.UPGRADE_BOOST_FOR_VIDEO, Upgrade(Track.Boost) + 1);
    public void AddVideoBonusReward() => EventManager.LogEventUpgrade(EventManager.EventType.UPGRADE_BONUS_FOR_VIDEO, Upgrade(Track.Earnings) + 1);

    public void UpdateBoard()
    {
        DrawVideoOffers();
        foreach (var track in tracks)
        {
            if (ButtonOf(track) is not { } button)
                continue;
            button.SetLevel(ShownLevel(track), afterButtonDown: false);
            bool forVideo = videoAdMask[(int)track];
            button.SetState(forVideo ? UpgradeButton.State.forVideo : UpgradeButton.State.forCoins);
            button.SetGray(!forVideo && !CanPay(track));
            button.SetPrice(PriceOf(track));
        }
    }

    bool CanPay(Track track) => CoinsManager.Instance is { } wallet && wallet.HasCoins(PriceOf(track));

    /// <summary>What can't be paid is offered for a video: one at random, or all.</summary>
    void DrawVideoOffers()
    {
        int offers = 0;
        foreach (var track in tracks)
            if (videoAdMask[(int)track] = PomkPluginsBinding.IsReady && !CanPay(track) && PomkPluginsBinding.Instance is { } binding && binding.IsVideoAvailable(VideoOf(track)))
                offers++;
        if (offers < 2 || RemoteValue.GetParameter("_GAME_FORCE_UPGRADE_FOR_VIDEO", false))
            return;
        int chosen = Dice.Whole(0, offers);
        for (int i = 0; i < videoAdMask.Length; i++)
            videoAdMask[i] = videoAdMask[i] && chosen-- == 0;
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (board is BoardManager.Board.gamePlay or BoardManager.Board.gamePlayLO)
            CoinsManager.CoinsChangedEvent -= OnCoinsChanged;
        else if (board == BoardManager.Board.playMenu && GameManager.Instance is { } game)
        {
            bool isNew = GameTutorial.IsTutorialOnScene ? game.AttemptsEndCounter < 2 : game.AttemptsCounter == 0;
            if (isNew || hideUpgradesButtonsOnEveryNewLevel && game.AttemptsPerLevel == 0)
                HideControls();
            else if (!ignoreUpdateBoardList.Contains(lastBoard))
                UpdateBoard();
        }
        lastBoard = board;
    }

    static void HideControls()
    {
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu } boards)
            boards.HideControlls();
    }

    void OnCoinsChanged(uint oldValue, uint newValue)
    {
        bool isBusy = tracks.Any(track => ButtonOf(track) is { IsUpgradeAnimationCor: true });
        if (!isBusy && newValue > oldValue && BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu })
            UpdateBoard();
    }
}
