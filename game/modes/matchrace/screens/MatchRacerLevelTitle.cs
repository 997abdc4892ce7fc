using Talvori.UI;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.MatchRace;

/// <summary>Writes the race's level into the text of its object.</summary>
public sealed class MatchRacerLevelTitle : Component
{
    protected override void OnCreated()
    {
        string level = Digits.Grouped((CarTypeController.Instance?.CurrentLevel ?? 0) + 1);
        if (Get<UiText>() is Label label)
            label.SetParameter(0, level);
        else if (Get<UiText>() is { } text)
            text.Text = "LEVEL: " + level;
    }
}
