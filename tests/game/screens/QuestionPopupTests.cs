/*
 * Drives the question box by its Show and Clicked methods and by the Escape key, and checks which
 * answer is called and when the box goes. IsShowed drops as soon as an answer is given, while the
 * object stays active until it has slid away, so the tests look at the two separately.
 */
using Tumble.Input;
using Tumble.Storage;

namespace Hurtle.Tests.Screens;

public class QuestionPopupTests : GameTest
{
    /// <summary>
    /// xUnit builds a new instance for each case, so each starts with a freshly loaded scene.
    /// </summary>
    public QuestionPopupTests()
    {
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
    }

    static QuestionPopup Popup => QuestionPopup.Instance!;

    [Fact]
    public void It_asks_once_and_slides_away_with_the_answer()
    {
        var answers = new List<string>();
        var popup = Popup;
        popup.ShowPopup("Leave?", "Your run ends here.", "Leave", "Stay", () => answers.Add("leave"), () => answers.Add("stay"));
        popup.ShowPopup("Another", "", "", "", () => answers.Add("other"), null);   // one at a time
        Seconds(1);
        Assert.Equal("Leave?", popup.titleText.Text);
        Assert.True(popup.buttonCancelContent.ActiveInTree && QuestionPopup.IsShowed);

        popup.ClickedCancel();
        // The box is already answered, so this second click must add nothing to the list.
        popup.ClickedOk();
        Assert.Equal(["stay"], answers);
        Assert.False(QuestionPopup.IsShowed);
        Frames(3);
        Assert.True(popup.Object.ActiveInTree);    // still on its way out
        Seconds(2);
        Assert.False(popup.Object.ActiveInTree);
    }

    [Theory]
    [InlineData(true, "stay")]
    [InlineData(false, "ok")]
    public void Escape_declines_a_question_and_closes_a_message(bool isQuestion, string expected)
    {
        var answers = new List<string>();
        var board = BoardManager.Instance!.CurrentBoard;
        // A null second callback makes it a message with nothing to decline, so Escape has to call
        // the first one.
        Popup.ShowPopup("Leave?", "", "Leave", "Stay", () => answers.Add("ok"), isQuestion ? () => answers.Add("stay") : null);
        Seconds(1);
        Controls.SetKey(Key.Escape, true);
        Frames(2);
        Controls.SetKey(Key.Escape, false);
        Frames(2);
        // The board is compared too, as the same key press must not also reach the screen behind
        // the box.
        Assert.Equal((expected, false, board), (Assert.Single(answers), QuestionPopup.IsShowed, BoardManager.Instance.CurrentBoard));
    }

    [Fact]
    public void An_answer_that_fails_does_not_leave_the_box_there()
    {
        Popup.ShowPopup("Leave?", "", "Leave", "", () => throw new InvalidOperationException("no way out"), null);
        // The exception does not reach this call; it is expected among the logged errors, and the
        // box is closed all the same.
        Popup.ClickedOk();
        Assert.False(QuestionPopup.IsShowed);
        ExpectError("no way out");
    }

    [Fact]
    public void A_message_has_one_key_and_may_come_again()
    {
        var popup = Popup;
        for (int i = 0; i < 2; i++)
        {
            popup.ShowPopup("Sorry", "No video at the moment.", "Ok");
            Seconds(1);
            Assert.False(popup.buttonCancelContent.ActiveInTree);
            Assert.True(popup.buttonOkContent.ActiveInTree);
            popup.ClickedOk();
            Seconds(i == 0 ? 0 : 2);   // the second comes while the first is leaving
        }
        // Two seconds after the second answer the box must be gone, even though it was shown again
        // on its way out.
        Assert.False(popup.Object.ActiveSelf);
    }
}
