/*
 * Checks how texts find their translation: lookups with a default, formatted texts, values put
 * into text fields and labels, grouped digits and units. The constructor builds a content folder
 * with two small languages and points the game to it. Nothing is translated before a test calls
 * Core.Initialize, and SetActiveLanguage works only on what that has set up, so the order of these
 * calls is part of what is tested.
 */
using Talvori;
using Talvori.Config;
using Talvori.UI;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Tests.Texts;

/// <summary>With two languages of its own, so that the game's translations may change.</summary>
public class TextTests : GameTest
{
    public TextTests()
    {
        string common = Path.Combine(Folders.Data, "content/common");
        Directory.CreateDirectory(Path.Combine(common, "Core"));
        // The folder takes the place of the game's whole content, so the fonts must be reachable
        // inside it; a link saves copying them.
        Directory.CreateSymbolicLink(Path.Combine(common, "fonts"), Path.Combine(GameContent, "common/fonts"));
        Folders.Content = Path.Combine(Folders.Data, "content");
        // The ads' settings are pasted in straight before the next entry, so they have to bring
        // their own closing comma. With automatic initialization off, each test decides when the
        // translations arrive.
        File.WriteAllText(Path.Combine(common, "Core/config.json"), "{" + AdsFromHouse + """
            "servicesFacade":{"initializeCoreAutomatically":false},"consent":{},"localization":{"forceDefaultLanguage":true,"languages":[{"name":"English"},{"name":"German"}],"languageTranslationsCollection":{
                "english":{"ok":"All right","target":"Target {0} of {1}","wrong":"{2}","wins":"{0} wins"},
                "german":{"ok":"In Ordnung","wins":"Gewonnen","kmh":"קמש"}}}}
            """);
        // Otherwise a configuration that was read earlier could be used instead of the file just
        // written.
        ConfigTools.ResetConfigCache();
    }

    /// <summary>
    /// The text component comes last, when its object already has a canvas above it and a box to
    /// fill.
    /// </summary>
    static T NewText<T>() where T : UiText, new()
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
        var o = new SceneObject("Text", new RectTransform());
        o.SetParent(canvas, keepWorld: false);
        ((RectTransform)o.Transform).SetBox(0, 0, 900, 100);
        return o.Add<T>();
    }

    [Fact]
    public void Texts_are_English_until_the_framework_knows_better()
    {
        Assert.Equal("Ok", LocalizeString.GetLocalize(LocalizeKeys.Ok_Key, LocalizeKeys.Ok_Default));
        Assert.Equal("3/5", LocalizeString.GetStringFormat("target", "{0}/{1}", "3", "5"));
        Core.Initialize();
        Assert.Equal("All right", LocalizeString.GetLocalize(LocalizeKeys.Ok_Key, LocalizeKeys.Ok_Default));
        Assert.Equal("Target 3 of 5", LocalizeString.GetStringFormat("target", "{0}/{1}", "3", "5"));
        Core.Localization!.SetActiveLanguage("German");
        Assert.Equal("In Ordnung", LocalizeString.GetLocalizeOrReplaceKey(LocalizeKeys.Ok_Key));
    }

    [Fact]
    public void What_has_no_usable_translation_keeps_its_default()
    {
        Core.Initialize();
        Assert.Equal("Sorry", LocalizeString.GetLocalize("sorry", "Sorry"));
        // A key without translation is turned into words by putting spaces for its underscores.
        Assert.Equal("watch whole video", LocalizeString.GetLocalizeOrReplaceKey("watch_whole_video"));
        Assert.Equal("3/5", LocalizeString.GetStringFormat("nowhere", "{0}/{1}", "3", "5"));
        // This translation asks for a third value, "{2}", where only two are given. The default is
        // formatted instead, and the error that gets logged is expected.
        Assert.Equal("3/5", LocalizeString.GetStringFormat("wrong", "{0}/{1}", "3", "5"));
        ExpectError("The translation of \"wrong\"");
    }

    [Fact]
    public void A_value_stands_where_the_text_wants_it()
    {
        Core.Initialize();
        var plain = NewText<UiText>();
        SetTextParameter.SetValueTxt(plain, 12345, "x", "");
        Assert.Equal("x12345", plain.Text);

        var label = NewText<Label>();
        label.SetText("wins");
        // The label's translation has a place for the value, so the number goes there, grouped,
        // and the prefix "x" is dropped; the plain text above got prefix and bare digits.
        SetTextParameter.SetValueTxt(label, 12345, "x", "");
        Assert.Equal("12,345 wins", label.Text);
        SetTextParameter.ClearValueTxt(label);
        Assert.Equal("", label.Text);
        SetTextParameter.SetValueTxt(label, "Ann", "", "");
        Assert.Equal("Ann wins", label.Text);
        // A missing text field must be put up with: the test passes if nothing is thrown.
        SetTextParameter.SetValueTxt(null, 1, "", "");
    }

    [Fact]
    public void What_a_language_writes_it_reads_again()
    {
        Core.Initialize();
        Core.Localization!.SetActiveLanguage("German");
        Assert.Equal("14.258.003", Digits.Grouped(14258003));
        // Reading has to follow the same language as writing, because here the dots separate
        // thousands and not decimals.
        Assert.Equal((true, 14258003), (Digits.TryRead("14.258.003", out long value), value));
    }

    [Fact]
    public void A_unit_in_a_plain_text_stands_as_its_letters_are_read()
    {
        Assert.Equal("km/h", LocalizeString.Unit("kmh", "km/h"));
        Core.Initialize();
        Core.Localization!.SetActiveLanguage("German");
        // The letters come back in the reverse of their stored order, the last one first. The
        // ordinal comparison checks them one by one.
        Assert.StartsWith("שמק", LocalizeString.Unit("kmh", "km/h"), StringComparison.Ordinal);
    }

    [Fact]
    public void A_label_can_do_without_its_parameters_in_some_languages()
    {
        var label = NewText<Label>();
        label.SetText("wins", "Ann");
        // Switched off while the component is added, so that its languages are set before it
        // wakes.
        label.Object.SetActive(false);
        var ignores = label.Object.Add<IgnoreLabelParameters>();
        ignores.ignoreLanguages = ["German"];
        label.Object.SetActive(true);   // it is here before the framework
        Core.Initialize();
        Assert.Equal("Ann wins", label.Text);
        Core.Localization!.SetActiveLanguage("German");
        // German drops the parameter, but "Ann" has to be kept somewhere, as English shows it
        // again below.
        Assert.Empty(label.Parameters);
        Core.Localization.SetActiveLanguage("English");
        Assert.Equal("Ann wins", label.Text);
    }
}
