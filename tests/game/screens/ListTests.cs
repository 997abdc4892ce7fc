/*
 * Loads the main scene with vehicles, levels or preferences of the test's choosing, opens a board
 * and checks the buttons of its list. LoadMainWith swaps the data in while the scene initializes,
 * before the lists are looked at; Show then opens a board and lets it settle. Choices are checked
 * through Prefs and the board that follows.
 */
using Talvori;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;
using UI.CarSelect;
using UI.Languages;
using UI.LevelSelect;
using Utils.Socials;

namespace Hurtle.Tests.Screens;

/// <summary>The lists of the game's own scene.</summary>
public class ListTests : GameTest
{
    public ListTests() => Prefs.SetInt("attemptsEndCounter", 9);

    /// <summary>
    /// Two seconds pass before the caller reads or presses anything, so the board has had time to
    /// change.
    /// </summary>
    static void Show(BoardManager.Board board)
    {
        BoardManager.Instance!.ShowBoard(board);
        Seconds(2);
    }

    /// <summary>Loads "Main" with another roster, or other levels.</summary>
    static void LoadMainWith(Action author)
    {
        // Both events are hooked before the load because they come during it. Whichever is first
        // runs the author, so the data is in place whatever order the two controllers start in.
        NewCarCounterManager.CarManagerInitialized += Once;
        LevelSelectController.InitializedEvent += Once;
        LoadMain();

        void Once()
        {
            // Both hooks go before author runs: the second event then does nothing, and no hook
            // stays on these static events if author throws.
            NewCarCounterManager.CarManagerInitialized -= Once;
            LevelSelectController.InitializedEvent -= Once;
            author();
        }
    }

    [Fact]
    public void Vehicles_of_networks_and_siblings_come_first_in_their_order()
    {
        // The numbers only need to be two different values. The roster lists C1 before C0, so only
        // crossPromoOrder can put C0 first.
        var (first, second) = ((DisplayAppEnumType)4, (DisplayAppEnumType)7);
        LoadMainWith(() =>
        {
            var cars = NewCarCounterManager.Instance!;
            cars.crossPromoOrder = [first, second];
            cars.carParameters =
            [
                new() { name = "A" }, new() { name = "S1", socialType = SocialTypeEnum.TUMBLR }, new() { name = "C1", crossPromoType = second },
                new() { name = "C0", crossPromoType = first }, new() { name = "S2", socialType = SocialTypeEnum.WEIBO }, new() { name = "B" },
            ];
            for (int i = 0; i < cars.carParameters.Count; i++)
                CarParameterValues.AddValue(i, CarParameterValues.ValueType.SPEED, i);
        });
        var buttons = CarSelectPanel.Instance!.CarButtons;
        // Networks keep their roster order, siblings follow crossPromoOrder, and the plain
        // vehicles come last.
        Assert.Equal(["S1", "S2", "C0", "C1", "A", "B"], buttons.Select(b => b.carSettings.name));
        Show(BoardManager.Board.carSelect);
        // A and B stand fifth and sixth but are labelled 1 and 2.
        Assert.Equal(["CAR: 1", "CAR: 2"], buttons.Skip(4).Select(b => b.title!.Text));   // numbered within their kind
    }

    [Fact]
    public void A_level_with_its_own_vehicle_offers_those_of_siblings_and_of_networks_that_have_a_page()
    {
        var sibling = DisplayAppEnumType.A_Alvenor;
        LoadMainWith(() =>
        {
            // The forced vehicle "A" is itself missing from the expected buttons; only the others
            // that can be offered remain.
            LevelSelectController.Instance!.levelParameters[0].forcedHero = "A";
            NewCarCounterManager.Instance!.carParameters =
            [
                new() { name = "A" }, new() { name = "Sibling", crossPromoType = sibling },
                new() { name = "Known", socialType = SocialTypeEnum.YOUTUBE }, new() { name = "Unknown", socialType = SocialTypeEnum.WEIBO },
            ];
            for (int i = 0; i < 4; i++)
                CarParameterValues.AddValue(i, CarParameterValues.ValueType.SPEED, i);
        });
        // Written after the load but before the board opens, so the list has to look at these
        // values when it is shown. Only YOUTUBE gets an address and a switch, which is why
        // "Unknown" stays hidden.
        var remote = (Dictionary<string, string>)Utils.RemoteValue.RemoteConfigService!.RemoteConfig;
        remote["_GAME_SOCIAL_WEB_URL_YOUTUBE"] = "https://video.example/hurtle";
        remote["_GAME_SOCIAL_BUTTON_YOUTUBE"] = "true";
        Show(BoardManager.Board.carSelect);

        Assert.Equal(["Known", "Sibling"], CarSelectPanel.Instance!.CarButtons.Where(b => b.Object.ActiveSelf).Select(b => b.carSettings.name));
    }

