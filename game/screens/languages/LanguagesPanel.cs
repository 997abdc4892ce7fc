using Hurtle;
using Hurtle.Screens;
using Talvori.Localization;
using Talvori.Metadata;
using Tumble.UI;

namespace UI.Languages;

/// <summary>
/// The list of languages. It keeps the player's choice, brings it back at the start of the process, and leads back to the screen from which
/// he came.
/// </summary>
public sealed class LanguagesPanel : SceneSingleton<LanguagesPanel>
{
    const string SelectedKey = "SelectedLanguage", ShownKey = "ChoosedLanguageOnLaunch";

    static readonly List<BoardManager.Board> ignoreBoardToHide =
    [
        BoardManager.Board.none, BoardManager.Board.offlineEarnings, BoardManager.Board.rateMe, BoardManager.Board.waitForPM,
        BoardManager.Board.coinsStore, BoardManager.Board.languages,
    ];

    // The order and the choice outlive the reloads of the scene.
    static List<ILanguage>? languages;
    static string selectedLanguage = "";

    /// <summary>Speed of each button's slide by its place in the list.</summary>
    public Curve guiSpeedCurve = ButtonList.UsualSpeed();

    /// <summary>The first button, from which the others are made.</summary>
    public LanguageButton originButton = null!;

    /// <summary>Choosing a language leaves the screen, too.</summary>
    public bool backOnClick = true;

    /// <summary>A new player chooses his language before anything else.</summary>
    public bool showOnFirstLaunch;

    /// <summary>English names of the languages that come first.</summary>
    public List<string> languageOrder = ["English"];

    List<LanguageButton> buttons = [];
    BoardManager.Board boardToHide = BoardManager.Board.none;
    ScrollView? scrollRect;

    /// <summary>The place to bring into view when the list is shown next; -1 for none.</summary>
    public static int ShowSliderOnID { get; set; } = -1;

    public IReadOnlyList<LanguageButton> Buttons => buttons;

    static bool ChoosedLanguageOnLaunch
    {
        get => Prefs.GetInt(ShownKey) == 1;
        set => Prefs.SetInt(ShownKey, value ? 1 : 0);
    }

    static BoardManager.Board Menu => GameManager.liveOps ? BoardManager.Board.liveOps_playMenu : BoardManager.Board.playMenu;

    protected override void OnCreated()
    {
        base.OnCreated();
        originButton.Object.SetActive(false);
        if (BoardManager.Instance is { } boards)
        {
            boards.OnBoardShow.Add(BoardShow);
            boards.OnBoardHide.Add(BoardHide);
        }
        if (Core.IsInitialized)
            Init();
        else
            Core.InitializationSucceeded += Init;
    }

    protected override void OnDestroyed()
    {
        Core.InitializationSucceeded -= Init;
        GameManager.Instance?.OnGameInited.Remove(GameInited);
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
        BoardManager.Instance?.OnBoardHide.Remove(BoardHide);
    }

    public void Init()
    {
        Core.InitializationSucceeded -= Init;
        if (Core.Localization is not { } service)
            return;
        languages ??= TakeLanguages(service);
        if (languages.FindIndex(l => l.Name == selectedLanguage) is >= 0 and var chosen)
            ShowSliderOnID = chosen;
        buttons = ButtonList.Make(originButton, languages.Count);
        for (int i = 0; i < buttons.Count; i++)
        {
            buttons[i].Init(languages[i].Name, languages[i].TranslatedName);
            buttons[i].ClickedAction += ButtonClicked;
            ButtonList.Settle(buttons[i]);
            buttons[i].Object.SetActive(true);
        }
        ButtonList.SetSpeeds(buttons, guiSpeedCurve);
        scrollRect = Object.InChildren<ScrollView>(inactiveToo: true);
        Object.InParents<BoardAnim>()?.RefreshAdditionalContent(false);
        if (GameManager.Instance is { IsInited: true })
            GameInited();
        else
            GameManager.Instance?.OnGameInited.Add(GameInited);
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.languages })
            RefreshView();
    }

    /// <summary>Puts the service's own list in order, and makes the player's language the active one.</summary>
    List<ILanguage> TakeLanguages(ILocalizationService service)
    {
        var all = service.GetAllLanguages();
        for (int place = 0; place < languageOrder.Count; place++)
        {
            int at = all.FindIndex(l => l.Name == languageOrder[place]);
            if (at < 0)
                continue;
            var language = all[at];
            all.RemoveAt(at);
            all.Insert(Math.Min(place, all.Count), language);
        }
        if (SystemLocaleProvider.IsForThisRun)
        {
            selectedLanguage = service.ActiveLanguage?.Name ?? "";
            return all;
        }
        // A name that an older version knew must not keep the screen from being built.
        string stored = Prefs.GetString(SelectedKey);
        if (all.Exists(l => l.Name == stored))
            service.SetActiveLanguage(stored);
        selectedLanguage = service.ActiveLanguage?.Name ?? "";
        if (stored != selectedLanguage)
            Prefs.SetString(SelectedKey, selectedLanguage);
        return all;
    }

    public void GameInited()
    {
        if (IsFirstLaunch())
            BoardManager.Instance?.ShowBoard(BoardManager.Board.languages);
    }

    bool IsFirstLaunch()
    {
        if (!showOnFirstLaunch || ChoosedLanguageOnLaunch)
            return false;
        return ChoosedLanguageOnLaunch = true;
    }

    public void BoardShow(BoardManager.Board board)
    {
        if (board == BoardManager.Board.playMenu && IsFirstLaunch())
            BoardManager.Instance!.ShowAsNextBoard(BoardManager.Board.languages);
        if (board != BoardManager.Board.languages)
            return;
        if (ShowSliderOnID != -1)
            ButtonList.ScrollTo(scrollRect, ShowSliderOnID, buttons.Count);
        ShowSliderOnID = -1;
        RefreshView();
    }

    public void BoardHide(BoardManager.Board board) => boardToHide = ignoreBoardToHide.Contains(board) ? Menu : board;

    public void ButtonClicked(string language)
    {
        selectedLanguage = language;
        Prefs.SetString(SelectedKey, language);
        _ = Core.Data?.SaveAll();   // the texts' own note, and with it all preferences
        RefreshView();
        if (backOnClick)
            ClickedButtonBack();
        else
            Core.Audio?.Play("Button_Click");
    }

    public void ClickedButtonBack()
    {
        Core.Audio?.Play("Button_Click");
        BoardManager.Instance?.ShowBoard(boardToHide);
    }

    public void RefreshView()
    {
        foreach (var button in buttons)
            button.RefreshButton(selectedLanguage);
    }

    internal static void Reset()
    {
        languages = null;
        selectedLanguage = "";
        ShowSliderOnID = -1;
    }
}
