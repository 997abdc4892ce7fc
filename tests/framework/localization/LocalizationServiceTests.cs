/*
 * Checks how the localization service picks a language at the start, remembers a choice over
 * restarts, tells observers of a change and falls back when a text, setting or font is missing.
 * Configure replaces the game's settings, and SystemLocaleProvider.Read plays the language of the
 * player's system. Restarts go through Core, after which Service must be asked for anew, as these
 * tests do by not keeping it in a variable.
 */
using Talvori.Localization;
using Talvori.Metadata;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Talvori.Tests.Localization;

public class LocalizationServiceTests : LocalizationTest
{
    /// <summary>
    /// The region does not matter, so de-AT finds German. A language the game lacks leads to
    /// English, and a forced default wins even over one it has. An unknown default still ends in
    /// English.
    /// </summary>
    [Theory]
    [InlineData("de-AT", "", "German")]
    [InlineData("ja-JP", "", "English")]
    [InlineData("pl-PL", "", "English")]
    [InlineData("de-DE", "\"forceDefaultLanguage\":true,", "English")]
    [InlineData("fr-FR", "\"defaultLanguage\":\"Klingon\",", "English")]
    public void It_starts_in_the_players_language_if_the_game_has_it(string system, string settings, string language)
    {
        // Both parts are pieces of one JSON object, which is why the settings in the cases end
        // with a comma.
        Configure(settings + ThreeLanguages);
        SystemLocaleProvider.Read(system);
        Assert.Equal(language, Service.ActiveLanguage!.Name);
        errors.RemoveAll(e => e.EndsWith("'Klingon' in the Localization Config Node."));   // a mistake in the game's own settings
    }

    /// <summary>
    /// Both nn and no are Norwegian here, and a culture without a name in the list gives null.
    /// </summary>
    [Theory]
    [InlineData("nn-NO", "Norwegian")]
    [InlineData("no", "Norwegian")]
    [InlineData("zh-TW", "ChineseTraditional")]
    [InlineData("is-IS", null)]
    public void Each_system_speaks_a_language_that_has_a_name(string system, string? language) =>
        Assert.Equal(language, Language.NameOf(System.Globalization.CultureInfo.GetCultureInfo(system)));

    [Fact]
    public void A_language_that_was_chosen_once_stays_chosen()
    {
        // Names are matched without regard to case.
        Service.SetActiveLanguage("GERMAN");
        SystemLocaleProvider.Read("ar-EG");
        bool isBack = false;
        Core.Data!.SaveAllImmediately();
        Core.Deinitialize(() => Core.Initialize(_ => isBack = true));
        // Saving and starting can need real time as well as frames, hence the short sleep. After
        // 200 rounds the loop gives up and the checks below decide.
        for (int i = 0; i < 200 && !isBack; i++)
        {
            Frames(1);
            Thread.Sleep(1);
        }
        Assert.Equal("German", Service.ActiveLanguage!.Name);
        Assert.Equal("Jetzt spielen", Service.GetString("play"));
    }

    [Fact]
    public void A_language_that_is_tried_counts_for_the_run_alone()
    {
        Service.SetActiveLanguage("German");
        Core.Data!.SaveAllImmediately();
        // The first round saves everything while Arabic is being tried. The second tries nothing
        // and must find German, which proves that the trial was not saved as a choice.
        foreach (var (tried, expected) in new[] { ("ar-EG", "Arabic"), (null, "German") })
        {
            Core.Reset(FrameworkServices);
            SystemLocaleProvider.Read(tried, forThisRun: true);
            Assert.Equal(expected, Service.ActiveLanguage!.Name);
            Core.Data!.SaveAllImmediately();
        }
    }

    /// <summary>
    /// The callback receives the observer itself, so that a test can unregister it from within its
    /// own notification.
    /// </summary>
    sealed class Observer(List<string> log, Action<Observer>? onChange = null) : ILanguageChangeObserver
    {
        public void OnRegisteredToLanguageChanges() => log.Add("in");
        public void OnUnregisteredFromLanguageChanges() => log.Add("out");
        public void OnLanguageChanged(ILanguage language)
        {
            log.Add(language.Name);
            onChange?.Invoke(this);
        }
    }

