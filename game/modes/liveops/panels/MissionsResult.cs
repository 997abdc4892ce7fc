using System.Globalization;
using Talvori.UI;
using Utils.Localizations;

namespace Hurtle.Modes.LiveOps;

/// <summary>A few words after a run: others if it was won. They are chosen anew whenever this appears.</summary>
public sealed class MissionsResult : Component
{
    public List<string> winTexts =
    [
        "Great job! You've completed the mission with style", "Ready for the next challenge?", "Congratulations! You've conquered the challenge.",
        "Keep going, more missions await!", "Well done! You crushed it! ", " Prepare yourself, the next mission is just around the corner.",
    ];

    public List<string> loseTexts =
    [
        "Almost there! Don’t give up, try again and show me what you're made of!", "Don't worry, every pro has setbacks. ",
        "Get back in the driver’s seat and give it another shot!", "So close! You’ve got the skills, now give it another go and show me what you’ve got!",
    ];

    /// <summary>What is shown after each level, by its place in the list; the texts on them follow in the same order.</summary>
    public List<SceneObject?> missionsWin = [], missionsLose = [];

    /// <inheritdoc cref="missionsWin"/>
    public List<Label?> winLabel = [], LoseLabel = [];

    protected override void OnEnabled()
    {
        Say(winLabel, Draw(winTexts, "mission_won_"));
        Say(LoseLabel, Draw(loseTexts, "mission_lost_"));
        foreach (var panel in missionsWin.Concat(missionsLose))
            panel.OrNull()?.SetActive(false);
        int level = LevelSelectController.CurrentLevelIndex;
        bool isWon = GameManager.win || LiveOpsManager.Instance is { win: true };
        (isWon ? missionsWin : missionsLose).ElementAtOrDefault(level).OrNull()?.SetActive(true);
        (isWon ? winLabel : LoseLabel).ElementAtOrDefault(level).OrNull()?.Object.SetActive(true);
    }

    /// <summary>One of them, in the player's language where it has one: their keys end with their numbers, from 1.</summary>
    static string Draw(List<string> texts, string key)
    {
        int drawn = Dice.Whole(0, texts.Count);
        return LocalizeString.GetLocalize(key + (drawn + 1).ToString(CultureInfo.InvariantCulture), texts[drawn]);
    }

    static void Say(List<Label?> labels, string words)
    {
        foreach (var label in labels)
        {
            label.OrNull()?.SetTextDirectly(words);
            label.OrNull()?.Object.SetActive(false);
        }
    }
}
