/*
 * Checks how a LocalizedText reports changes, first directly through its event and then through a
 * setter component in a scene.
 */
using Talvori.Localization;
using Tumble.Objects;

namespace Talvori.Tests.Localization;

public class LocalizedTextTests : LocalizationTest
{
    [Fact]
    public void Changes_within_a_batch_count_as_one()
    {
        var text = new LocalizedText("play");
        int updates = 0;
        text.ValueUpdated += () => updates++;
        text.BeginBatchEdit();
        text.SetLocalizedStringKey("target");
        text.SetRawStringParameter(0, "7");
        text.SetLocalizedStringParameter(1, "greeting");
        Assert.Equal(0, updates);
        text.EndBatchEdit();
        // English "Target {0} of {1}" takes the raw "7" and the translation of "greeting", so
        // three edits give one value and one update.
        Assert.Equal(("Target 7 of Hello", 1), (text.Value, updates));
    }

    [Fact]
    public void A_scene_can_send_a_text_to_whom_it_likes_in_every_language()
    {
        var heard = new List<string>();
        var setter = new SceneObject().Add<LocalizedTextSetter>();
        setter.localizedText = new LocalizedText("play");
        setter.textChanged.Add(heard.Add);
        // The setter needs a frame in English, or "Play now" would not be heard before the switch.
        Frames(1);
        Service.SetActiveLanguage("German");
        Assert.Equal(["Play now", "Jetzt spielen"], heard);
    }
}
