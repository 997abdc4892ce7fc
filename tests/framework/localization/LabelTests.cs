/*
 * Checks that labels, on a canvas and in the world, show the text of their key in the active
 * language and fit it into their box. A label keeps key and parameters, not just the finished
 * text, and so can build it anew when the language changes or the framework restarts. The fitting
 * works from the full font size, which has to survive shrinking and copying. The texts and
 * languages come from the LocalizationTest base.
 */
using Talvori.Data.Configuration;
using Talvori.Localization;
using Talvori.Localization.Internal;
using Talvori.UI;
using Talvori.Utility;
using Tumble.Objects;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Talvori.Tests.Localization;

public class LabelTests : LocalizationTest
{
    /// <summary>
    /// The label is returned switched off, with box, font and size already set. Each test decides
    /// whether its text is set before or after the object becomes active, since both orders must
    /// work.
    /// </summary>
    static Label NewLabel(float width, float height, float size = 40)
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
        var o = new SceneObject("Label", new RectTransform());
        o.SetActive(false);
        o.SetParent(canvas, keepWorld: false);
        ((RectTransform)o.Transform).SetBox(0, 0, width, height);
        var label = o.Add<Label>();
        label.Font = Font.Load("Rubik-700")!;
        label.FontSize = size;
        return label;
    }

    [Fact]
    public void It_follows_the_language_with_its_parameters()
    {
        var label = NewLabel(600, 60);
        label.SetText("target", "2", "5");
        label.Object.SetActive(true);
        Assert.Equal("Target 2 of 5", label.Text);
        // The changed parameter must be stored, not just drawn: the German text is put together
        // afresh and still says 3.
        label.SetParameter(0, "3");
        Service.SetActiveLanguage("German");
        Assert.Equal("Ziel 3 von 5", label.Text);
        label.CaseFormat = TextCaseFormat.UpperCase;
        Assert.Equal("ZIEL 3 VON 5", label.Text);
    }

    [Fact]
    public void It_says_what_it_has_to_once_the_framework_is_up_and_after_each_restart()
    {
        // Without the service that knows the texts, the label falls back to the key itself.
        Core.Reset([]);   // a framework without texts
        var label = NewLabel(600, 60);
        label.LocalizedStringKey = "play";
        label.Object.SetActive(true);
        Assert.Equal("play", label.Text);
        Core.Reset(FrameworkServices);
        label = NewLabel(600, 60);
        // The handler runs before the services are up, so the label has nothing to say yet and
        // stays empty. It must catch up by itself during Initialize.
        Core.WillInitialize += () =>
        {
            label.SetText("play");
            label.Object.SetActive(true);
            Assert.Equal("", label.Text);
        };
        Core.Initialize();
        Assert.Equal("Play now", label.Text);
    }

    [Fact]
    public void One_made_while_the_services_stop_follows_the_next_ones()
    {
        var label = NewLabel(600, 60);
        // Saving on the way down makes WillSaveContainer fire during Deinitialize, and that is the
        // moment at which this test needs to switch the label on.
        Core.Config.GetDeserializedPropertyTree<DataConfigNode>(DataConfigNode.ConfigKey).saveAllDataOnDeinitialization = true;
        Core.Data!.WillSaveContainer += _ =>   // the texts' service has stopped by then
        {
            label.Object.SetActive(true);
            label.SetText("play");
        };
        Core.Deinitialize(() => Core.Initialize());
        // Gives the restart its frames. The language is set on the new service, so the German text
        // proves that the label has found it.
        Frames(3);
        Service.SetActiveLanguage("German");
        Assert.Equal("Jetzt spielen", label.Text);
    }

    [Fact]
    public void It_shrinks_to_its_box_and_breaks_lines_if_that_keeps_the_letters_larger()
    {
        var label = NewLabel(300, 110);
        label.Object.SetActive(true);
        Service.SetActiveLanguage("German");
        label.SetText("long");
        // The size at which the text fits on one line, below 40. Two lines must gain at least 3 on
        // it, and a limit of one line must lead back to exactly this value.
        float oneLine = label.FontSize;
        Assert.InRange(label.ShownWidth, 250, 300);

        label.Wrapping = WrapMode.Allowed;
        Assert.Equal(2, label.LineCount);
        Assert.InRange(label.FontSize, oneLine + 3, 40);
        Assert.InRange(label.ShownWidth, 250, 300);

        label.MaxWrapLines = 1;
        Assert.Equal(oneLine, label.FontSize);
        label.Rect.Size = new(1200, 110);
        // In a wide box the size returns to 40, which would fail if fitting started from the last
        // shrunken size.
        Assert.Equal(40, label.FontSize);
    }

    [Fact]
    public void Right_to_left_texts_are_turned_round_line_by_line()
    {
        var label = NewLabel(110, 200);
        label.Wrapping = WrapMode.Allowed;
        label.SetText("target", "1", "3");
        label.Object.SetActive(true);
        Service.SetActiveLanguage("Arabic");
        // Lines have to be broken before they are turned. Otherwise the first word, which stands
        // at the right end, would land in the last line.
        string[] shown = label.Text.Replace("\u200F", "").Split('\n');
        Assert.Equal("\uFED1\uFEAA\uFEEC\uFEDF\uFE8D", shown[0].Split(' ')[^1]);   // the first word, at the right end of the first line
        Assert.StartsWith("3", shown[^1]);
        Assert.True(shown.Length > 1);
    }

    [Fact]
    public void Too_few_parameters_are_told_and_the_text_is_shown_unfilled()
    {
        var label = NewLabel(600, 60);
        label.Object.SetActive(true);
        label.SetText("target", "2");
        Assert.Equal("Target {0} of {1}", label.Text);
        ExpectError("Incorrect parameters count (1) in label using translated string key \"target\".");
    }

    [Fact]
    public void Saying_the_same_in_every_frame_costs_nothing()
    {
        var label = NewLabel(600, 60);
        label.Object.SetActive(true);
        // The strings are made outside the measured part, so what is counted comes from
        // SetParameter.
        string[] speeds = ["187", "187", "187"];
        label.SetText("target", "2", "5");
        Assert.Equal(0, Allocated(() =>
        {
            foreach (string speed in speeds)
                label.SetParameter(0, speed);
        }));
    }

    [Fact]
    public void A_copy_says_the_same_in_every_language()
    {
        var label = NewLabel(200, 30);
        label.SetText("play");
        label.Object.SetActive(true);
        var copy = label.Object.Clone(label.Object.Parent).Get<Label>()!;
        // The current size and the full size are compared separately, as the box may have shrunk
        // the text.
        Assert.Equal((label.Text, label.FontSize, label.DefaultFontSize), (copy.Text, copy.FontSize, copy.DefaultFontSize));
        Service.SetActiveLanguage("German");
        Assert.Equal("Jetzt spielen", copy.Text);
        // Text set directly takes the place of the key in the copy, and the first label must not
        // notice.
        copy.Text = "100%";
        Assert.Equal(("100%", "Jetzt spielen"), (copy.Text, label.Text));
    }

    [Fact]
    public void Its_content_can_be_a_number()
    {
        var label = NewLabel(200, 30);
        label.Object.SetActive(true);
        IContentContainer<int> whole = label;
        whole.Content = 5;
        Assert.Equal(("5", 5), (label.Text, whole.Content));
        label.SetText("play");
        // A text that is no number reads as 0 instead of throwing.
        Assert.Equal(0, whole.Content);
    }

    [Fact]
    public void A_sign_in_the_world_keeps_to_its_box_too()
    {
        var o = new SceneObject("Sign");
        var text = o.Add<WorldText>();
        text.Font = Font.Load("Rubik-900")!;
        var sign = o.Add<LocalizedWorldText>();
        sign.MaxWidth = 4;
        sign.MaxHeight = 2;
        sign.SetText("play");
        var bounds = o.Get<Tumble.Drawing.MeshRenderer>()!.Bounds;
        // The lower bound matters as much as the upper: the text should fill at least nine tenths
        // of the width of 4, in the longer German version too.
        Assert.InRange(bounds.Size.X, 3.6f, 4);
        Service.SetActiveLanguage("German");
        Assert.Equal("Jetzt spielen", text.Text);
        Assert.InRange(o.Get<Tumble.Drawing.MeshRenderer>()!.Bounds.Size.X, 3.6f, 4);

        sign.Wrapping = WrapMode.Allowed;
        Assert.Equal("Jetzt\nspielen", text.Text);
        sign.MaxWrapLines = 1;
        Assert.Equal("Jetzt spielen", text.Text);
        var other = Font.Load("Rubik-700")!;
        // The font is given to the sign, not to the WorldText, and must still be there after the
        // next text is set.
        sign.Font = other;
        sign.SetText("play");
        Assert.Same(other, text.Font);
    }

    [Fact]
    public void A_copied_sign_has_the_full_size_and_the_font_of_the_first()
    {
        Assert.True(Core.IsInitialized);
        var o = new SceneObject("Sign");
        o.SetActive(false);
        var text = o.Add<WorldText>();
        var sign = o.Add<LocalizedWorldText>();
        (sign.Font, sign.MaxWidth, sign.MaxHeight) = (Font.Load("Rubik-900")!, 1, 9);
        o.SetActive(true);
        sign.SetText("play");
        Assert.InRange(text.CharacterSize, 0.01f, 0.5f);

        var copy = o.Clone();
        // The first sign is shrunk to fit a width of 1. One narrow letter has room at full size,
        // so 1 shows that the copy did not take the shrunken size for its own.
        copy.Get<LocalizedWorldText>()!.SetTextDirectly("I");
        Assert.Equal((1, "Rubik-900"), (copy.Get<WorldText>()!.CharacterSize, copy.Get<WorldText>()!.Font.Name));
    }
}
