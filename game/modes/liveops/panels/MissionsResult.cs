using Talvori.UI;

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

    /// <summary>By the level's index, as are the texts on them.</summary>
    public List<SceneObject?> missionsWin = [], missionsLose = [];

    /// <inheritdoc cref="missionsWin"/>
    public List<Label?> winLabel = [], LoseLabel = [];

    protected override void OnEnabled()
    {
        Say(winLabel, Dice.Pick(winTexts));
        Say(LoseLabel, Dice.Pick(loseTexts));
        foreach (var panel in missionsWin.Concat(missionsLose))
            panel.OrNull()?.SetActive(false);
        int level = LevelSelectController.CurrentLevelIndex;
        (GameManager.win ? missionsWin : missionsLose).ElementAtOrDefault(level).OrNull()?.SetActive(true);
        (GameManager.win ? winLabel : LoseLabel).ElementAtOrDefault(level).OrNull()?.Object.SetActive(true);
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
