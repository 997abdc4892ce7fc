using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.MatchRace;

/// <summary>Before a race: draws another track, for coins or for nothing, while the keys of the forms spin like a slot machine.</summary>
public sealed partial class ChunkPicker : SceneSingleton<ChunkPicker>, IVideoReward
{
    /// <summary>With fewer forms there is nothing to choose.</summary>
    const int FewestForms = 3;

    const bool COINS_BUTTON_STATE_VALUE = true;

    /// <summary>The keys are on the play menu. Else they have a board of their own in place of the list of levels.</summary>
    public bool showOnMenu;

    /// <summary>
    /// The keys for another track: for coins, and for nothing. While the store reviews the game, the first one takes the second one's place.
    /// </summary>
    public SceneObject? coinsButtonParent, videoButtonParent;

    /// <summary>What holds the keys of the forms; if nothing is named, the scene's row.</summary>
    public Transform? buttonsParent;

    public AnimatedObject? blinkAnim;
    public List<UiText> priceTexts = [];
    public List<GuiRectAnim> panelAnims = [], gameplayAnims = [];

    /// <summary>What the first new track costs; each further one on the same screen costs more.</summary>
    public int startPrice = 1000;

    Vector2 coinsRectSize;
    int usedPrice, lastBoard = -1;
    bool isShowed, itsLegendaryVideo;

    public int CoinsPrice => startPrice + Rounding.ToInt(startPrice * 0.125f * usedPrice * usedPrice);

    static BoardManager.Board PreRaceBoard => BoardManager.Board.levelSelect;

    protected override void OnCreated()
    {
        base.OnCreated();
        panelAnims.HideImmediately();
        gameplayAnims.HideImmediately();
        if (!showOnMenu)
            Listen();
        Run(Begin());
    }

    protected override void OnDestroyed()
    {
        BoardManager.Instance?.OnBoardShow.Remove(HandleBoardShow);
        BoardManager.Instance?.OnBoardHide.Remove(HandleBoardHide);
    }

    IEnumerator Begin()
    {
        if (coinsButtonParent?.Transform is RectTransform rect)
            coinsRectSize = rect.Size;
        blinkAnim.OrNull()?.Object.SetActive(false);
        buttonsParent ??= Find.First<CarTypeButtonController>(inactiveToo: true)?.Transform;
        yield return null;
        FindButtons();
        if (!showOnMenu || BoardManager.Instance is not { } boards)
            yield break;
        Listen();
        if (boards.GetBoard(boards.CurrentBoard) is { isShown: true })
            HandleBoardShow(boards.CurrentBoard);
    }

    void Listen()
    {
        BoardManager.Instance?.OnBoardShow.Add(HandleBoardShow);
        BoardManager.Instance?.OnBoardHide.Add(HandleBoardHide);
    }

    public void HandleBoardShow(BoardManager.Board board)
    {
        if (board == (showOnMenu ? BoardManager.Board.playMenu : PreRaceBoard))
            ShowBoard();
        else if (board == BoardManager.Board.gamePlay)
            gameplayAnims.Show();
        lastBoard = (int)board;
    }

    public void HandleBoardHide(BoardManager.Board board)
    {
        if (isShowed && board == (showOnMenu ? BoardManager.Board.playMenu : PreRaceBoard))
            HideBoard();
    }

    public void ShowBoard()
    {
        if (isShowed)
            return;
        isShowed = true;
        shortAnim = showOnMenu && lastBoard != -1;
        if (buttons.Count < FewestForms)
        {
            if (showOnMenu)
                HideAll();
            else
                Later(ButtonPlay, 1 / 60f);
            return;
        }
        gameplayAnims.Show();
        panelAnims.Show();
        RefreshButtons();
        RefreshPrices();
        ShowPickerAnimation();
    }

    public void HideBoard()
    {
        HideAll();
        isShowed = false;
        SettleQuickly();   // whoever starts the race sees at once what he will drive
    }

    void HideAll()
    {
        gameplayAnims.Hide();
        panelAnims.Hide();
    }

    public void RefreshButtons()
    {
        bool isInReview = PomkPluginsBinding.isInReview;
        videoButtonParent.OrNull()?.SetActive(!isInReview);
        if (!Alive(coinsButtonParent))
            return;
        if (coinsButtonParent.Transform is RectTransform rect)
            rect.SizeDelta += (isInReview && videoButtonParent?.Transform is RectTransform other ? other.Size : coinsRectSize) - rect.Size;
        coinsButtonParent.SetActive(isInReview || RemoteValue.GetParameter("_GAME_PICKER_BUTTON_COINS_STATE", COINS_BUTTON_STATE_VALUE));
    }

    public void RefreshPrices()
    {
        foreach (var text in priceTexts)
            text.Text = Digits.Grouped(CoinsPrice);
    }

    public void ButtonCoins()
    {
        if (CoinsManager.Instance is not { } wallet || !wallet.HasCoins(CoinsPrice, showAnimIfFalse: true, openShopStore: true))
        {
            Core.Audio?.Play("Button_Click_Inactive");
            return;
        }
        PickNewLevels();
        wallet.SpendCoins(CoinsPrice);
        usedPrice++;
        RefreshPrices();
    }

    public void ButtonVideo() => PickForFree(legendary: false);
    public void ButtonLegendaryVideo() => PickForFree(legendary: true);

    void PickForFree(bool legendary)
    {
        itsLegendaryVideo = legendary;
        PickNewLevels();
    }

    public void ButtonPlay()
    {
        SettleQuickly();
        GameManager.Instance?.StartGameplay();
    }

    public void PickNewLevels()
    {
        if (Alive(blinkAnim))
        {
            blinkAnim.SetStartPosition();
            blinkAnim.Object.SetActive(true);
            blinkAnim.Enable();
        }
        shortAnim = false;
        CarTypeController.Instance!.CreateLevel(itsLegendaryVideo);
        FindButtons();
        ShowPickerAnimation();
    }

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.chunk_picker;

    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => VideoSucces();
    void IVideoReward.MissReward(PomkPluginsBinding.BonusType bonus) => VideoFail();

    public void VideoSucces() => PickNewLevels();
    public void VideoFail() => shortAnim = true;
}