    [Fact]
    public void All_hear_of_a_new_language_once_and_may_leave_meanwhile()
    {
        var log = new List<string>();
        Service.RegisterILanguageChangeObserver(new Observer(log, Service.UnregisterILanguageChangeObserver));
        Service.LanguageChanged += language => log.Add("event " + language.Name);
        Service.SetActiveLanguage("Arabic");
        Service.SetActiveLanguage("Arabic");
        Assert.True(Canvas.RightToLeft);
        Service.SetActiveLanguage("English");
        Assert.False(Canvas.RightToLeft);
        // Observers hear before the event does. The second choice of Arabic adds nothing, and
        // after leaving in mid-change the observer does not hear of English.
        Assert.Equal(["in", "Arabic", "out", "event Arabic", "event English"], log);
    }

    [Fact]
    public void A_bad_entry_keeps_no_other_language_from_players()
    {
        Configure("""
            "languages":[null,{"name":null},{"name":"English","translatedName":"English"},{"name":"German","translatedName":null,"cultureInfoName":null}],
            "defaultLanguage":null,"fontsConfiguration":[null,{"fontName":null,"unsupportedLanguages":null}]
            """);
        // The null entry and the one without a name are left out, and the others stay usable.
        // German has no culture given and takes de-DE.
        Assert.Equal(["English", "German"], Service.GetAllLanguageNames());
        Service.SetActiveLanguage("German");
        Assert.Equal("de-DE", Service.ActiveLanguage!.CultureInfo.Name);
        Assert.True(Service.FontSupportsLanguage(Font.Load("Rubik-700"), Service.ActiveLanguage));
    }

    [Fact]
    public void Who_fails_on_a_new_language_keeps_no_other_from_it_and_the_last_choice_counts()
    {
        var log = new List<string>();
        Service.RegisterILanguageChangeObserver(new Observer([], _ => throw new InvalidOperationException("no such words")));
        // Changes the language while Arabic is still being announced. Choosing German again during
        // the German round must do nothing, or the two would call each other without end.
        Service.RegisterILanguageChangeObserver(new Observer([], _ => Service.SetActiveLanguage("German")));
        Service.RegisterILanguageChangeObserver(new Observer(log));
        Service.LanguageChanged += language => log.Add("event " + language.Name);
        Service.SetActiveLanguage("Arabic");
        ExpectError("no such words");
        Assert.Equal("German", Service.ActiveLanguage!.Name);
        // The event comes once, for the language that holds in the end; the overtaken Arabic is
        // not announced by it.
        Assert.Equal("event German", Assert.Single(log, line => line.StartsWith("event")));
    }

    [Fact]
    public void A_text_without_translation_is_its_key()
    {
        Service.SetActiveLanguage("German");
        Assert.Equal("Ziel 1 von 3", Service.GetStringFormat("target", "1", "3"));
        // The result is false, yet the out value is usable: it holds the key.
        Assert.False(Service.TryGetString("greeting", out string text));
        Assert.Equal("greeting", text);
        Assert.Contains("Warning: Key 'greeting' not found in localization data for 'German'", lines);
        Assert.Equal(("Hello", "greeting"), (Service.GetString("greeting", "English"), Service.GetString("greeting", "Arabic")));
        Assert.Equal("", Service.GetString(""));
        // Too few parameters throw here, whereas a label catches this case and shows the text
        // unfilled.
        Assert.Throws<FormatException>(() => Service.GetStringFormat("target", "1"));
        Assert.Throws<ArgumentNullException>(() => Service.SetActiveLanguage("Polish"));
    }

    [Fact]
    public void A_font_must_have_the_letters_of_all_texts_but_not_of_their_placeholders()
    {
        var font = Font.Load("Rubik-700")!;
        Assert.All(Service.GetAllLanguages(), language => Assert.True(Service.FontSupportsLanguage(font, language)));

        Configure("""
            "languages":[{"name":"English"}],"fontsConfiguration":[{"fontName":"Rubik-700","unsupportedLanguages":["English"]}]
            """);
        // The new settings take effect after the cached ones are dropped and the framework is set
        // up again, in this order.
        Config.ConfigTools.ResetConfigCache();
        Core.Reset(FrameworkServices);
        Assert.False(Service.FontSupportsLanguage(font, Service.ActiveLanguage));
        // A font marked as unsupported is exchanged for the default one.
        Assert.Same(Utility.FontUtility.DefaultFont, Service.ValidateFontForCurrentLanguage(font));
    }
}