    [Fact]
    public void A_pressed_vehicle_is_chosen_and_marked()
    {
        LoadMain();
        Show(BoardManager.Board.carSelect);
        var buttons = CarSelectPanel.Instance!.CarButtons;
        buttons[1].button.Click();
        Assert.Equal([false, true], buttons.Take(2).Select(b => b.card!.isChosen));
        // The vehicle loads over several frames, so the saved choice is read only after that.
        WaitFor(() => NewCarCounterManager.Instance!.IsCarLoaded, "the vehicle");
        Assert.Equal(1, Prefs.GetInt("selectedCar"));
    }

    [Fact]
    public void The_list_of_levels_opens_at_the_selected_one()
    {
        // Set before the load, as the list must open on it. The levels below have ids 10 to 19, so
        // id 14 is index 4.
        Prefs.SetInt("currentSelectedLevelPrefsID", 14);
        LoadMainWith(() => LevelSelectController.Instance!.levelParameters = [.. Enumerable.Range(10, 10).Select(i => new LevelSelectController.LevelSettings { sceneName = "test/ramp", prefsID = i })]);
        Show(BoardManager.Board.levelSelect);

        var panel = Find.First<LevelSelectPanel>()!;
        // Ten levels and one more button at the end for what is to come.
        Assert.Equal(11, panel.LevelButtons.Count);
        // Index 4 of a last index of 10 is 0.4 of the way down, and 1 - 0.4 = 0.6.
        Assert.Equal(0.6f, panel.Object.InChildren<ScrollView>()!.VerticalPosition, 0.001f);
        Assert.Equal(4, panel.LevelButtons.Single(b => b.card!.isChosen).Index);
        panel.LevelButtons[^1].ButtonClicked();   // the one to come
        Assert.True(BoardManager.Instance!.CurrentBoardIs(BoardManager.Board.levelSelect));
        // Index 7 carries id 17. Unlike the last button, this one saves its id and leads to the
        // play menu.
        panel.LevelButtons[7].button!.Click();
        Assert.Equal(17, Prefs.GetInt("currentSelectedLevelPrefsID"));
        Assert.True(BoardManager.Instance.CurrentBoardIs(BoardManager.Board.playMenu));
    }

    [Fact]
    public void A_chosen_language_is_kept_and_leads_back()
    {
        string file = Path.Combine(Folders.Data, "preferences");
        // Gives the preferences a real file before the scene loads, so that the choice below can
        // be looked for on the disk.
        Prefs.Open(file);
        LoadMain();
        Show(BoardManager.Board.settings);
        Show(BoardManager.Board.languages);
        var panel = LanguagesPanel.Instance!;
        Assert.Equal("English", panel.Buttons[0].languageName);
        panel.Buttons.Single(b => b.languageName == "Arabic").button!.Click();

        Assert.True(BoardManager.Instance!.CurrentBoardIs(BoardManager.Board.settings));
        Assert.Equal(("Arabic", true), (Prefs.GetString("SelectedLanguage"), Canvas.RightToLeft));
        SfxManager.AudioEnabled = false;
        // Polls because the file need not be written at once. The "is var kept" part always
        // matches and only names the text, so that both entries are sought in the same reading.
        WaitFor(() => File.Exists(file) && File.ReadAllText(file) is var kept && kept.Contains("SelectedLanguage\tArabic") && kept.Contains("sfxEnabled\t0"), "both on the disk");

        // Switched in code this time: a board opened afterwards must show its titles in the new
        // language. Case is ignored, since the title may be capitalized differently.
        Core.Localization!.SetActiveLanguage("German");
        Show(BoardManager.Board.carSelect);
        Assert.Equal(Core.Localization.GetString("small_car"), CarSelectPanel.Instance!.CarButtons[0].title!.Text, ignoreCase: true);
        Prefs.Open(null);   // its folder goes
    }

    [Fact]
    public void A_language_that_is_no_longer_offered_does_not_break_the_screen()
    {
        Prefs.SetString("SelectedLanguage", "Klingon");
        LoadMain();
        // The unknown name is replaced in the preferences by the language actually in use.
        Assert.Equal(Core.Localization!.ActiveLanguage!.Name, Prefs.GetString("SelectedLanguage"));
        Assert.True(LanguagesPanel.Instance!.Buttons.Count > 5);
    }
}
